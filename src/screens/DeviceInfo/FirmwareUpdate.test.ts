/*
 * Checks how a firmware update moves between offered, running, failed and finished, over Bluetooth
 * and through the cloud. Each test starts from the helper that builds the update with faked stores
 * and opens it as the page would. Over Bluetooth, the tests steer it by settling the promise of
 * startUpgrade and by sending progress events. Through the cloud, they change what getOtaStatus
 * answers and move the fake clock across the three-second polls. Tests end by closing the update,
 * which stops its polling.
 */
import { observable } from 'mobx'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import { getItemForPk } from '@/services/products/productService'
import { confirmOTA, getOtaStatus } from '@/services/rest/device'
import { cancelUpgrade, getDeviceInfo, onUpgradeProgress, startUpgrade } from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { FirmwareUpdate, OtaState } from './FirmwareUpdate'

jest.mock('@/services/rest/device')
jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/products/productService', () => ({ getItemForPk: jest.fn() }))

const device = { id: 'own', mac: 'AA01', productKey: 'pump' }
/**
 * Lets promises that are already resolved run their callbacks without moving the clock, so no poll
 * becomes due.
 */
const settle = () => jest.advanceTimersByTimeAsync(0)
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000)
const status = jest.mocked(getOtaStatus)
const statusAnswer = (text: string) => ({ success: true, data: { status: text } })

/** Opens the update of an appliance for which version 2 is offered. */
async function open(
  byBluetooth: boolean,
  version = Promise.resolve({ success: true, data: { mcuSoftVersion: '1' } as never }),
) {
  jest.mocked(getItemForPk).mockReturnValue({ m2mProtoc: byBluetooth ? 'BLE' : 'WIFI' } as never)
  jest.mocked(getDeviceInfo).mockReturnValue(version)
  const stop = jest.fn()
  jest.mocked(onUpgradeProgress).mockReturnValue(stop)
  const offer = { softVersion: '2', downloadUrl: 'file', pushRecordId: 'task' }
  const stores = {
    deviceOta: {
      checkUpdate: jest.fn(async () => ({ success: true, data: offer })),
      mayInstall: async () => true,
    },
    deviceList: {
      // Becomes the id against which progress events are compared; events with another id are
      // dropped.
      getSdkId: () => 'own',
      bleCapacityMap: observable.map([[getDeviceId(device), CapacityState.controllable]]),
    },
  }
  // With 'MCU' the installed version is read from mcuSoftVersion, so '1' stands against the
  // offered '2' and the update counts as offered.
  const update = new FirmwareUpdate(device, 'MCU', stores as never)
  const close = update.open('en')
  await settle()
  // Calls the handler that was registered last, as the SDK would.
  const report = (event: string, percentage: number, id = 'own') =>
    jest.mocked(onUpgradeProgress).mock.lastCall![0]({
      device: { id },
      data: { event: `QenOTAEvent${event}`, percentage },
    })
  return { update, close, stop, report }
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  jest.spyOn(Toast, 'success').mockReturnValue()
  jest.spyOn(Toast, 'error').mockReturnValue()
  // Set anew for each test, because clearAllMocks forgets calls but keeps return values. This
  // status matches no branch of the status handling, so it changes nothing.
  status.mockResolvedValue(statusAnswer('UNCONFIRMED'))
})
afterEach(() => jest.useRealTimers())

test.each([
  [{ success: true }, OtaState.SUCCESS],
  [{ success: false, error: 8201 }, OtaState.FAIL],
  [{ success: false, error: 8363 }, undefined],
])(
  'over Bluetooth the answer %j decides which dialog shows, and the appliance’s report brings the toast',
  async (answer, dialog) => {
    const upgrade = Promise.withResolvers<object>()
    jest.mocked(startUpgrade).mockReturnValue(upgrade.promise)
    const { update, report, close } = await open(true)
    void update.start()
    // Returns at once, because the first call is still waiting for its upgrade; hence a single
    // startUpgrade.
    void update.start()
    await settle()
    expect(startUpgrade).toHaveBeenCalledTimes(1)

    report('CheckingDeviceVersion', 0)
    // Comes from a different appliance, so neither the progress nor the version may change.
    report('Finish', 100, 'another')
    expect(update).toMatchObject({ isUpdating: true, progress: 0, current: '1' })
    // Asking to leave also opens the warning dialog, which the end of the update must close again.
    expect(update.mayLeave()).toBe(false)
    report('Finish', 100)
    expect(Toast.success).toHaveBeenCalledTimes(1)
    expect(update).toMatchObject({ isUpdating: false, current: '2', dialog: undefined })

    // The answer comes after the finish event. For 8201 the version is read once more and is still
    // '1', not the offered '2', so the failure dialog shows; 8363 counts as cancelled by the app
    // and opens none.
    upgrade.resolve(answer)
    await settle()
    expect(update.dialog).toBe(dialog)
    close()
    expect(cancelUpgrade).toHaveBeenCalledTimes(1)
  },
)

