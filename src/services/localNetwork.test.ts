/** @jest-environment-options {"url": "http://192.168.1.5:8090/"} */
import { settings } from '@/config/settings'
import { ServiceManager } from './serviceManager'

// The environment options above set the page's address; both URLs have to take their host and port
// from it.
test('the whole sandbox can be reached from another machine in the local network', async () => {
  expect(settings.termsPages).toBe('http://192.168.1.5:8090/gdpr/')
  expect(await ServiceManager.getOpenApiUrl('CN')).toBe('http://192.168.1.5:8090/')
})
