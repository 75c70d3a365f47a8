/*
 * Walks one mounted modal through a chain of steps, each of which builds on the state the previous
 * one left, so their order matters. `online` stands in for `navigator.onLine`, and `after` returns
 * whether the dialog is there together with what the step answered.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { NetworkCheckModal } from './NetworkCheckModal'

const online = jest.spyOn(navigator, 'onLine', 'get')

/** Switches the phone's network, with the event that reports it. */
function network(there: boolean) {
  online.mockReturnValue(there)
  window.dispatchEvent(new Event(there ? 'online' : 'offline'))
}

const startUp = () =>
  new Promise((resolve) =>
    appEvents.emit('startCheckNetWork', { haveAgreeFirstTimeLicense: false, callback: resolve }),
  )

test('follows the network from the first check on, but not while it is paused', async () => {
  online.mockReturnValue(false)
  const page = render(<NetworkCheckModal />)
  const handle = globals.NetworkModal!
  const dialog = () => page.queryByText('No network connection')
  const after = async (step: () => unknown) => {
    const answer = await act(async () => await step())
    // Waits until a closing dialog has disappeared.
    await act(() => new Promise((resolve) => setTimeout(resolve, 300)))
    return [Boolean(dialog()), answer]
  }
  // Nothing listens before `startCheckNetWork`. The `true` comes from `dispatchEvent` itself, not
  // from the modal.
  expect(await after(() => window.dispatchEvent(new Event('offline')))).toEqual([false, true])
  expect(await after(startUp)).toEqual([true, { haveNetwork: false }])
  expect(await after(() => network(true))).toEqual([false, undefined])

  handle.pause()
  expect(await after(() => network(false))).toEqual([false, undefined])
  expect(await after(handle.checkNetwork)).toEqual([false, false])
  // Going offline during the pause went unnoticed; `start` reads the network again and catches up.
  expect(await after(handle.start)).toEqual([true, undefined])

  expect(await after(() => fireEvent.click(page.getByText('Close')))).toEqual([false, true])
  // Without a pause `start` does nothing, so a dialog the user closed stays closed.
  expect(await after(handle.start)).toEqual([false, undefined])
  expect(await after(handle.checkNetwork)).toEqual([true, false])
  // A check while the dialog is open opens it again, on top of other layers.
  const before = dialog()
  expect(await after(handle.checkNetwork)).toEqual([true, false])
  // The text is the same, but a new key mounts a new element.
  expect(dialog()).not.toBe(before)
})