test('an update whose success wasn’t reported has worked if the appliance has the new version', async () => {
  const { update, close } = await open(true)
  jest.mocked(startUpgrade).mockResolvedValue({ success: false })
  // Changed only after opening, so '1' was read first and the check after the failed answer finds
  // '2'.
  jest.mocked(getDeviceInfo).mockResolvedValue({ success: true, data: { mcuSoftVersion: '2' } as never })
  await update.start()
  expect(update).toMatchObject({ dialog: OtaState.SUCCESS, current: '2', isOffered: false })
  close()
})

test('an update through the cloud is followed to its end, also after a failure', async () => {
  jest.mocked(confirmOTA).mockResolvedValue({ success: true })
  const { update, close, stop } = await open(false)
  expect(update).toMatchObject({ isUpdating: false, isOffered: true })
  status.mockResolvedValue(statusAnswer('IN_PROGRESS'))
  await update.start()
  expect(update).toMatchObject({ isUpdating: true, progress: 0 })
  // One poll has run: the guess goes from 0 to 1, and a repeated running status doesn't reset it.
  await pass(3)
  expect(update.progress).toBe(1)
  // Two hundred more polls would lead to 201, but the guess stops at 99 until the cloud reports an
  // end.
  await pass(600)
  expect(update.progress).toBe(99)

  status.mockResolvedValue(statusAnswer('FAILED'))
  // Covers two polls that both answer FAILED. Only the first finds the update running, so there is
  // one toast.
  await pass(6)
  expect(update.isUpdating).toBe(false)
  expect(Toast.error).toHaveBeenCalledTimes(1)
  status.mockResolvedValue(statusAnswer('QUEUED'))
  // The poll raises the progress only if an update is already running, and the status arrives
  // afterwards, so the restarted update begins at 0.
  await pass(3)
  expect(update).toMatchObject({ isUpdating: true, progress: 0 })

  // Only one request runs at a time, and none follows after the end.
  const late = Promise.withResolvers<ReturnType<typeof statusAnswer>>()
  status.mockClear()
  status.mockReturnValue(late.promise)
  // Three polls come due, but the second and third find the first request unanswered and send
  // nothing.
  await pass(9)
  expect(status).toHaveBeenCalledTimes(1)
  late.resolve(statusAnswer('SUCCEEDED'))
  await pass(9)
  expect(status).toHaveBeenCalledTimes(1)
  expect(update).toMatchObject({ isUpdating: false, isOffered: false, current: '2' })
  close()
  expect(stop).toHaveBeenCalled()
  expect(jest.getTimerCount()).toBe(0)
})

test('an update that the cloud refuses isn’t shown as running, unless the cloud later says that it is', async () => {
  jest.mocked(confirmOTA).mockResolvedValue({ success: false })
  const { update, close } = await open(false)
  await update.start()
  // Polling starts even after a refusal; this first poll gets UNCONFIRMED, which leaves the offer
  // standing.
  await pass(3)
  expect(update).toMatchObject({ isUpdating: false, isOffered: true })
  expect(Toast.error).toHaveBeenCalledTimes(1)
  status.mockResolvedValue(statusAnswer('IN_PROGRESS'))
  await pass(3)
  expect(update.isUpdating).toBe(true)
  close()
  status.mockClear()
  await pass(9)
  expect(status).not.toHaveBeenCalled()
})

test('a version that was requested before the update ended doesn’t bring the offer back', async () => {
  const version = Promise.withResolvers<never>()
  status.mockResolvedValue(statusAnswer('SUCCEEDED'))
  const { update, close } = await open(false, version.promise)
  // By now the SUCCEEDED status has set the current version to '2'. The late '1' may only fill an
  // empty version, so it is dropped.
  version.resolve({ success: true, data: { mcuSoftVersion: '1' } } as never)
  await settle()
  expect(update).toMatchObject({ current: '2', isOffered: false, checking: 'ready' })
  close()
})
