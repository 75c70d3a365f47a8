/*
 * Checks the second attempt of `loadEarlyOverlays` with a mocked file that fails a set number of
 * times, while the other overlay loads normally. Fake time skips the 5 seconds between the
 * attempts.
 */
import { loadEarlyOverlays } from './overlays'

const MediaPickerSheet = () => null
let mockFailures = 0
jest.mock('@/containers/MediaPickerSheet', () => ({
  get MediaPickerSheet() {
    // Throws when the component is read, so each attempt uses up one failure: with 1 the second
    // attempt succeeds, with 2 both fail.
    if (mockFailures-- > 0) throw new Error('offline')
    return MediaPickerSheet
  },
}))
jest.mock('@/containers/MiniProgramShopPrompt', () => ({ MiniProgramShopPrompt: 'prompt' }))

test.each([
  ['once', 1, ['MediaPickerSheet', 'MiniProgramShopPrompt']],
  ['for good', 2, ['MiniProgramShopPrompt']],
])('a file that fails %s', async (_case, failures, names) => {
  jest.useFakeTimers()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  mockFailures = failures
  const loading = loadEarlyOverlays()
  await jest.advanceTimersByTimeAsync(5000)
  expect(Object.keys(await loading)).toEqual(names)
})
