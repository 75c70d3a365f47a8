/*
 * Follows the decision about the profile wizard through one sequence of steps that build on each
 * other: the flag stored for person 1 is still needed after the simulated restart.
 */
import { globals } from '@/config/globals'
import { checkProfile } from '../rest/account'
import { SecureStore } from '../secureStore'
import { markProfileSetupSkipped, shouldEnterProfileSetup } from './profileSetupGate'

jest.mock('../rest/account')

test('the wizard shows if the server asks for it, until the user skips it on this phone', async () => {
  const server = jest.mocked(checkProfile)
  server.mockResolvedValue({ success: true, data: { needComplete: true } })
  globals.uid = '1'
  expect(await shouldEnterProfileSetup()).toBe(true)
  await markProfileSetupSkipped()
  expect(await shouldEnterProfileSetup()).toBe(false)
  globals.uid = '2'
  expect(await shouldEnterProfileSetup()).toBe(true)

  // After a restart only the stored session tells who it is.
  globals.uid = undefined
  // With no `uid` in memory the flag's key is built from this stored one, which finds the earlier
  // skip.
  await SecureStore.setItem('uid', '1')
  expect(await shouldEnterProfileSetup()).toBe(false)

  // Person 2 has skipped nothing, so the refusals below come from the server's answer alone.
  globals.uid = '2'
  server.mockResolvedValue({ success: true, data: { needComplete: 'true' as never } })
  expect(await shouldEnterProfileSetup()).toBe(false)
  server.mockRejectedValue(new Error('lost'))
  expect(await shouldEnterProfileSetup()).toBe(false)
})
