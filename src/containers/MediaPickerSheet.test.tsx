/*
 * Renders the real sheet while the permission check, the picker and the upload are spies.
 * `beforeEach` sets up the path on which each step succeeds, and a test overrides the step it is
 * about. `pick` asks through the store, waits for the sheet and clicks an entry; the tests then
 * mostly compare what the caller's handler received: an address, `{ url: null }` or nothing.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { mediaPicker } from '@/platform/mediaPicker'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import * as account from '@/services/rest/account'
import { stores } from '@/stores/registry'
import { MediaPickerSheet } from './MediaPickerSheet'

const photo = { kind: 'image', uri: 'blob:1' } as const
const file = { uri: 'blob:2', type: 'image/jpg', name: 'IMG.jpg' }
const { appState } = stores

const permission = jest.spyOn(PermissionUtil, 'hasPermission')
const capture = jest.spyOn(mediaPicker, 'capture')
const choose = jest.spyOn(mediaPicker, 'choose')
const compress = jest.spyOn(mediaPicker, 'compress')
const upload = jest.spyOn(account, 'uploadImage')

// `clearAllMocks` forgets calls but keeps return values, so the successful ones are set again to
// undo what the previous test changed.
beforeEach(() => {
  jest.clearAllMocks()
  permission.mockResolvedValue({ permission: true, status: 'granted' })
  capture.mockResolvedValue(photo)
  choose.mockResolvedValue(photo)
  compress.mockResolvedValue(file)
  upload.mockResolvedValue({ code: 200, message: '', success: true, data: { sourceUrl: 'https://x/1' } })
  jest.spyOn(console, 'warn').mockImplementation(() => {})
})

const wait = (time: number) => act(() => new Promise((resolve) => setTimeout(resolve, time)))

async function pick(entry: string, ask = appState.showImagePicker) {
  const page = render(<MediaPickerSheet />)
  const handler = jest.fn()
  // The settings ask for videos on purpose: the entry's own `mediaTypes` must win, while
  // `allowsEditing: false` has to get through to the picker.
  act(() => ask(handler, { allowsEditing: false, mediaTypes: ['videos'] }))
  // The sheet opens 200 ms after the request; a shorter wait would find no entries to click.
  await wait(250)
  fireEvent.click(page.getAllByText(entry)[0])
  // The spies' promises resolve before the next timer fires, so even a zero timeout lets the whole
  // chain up to the handler finish.
  await wait(0)
  return { handler, page }
}

test('a photo needs the camera permission; it is compressed and uploaded, and its address returned', async () => {
  const { handler } = await pick('Take a photo')
  expect(permission.mock.calls).toEqual([[{ key: 'CAMERA' }]])
  expect(upload).toHaveBeenCalledWith(file)
  expect(handler.mock.calls).toEqual([[{ url: 'https://x/1', type: 'image' }]])
})

test.each([
  ['showImagePicker', ['images']],
  ['showAllPicker', ['images', 'videos']],
] as const)('%s offers %j of the album and asks for no permission', async (name, mediaTypes) => {
  // With the permission denied, the picker would not be reached if the album entry asked for it.
  permission.mockResolvedValue({ permission: false, status: 'denied' })
  await pick('Choose from album', appState[name])
  expect(choose).toHaveBeenCalledWith(expect.objectContaining({ allowsEditing: false, mediaTypes }))
})

test.each([
  ['goes back', () => capture.mockResolvedValue(undefined)],
  ['has no camera', () => capture.mockRejectedValue(new Error('no camera'))],
  ['has a file that can’t be made smaller', () => compress.mockRejectedValue(new Error('broken'))],
  ['can’t send it', () => upload.mockResolvedValue({ code: 0, message: '', success: false })],
])('somebody who %s gets an answer without an address', async (_who, prepare) => {
  prepare()
  const { handler } = await pick('Take a photo')
  expect(handler.mock.calls).toEqual([[{ url: null }]])
})

test('a refused permission and a cancelled choice call no handler', async () => {
  permission.mockResolvedValue({ permission: false, status: 'denied' })
  const refused = await pick('Take a photo')
  // Removes the first sheet before `pick` renders the second, so that two sheets don't compete for
  // the handle in the store.
  refused.page.unmount()
  const cancelled = await pick('Cancel')
  expect([capture, refused.handler, cancelled.handler].map((f) => f.mock.calls.length)).toEqual([0, 0, 0])
})

test('a picture isn’t given to a caller that asks while it is uploaded', async () => {
  let finishUpload = () => {}
  upload.mockReturnValue(
    new Promise((resolve) => {
      // The promise's function runs at once, so `finishUpload` is the real one before the sheet is
      // even rendered.
      finishUpload = () =>
        resolve({ code: 200, message: '', success: true, data: { sourceUrl: 'https://x/1' } })
    }),
  )
  const { handler } = await pick('Take a photo')
  const later = jest.fn()
  // This request replaces the handler in the store. The sheet compares it with the one it
  // remembered at the click, finds a difference and calls neither.
  act(() => appState.showImagePicker(later))
  finishUpload()
  await wait(0)
  expect([handler.mock.calls, later.mock.calls]).toEqual([[], []])
})
