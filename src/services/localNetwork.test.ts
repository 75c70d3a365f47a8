/** @jest-environment-options {"url": "http://192.168.1.5:8090/"} */
import { settings } from '@/config/settings'
import { ServiceManager } from './serviceManager'

test('all of the sandbox is reached from another machine of the local network', async () => {
  expect(settings.termsPages).toBe('http://192.168.1.5:8090/gdpr/')
  expect(await ServiceManager.getOpenApiUrl('CN')).toBe('http://192.168.1.5:8090/')
})
