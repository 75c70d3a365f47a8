/*
 * Runs `mayInstall` against a stubbed device state and checks that an appliance known to be at
 * work is refused new firmware.
 */
import { Toast } from '@/services/toast'
import { DeviceOtaStore } from './DeviceOtaStore'

test.each([
  ['at work', true, false],
  ['idle', false, true],
  ['that never reports its state', undefined, true],
])('new firmware for an appliance %s', async (_, isAtWork, may) => {
  jest.useFakeTimers()
  jest.spyOn(Toast, 'info').mockImplementation(() => {})
  const store = new DeviceOtaStore({ deviceData: { isAtWork: () => isAtWork } } as never)
  const answer = store.mayInstall({ mac: 'AA', productKey: 'PK' })
  // Without a reported state, `mayInstall` resolves when this passes its timeout.
  await jest.advanceTimersByTimeAsync(5000)
  expect(await answer).toBe(may)
  jest.useRealTimers()
})
