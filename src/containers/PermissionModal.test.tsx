/*
 * Covers when the dialog appears, what it stores and how it ends. `ask` renders it, sends one
 * request through its ref and returns the means to look at it and hide it. The time of the last
 * showing is in `localStorage`, so the tests prepare and read the record there.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { createRef } from 'react'
import { DialogModal } from '@/components/layers/DialogModal'
import { keyValue } from '@/platform/keyValue'
import type { PermissionDialog, PermissionDialogRequest } from '@/services/permissions/PermissionUtil'
import { PermissionModal } from './PermissionModal'

const HOUR = 3_600_000
const record = () => JSON.parse(localStorage.getItem('permissionModalRecord') ?? '{}')

async function ask(request: Partial<PermissionDialogRequest> = {}) {
  const ref = createRef<PermissionDialog>()
  const page = render(<PermissionModal ref={ref} />)
  const onClose = jest.fn()
  const whole = { title: 'Camera', permissionKey: 'CAMERA', limit: HOUR, onClose, ...request }
  await act(async () => ref.current!.show(whole as PermissionDialogRequest))
  return {
    page,
    onClose,
    hide: () => act(() => ref.current!.hide()),
    shown: () => page.queryByText(/^Camera/),
  }
}

// Undoes the failing storage spies and empties the record, which would otherwise suppress dialogs
// in later tests.
afterEach(() => {
  jest.restoreAllMocks()
  localStorage.clear()
})

// Negative numbers are offsets from now: with a limit of one hour, half an hour ago is still
// within it and two hours ago isn't. Strings are stored as they are, to try damaged records.
test.each([
  ['never shown before', '{}', HOUR, true],
  ['shown within its time', { CAMERA: -HOUR / 2 }, HOUR, false],
  ['shown long ago', { CAMERA: -2 * HOUR }, HOUR, true],
  ['without a limit', { CAMERA: -1 }, 0, true],
  ['with a record that can’t be read', '{"CAM', HOUR, true],
  ['with a record of another kind', 'null', HOUR, true],
])('%s', async (_case, stored, limit, shows) => {
  const now = Date.now()
  const before = typeof stored === 'string' ? stored : JSON.stringify({ CAMERA: now + stored.CAMERA })
  localStorage.setItem('permissionModalRecord', before)
  const { shown, onClose } = await ask({ limit })
  expect(Boolean(shown())).toBe(shows)
  // A suppressed request is answered with `onClose`, so its caller learns that no dialog will
  // come.
  expect(onClose).toHaveBeenCalledTimes(shows ? 0 : 1)
  // A suppressed request must leave the old time alone; otherwise repeated requests would keep
  // extending the limit.
  if (shows) expect(record().CAMERA).toBeGreaterThanOrEqual(now)
  else expect(localStorage.getItem('permissionModalRecord')).toBe(before)
})

test('other dialogs wait until this one has closed', async () => {
  const { page, hide } = await ask()
  // This dialog sets no level of its own and therefore has to wait for the permission dialog.
  render(<DialogModal visible title="Switch language?" />)
  expect(page.queryByText('Switch language?')).toBeNull()
  await hide()
  page.getByText('Switch language?')
})

test('a phone that can’t store anything still shows the dialog', async () => {
  jest.spyOn(keyValue, 'getItem').mockRejectedValue(new Error('full'))
  jest.spyOn(keyValue, 'setItem').mockRejectedValue(new Error('full'))
  const { page, onClose } = await ask()
  page.getByText('This feature needs your permission. You can change it at any time in your phone settings.')
  fireEvent.click(page.getByText('Cancel'))
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('nothing comes up for a request that has ended meanwhile', async () => {
  // Holds back the stored record, so that `hide` can come while `show` is still reading.
  let read = (_: null) => {}
  jest.spyOn(keyValue, 'getItem').mockReturnValue(new Promise((resolve) => (read = resolve)))
  const ref = createRef<PermissionDialog>()
  const page = render(<PermissionModal ref={ref} />)
  // Not awaited yet: it can't finish before `read` is called.
  const showing = ref.current!.show({ title: 'Camera', permissionKey: 'CAMERA' } as PermissionDialogRequest)
  act(() => ref.current!.hide())
  await act(async () => {
    read(null)
    await showing
  })
  expect(page.queryByText(/^Camera/)).toBeNull()
})
