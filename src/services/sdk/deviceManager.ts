import { getAppIDInfo } from '@/config/templateAccess'
import type { ServiceInfo } from '@/config/templateConfig'
import { deviceSdk } from '@/platform/deviceSdk'
import { getStartAppProductInfo } from '@/services/products/productLists'
import type { DeviceRecord, SdkResult, TransportName } from '../device/types'
import { flag, listOf, number, type ReadAs, record, text } from '../request/readers'
import { ServiceManager } from '../serviceManager'
import { callSdkMethod, type ProvisioningEvent, RNQenSDKManagerModule, type UpgradeProgress } from './bridge'

type Device = Pick<DeviceRecord, 'id'>
export type FirmwareType = 'MCU' | 'Module'

const firmwareCheckResult = record(
  {},
  {
    softVersion: text,
    downloadUrl: text,
    pushNoticeType: number,
    coerce: flag,
    otaFirmwareInfos: listOf(record({ lang: text, content: text })),
  },
)
export type FirmwareCheckResult = ReadAs<typeof firmwareCheckResult> & { pushRecordId?: string }

export interface UpgradeEvent {
  device?: Device
  data: UpgradeProgress
}

interface DeviceVersions {
  mcuSoftVersion: string
  mcuHardVersion: string
  moduleSoftVersion: string
  moduleHardVersion: string
}

/**
 * Brings a device onto a Wi-Fi: the one with this `id`, found over Bluetooth, or one that the SDK finds in the way that
 * `mode` says.
 */
interface ProvisioningOrder {
  ssid: string
  /** Seconds. */
  timeout: number
  id?: string
  type?: TransportName
  password?: string
  /** The Wi-Fi's password when the SDK finds the device; otherwise that is in `password`. */
  key?: string
  mode?: number
  qagentTypes?: number[]
  softAPSSIDPrefix?: string
  isBind?: boolean
  processHandler?: (event: ProvisioningEvent) => void
}

const LONGEST_WAIT = 10_000
/** Limit for `getDeviceStatus`: its callers soon repeat a request that Bluetooth has lost. */
const STATUS_TIMEOUT = 2000

const { appId: appID, appSecret } = getAppIDInfo()

const call = <T = any>(method: string, args: Record<string, any>) =>
  callSdkMethod<T>('RNQenDeviceManagerModule', method, args)

/** Starts the device SDK for the servers of the user's country, or the given ones. */
export async function init({ cloudServiceInfo }: { cloudServiceInfo?: ServiceInfo } = {}) {
  const { openAPIInfo } = cloudServiceInfo ?? (await ServiceManager.getServiceInfo())
  return RNQenSDKManagerModule.initSDK({
    appID,
    appSecret,
    productInfos: getStartAppProductInfo(),
    serverInfo: { openAPIInfo },
  })
}

export const startBleScan = () => RNQenSDKManagerModule.startBleScan()
export const stopBleScan = () => RNQenSDKManagerModule.stopBleScan()

export const userFeedback = ({
  uploadLog,
  concat,
  content,
}: {
  uploadLog: boolean
  /** How to reach the user. */
  concat: string
  content: string
}) => RNQenSDKManagerModule.feedback(uploadLog, concat, content)

/** Fails without an answer after `longest` milliseconds; a later answer is dropped. */
function withTimeout<T>(outcome: Promise<SdkResult<T>>, longest = LONGEST_WAIT): Promise<SdkResult<T>> {
  let limit: ReturnType<typeof setTimeout>
  return Promise.race([
    outcome.finally(() => clearTimeout(limit)),
    new Promise<SdkResult<T>>((resolve) => {
      limit = setTimeout(() => resolve({ success: false }), longest)
    }),
  ])
}

export const getDeviceList = () => withTimeout(RNQenSDKManagerModule.getDevices())

export const connect = ({ id }: Device, type: TransportName) => withTimeout(call('connect', { id, type }))

export const disconnect = ({ id }: Device, type: TransportName) =>
  withTimeout(call('disConnect', { id, type }))

export const write = ({
  device,
  data,
  type = 'MQTT',
}: {
  device: Device
  data: Record<string, unknown>
  type?: TransportName
}) => call('sendDp', { id: device.id, data: JSON.stringify(data), type })

/** Asks the device for values, which then come as a report. */
export const getDeviceStatus = ({
  device,
  attrs = [],
  type = 'MQTT',
}: {
  device: Device
  attrs?: string[]
  type?: TransportName
}) => withTimeout(call('getDp', { id: device.id, type, attrs }), STATUS_TIMEOUT)

export const getDeviceInfo = ({ device, type = 'MQTT' }: { device: Device; type?: TransportName }) =>
  withTimeout(call<DeviceVersions>('getDeviceInfo', { id: device.id, type }))

export async function checkUpdate({ id }: Device, firmwareType: FirmwareType, type: TransportName) {
  const answer = await withTimeout(call('checkUpdate', { id, firmwareType, type }))
  return { ...answer, data: firmwareCheckResult(answer.data) } as SdkResult<FirmwareCheckResult>
}

/** The SDK installs firmware over Bluetooth only. */
export const startUpgrade = ({ id }: Device, firmwareType: FirmwareType) =>
  call('startUpgrade', { id, firmwareType, type: 'BLE' })

export const cancelUpgrade = ({ id }: Device, firmwareType: FirmwareType) =>
  call('cancelUpgrade', { id, firmwareType, type: 'BLE' })

/** Calls `handler` with the progress of all devices' updates over Bluetooth, until the returned function is called. */
export const onUpgradeProgress = (handler: (event: UpgradeEvent) => void) =>
  deviceSdk.module('RNQenDeviceManagerModule').on('QenOTAProgressEvent', handler)

/** Brings a device onto a Wi-Fi; `processHandler` gets every event while this runs. */
export async function setDeviceOnboardingDeploy({ processHandler, ...order }: ProvisioningOrder) {
  const stop =
    processHandler &&
    deviceSdk.module('RNQenDeviceManagerModule').on('QenProvideWiFiCredentialsEvent', processHandler)
  const outcome = await call('provideWiFiCredentials', order)
  stop?.()
  return outcome
}

export const stopDeviceOnboarding = ({ id, type }: { id?: string; type?: TransportName } = {}) =>
  call('stopProvideWiFiCredentials', { id, type })

/** Subscribes a newly added device to the cloud at once; later the device list does so by itself. */
export const setSubscribe = ({ device, subscribed }: { device: Device; subscribed: boolean }) =>
  subscribed ? connect(device, 'MQTT') : disconnect(device, 'MQTT')

/** Tells the gateway of these mesh devices that commands to the group's number are for all of them. */
export const addMeshGroup = ({
  groupID,
  meshDevices,
}: {
  groupID: number | string
  meshDevices: DeviceRecord[]
}) =>
  withTimeout(
    call('addMeshGroup', {
      groupID,
      meshDevices: meshDevices.map(({ id, did, meshID, rootDeviceId }) => ({
        id,
        did,
        meshID,
        rootDeviceId,
      })),
    }),
  )
