/*
 * Checks when the permission prompt is due by writing flags to local storage and reading back both
 * the decision and its reason. The second test follows one user through a refusal, then looks at
 * the phone system that skips the question.
 */
import { keyValue } from '@/platform/keyValue'
import { pumpIsland } from '@/platform/pumpIsland'
import * as prompt from './overlayPrompt'

const GUIDE = 'NEW_USER_GUIDE_COMPLETED'
const INFO = 'INFO_COLLECTION_RETURNED'

beforeEach(() => localStorage.clear())

// Only the exact string "true" sets a flag, so "TRUE" and "1" leave the user in onboarding. The
// last row's extra entry makes the platform report the permission as granted, which outranks the
// completed guide.
test.each<[string[], boolean, string]>([
  [[], false, '仍在 onboarding'],
  [[`${GUIDE}=TRUE`, `${INFO}=1`], false, '仍在 onboarding'],
  [[`${INFO}=true`], true, 'INFO_COLLECTION_RETURNED'],
  [[`${GUIDE}=true`, `${INFO}=true`], true, '已完成新手引导'],
  [[`${GUIDE}=true`, 'phone.permissions={"overlay":"granted"}'], false, '系统已授予'],
])('with %j stored, the permission is requested: %s', async (stored, isDue, reason) => {
  for (const [key, value] of stored.map((entry) => entry.split('='))) localStorage.setItem(key, value)
  const found = await prompt.getPumpIslandOverlayPromptDiagnostics()
  expect([found.shouldShow, found.stillInOnboarding]).toEqual([isDue, reason.includes('onboarding')])
  expect(found.blockReason).toContain(reason)
})

test('a user who has declined isn’t asked again, and an iPhone needs no permission', async () => {
  await keyValue.setItem(GUIDE, 'true')
  expect(await prompt.shouldShowPumpIslandOverlayPrompt()).toBe(true)
  await prompt.markPumpIslandOverlayPromptDismissed()
  expect(await prompt.shouldShowPumpIslandOverlayPrompt()).toBe(false)

  const phone = jest.replaceProperty(pumpIsland, 'system', 'ios')
  expect(await prompt.hasPumpIslandOverlayPermission()).toBe(true)
  expect((await prompt.getPumpIslandOverlayPromptDiagnostics()).blockReason).toBe('非 Android 平台')
  phone.restore()
})
