/*
 * Gives the app promises and listeners in place of the device SDK's callbacks and events. Each
 * class sends named calls to one native module through the base class. Events go the other way:
 * one handler for each native event passes it to a list of listeners. Device records that arrive
 * from `getDevices` or a list event are given methods that lead back to the device manager with id
 * and transport filled in. `callSdkMethod` goes to the native module by itself, adding log entries
 * and a session check.
 */
import { globals } from '@/config/globals'
import { deviceSdk } from '@/platform/deviceSdk'
import type { SdkCompletion, SdkModuleName } from '@/platform/deviceSdk/types'
import { debugLog } from '../debugLog'
import { CAPABILITIES } from '../device/capacity'
import type { DeviceRecord, DeviceReport, SdkResult, TransportName } from '../device/types'
import { handleTokenInvalid } from '../request/tokenInvalid'

type Listener<T> = (payload: T) => void

export interface DeviceStateEvent {
  device: DeviceRecord
  /** The transport's new net status. */
  state: number
  isLogin: boolean
  type: TransportName
}

interface BindStateEvent {
  did: string
  isBind: boolean
}

export interface UpgradeProgress {
  percentage: number
  event: string
}

export interface ProvisioningEvent {
  data: { event: string; message?: string; code?: number }
}

/** Calls every listener; one that throws doesn't keep the event from the others. */
function dispatch<T>(listeners: Listener<T>[], payload: T) {
  // Loops over a copy, because a listener may remove itself while it runs: with [a, b], a's
  // removal would move b to index 0 and the loop would go on at index 1, past b.
  for (const listener of [...listeners]) {
    try {
      listener(payload)
    } catch (error) {
      console.error(error)
    }
  }
}

export class NativeBridgeBase {
  private readonly moduleName: SdkModuleName

  constructor(moduleName: SdkModuleName) {
    this.moduleName = moduleName
  }

  protected get native() {
    return deviceSdk.module(this.moduleName)
  }

  /** Turns a native completion into a promise. A reported failure resolves it; callers test `success`. */
  callbackWapper<T = any>(invoke: (done: SdkCompletion) => void) {
    // An error wins even when a result comes with it: `{ error: 8363 }` and `{ success: true }`
    // resolve with the first. If `invoke` itself throws, the promise rejects, unlike that of
    // `callSdkMethod`.
    return new Promise<SdkResult<T>>((resolve) => invoke((error, result) => resolve(error || result)))
  }

  /**
   * Compares by reference and removes one entry, so a function that was added twice needs two
   * removals, and a new arrow function with the same body removes nothing.
   */
  deleteCallBack<T>(list: T[], fn: T) {
    const index = list.indexOf(fn)
    // For an unknown function the index is -1, and `splice(-1, 1)` would remove the last listener
    // instead.
    if (index >= 0) list.splice(index, 1)
  }

  /**
   * Sets no time limit: the promise stays pending until the native side calls `done`.
   */
  protected call<T = any>(method: string, args: object = {}) {
    return this.callbackWapper<T>((done) => this.native.call(method, args, done))
  }
}

/** Starts the device SDK and passes on what it reports of devices. */
export class RNQenSDKManagerModuleClass extends NativeBridgeBase {
  private readonly dataListeners: Listener<DeviceReport>[] = []
  private readonly listListeners: Listener<DeviceRecord[]>[] = []
  private readonly stateListeners: Listener<DeviceStateEvent>[] = []
  private readonly bindListeners: Listener<BindStateEvent>[] = []
  private subscribed = false

  initSDK(params: object) {
    // Comes before the native call, so that events sent while the SDK starts already find their
    // handlers.
    this.subscribe()
    return this.call('initSDK', params)
  }

  getProductDataPointConfig = (productKey: string) =>
    this.call<string>('getProductDataPointConfig', { productKey })
  startBleScan = () => this.call('startBleScan')
  stopBleScan = () => this.call('stopBleScan')
  feedback = (uploadLog: boolean, contact: string, content: string) =>
    this.call('feedback', { uploadLog, contact, content })
  cleanCache = () => this.call('cleanCache')

  async getDevices() {
    const answer = await this.call<DeviceRecord[]>('getDevices')
    // Works on the records in place, so `answer` carries the extended ones. An answer without
    // success passes through unchanged.
    if (answer?.success) answer.data?.forEach(appendDeviceFunction)
    return answer
  }

  /**
   * Adding doesn't look for duplicates: a function added twice is called twice for each event.
   * `void` hides the new length that `push` returns.
   */
  addDeviceDataListener = (fn: Listener<DeviceReport>) => void this.dataListeners.push(fn)
  addDeviceListListener = (fn: Listener<DeviceRecord[]>) => void this.listListeners.push(fn)
  addDeviceStateListener = (fn: Listener<DeviceStateEvent>) => void this.stateListeners.push(fn)
  addDeviceBindStateListener = (fn: Listener<BindStateEvent>) => void this.bindListeners.push(fn)
  removeDeviceDataListener = (fn: Listener<DeviceReport>) => this.deleteCallBack(this.dataListeners, fn)
  removeDeviceListListener = (fn: Listener<DeviceRecord[]>) => this.deleteCallBack(this.listListeners, fn)
  removeDeviceStateListener = (fn: Listener<DeviceStateEvent>) => this.deleteCallBack(this.stateListeners, fn)
  removeDeviceBindStateListener = (fn: Listener<BindStateEvent>) =>
    this.deleteCallBack(this.bindListeners, fn)

  /** Subscribes once only: the SDK is started again for another country or product. */
  private subscribe() {
    if (this.subscribed) return
    this.subscribed = true
    // The handler reads the list when an event comes, so listeners may be added before or after
    // the SDK starts.
    this.native.on('DeviceDataListener', (report) => dispatch(this.dataListeners, report))
    this.native.on('DeviceListListener', (devices: DeviceRecord[]) => {
      // The methods must be on the records before the listeners see them. All listeners get the
      // same array, so a change that one makes shows in the others.
      devices.forEach(appendDeviceFunction)
      dispatch(this.listListeners, devices)
    })
    this.native.on('DeviceStateListener', (event) => dispatch(this.stateListeners, event))
    this.native.on('DeviceBindStateListener', (event) => dispatch(this.bindListeners, event))
  }
}

/** Calls that concern one device over one transport; `id` is the SDK's name of the device. */
export class RNQenDeviceManagerModuleClass extends NativeBridgeBase {
  private readonly upgradeCallbacks: Listener<{ data: UpgradeProgress }>[] = []
  private readonly provisioningCallbacks: Listener<ProvisioningEvent>[] = []

  constructor(moduleName: SdkModuleName) {
    super(moduleName)
    // Subscribes on construction, which for the shared instance is when this module is first
    // imported; a second instance would add its own native handlers. `this.native` needs the
    // module name that `super` has set.
    this.native.on('QenOTAProgressEvent', (event) => dispatch(this.upgradeCallbacks, event))
    this.native.on('QenProvideWiFiCredentialsEvent', (event) => dispatch(this.provisioningCallbacks, event))
  }

  /**
   * The values travel as one JSON string: `{ on: true }` is sent as `{"on":true}`.
   */
  sendDp = (id: string, type: TransportName, data: Record<string, unknown>) =>
    this.call('sendDp', { id, type, data: JSON.stringify(data) })
  getDp = (id: string, type: TransportName, attrs: string[]) => this.call('getDp', { id, type, attrs })
  getDeviceInfo = (id: string, type: TransportName) => this.call('getDeviceInfo', { id, type })
  connect = (id: string, type: TransportName) => this.call('connect', { id, type })
  disConnect = (id: string, type: TransportName) => this.call('disConnect', { id, type })
  updateDeviceInfo = (id: string, alias: string, remark: string) =>
    this.call('updateDeviceInfo', { id, alias, remark })
  bind = (id: string, alias: string, remark: string) => this.call('bind', { id, alias, remark })
  unBind = (id: string) => this.call('unBind', { id })
  register = (id: string) => this.call('register', { id })
  checkUpdate = (id: string, type: TransportName, firmwareType: string) =>
    this.call('checkUpdate', { id, type, firmwareType })

  startUpgrade(
    id: string,
    type: TransportName,
    firmwareType: string,
    onProgress?: Listener<UpgradeProgress>,
  ) {
    // The native event wraps the progress in `data`; `onProgress` gets just what is inside.
    // Without `onProgress` the events pass unused.
    return this.during(
      this.upgradeCallbacks,
      ({ data }) => onProgress?.(data),
      () => this.call('startUpgrade', { id, type, firmwareType }),
    )
  }

  provideWiFiCredentials(
    id: string,
    type: TransportName,
    ssid: string,
    password: string,
    timeout: number,
    onProgress?: Listener<ProvisioningEvent>,
  ) {
    return this.during(
      this.provisioningCallbacks,
      (event) => onProgress?.(event),
      () => this.call('provideWiFiCredentials', { id, type, ssid, password, timeout }),
    )
  }

  stopProvideWiFiCredentials = (id: string, type: TransportName) =>
    this.call('stopProvideWiFiCredentials', { id, type })

  /** Keeps a progress callback in its list for as long as the call runs. */
  private async during<T>(list: Listener<T>[], callback: Listener<T>, run: () => Promise<SdkResult>) {
    // Each call brings its own arrow function, so the removal below takes out just this entry even
    // when two calls share one `onProgress`.
    list.push(callback)
    try {
      // Without `await`, `finally` would run as soon as the promise exists, and the callback would
      // be gone before the first progress event.
      return await run()
    } finally {
      this.deleteCallBack(list, callback)
    }
  }
}

/** The SDK's own user session. */
export class RNQenUserManagerModuleClass extends NativeBridgeBase {
  logout = () => this.call('logout')
  updateAuthorizeData = (record: { uid?: string; token: string }) => this.call('updateAuthorizeData', record)
  getAuthorizeData = () => this.call('getAuthorizeData')
  loginByAnonymous = () => this.call('loginByAnonymous')
  registerWithAccount = (username: string, password: string) =>
    this.call('registerWithAccount', { username, password })
  loginWithAccount = (username: string, password: string) =>
    this.call('loginWithAccount', { username, password })
}

export const RNQenSDKManagerModule = new RNQenSDKManagerModuleClass('RNQenSDKManagerModule')
export const RNQenDeviceManagerModule = new RNQenDeviceManagerModuleClass('RNQenDeviceManagerModule')
export const RNQenUserManagerModule = new RNQenUserManagerModuleClass('RNQenUserManagerModule')

export default RNQenSDKManagerModule

/** Gives an SDK device record, and each transport it has, the operations that reach the device. */
export function appendDeviceFunction(device: DeviceRecord) {
  const manager = RNQenDeviceManagerModule
  // The methods below keep this value; a later change to `device.id` doesn't reach them.
  const id = device.id ?? ''
  for (const type of ['BLE', 'LAN', 'MQTT'] as const) {
    const capability = device[CAPABILITIES[type]]
    if (!capability) continue
    // Extends the existing object; doing so again for the same record just replaces the methods
    // with equal ones.
    Object.assign(capability, {
      connect: () => manager.connect(id, type),
      disConnect: () => manager.disConnect(id, type),
      sendDp: (data: Record<string, unknown>) => manager.sendDp(id, type, data),
      getDp: (attrs: string[]) => manager.getDp(id, type, attrs),
      getDeviceInfo: () => manager.getDeviceInfo(id, type),
      startUpgrade: (firmwareType: string, onProgress?: Listener<UpgradeProgress>) =>
        manager.startUpgrade(id, type, firmwareType, onProgress),
      provideWiFiCredentials: (
        ssid: string,
        password: string,
        timeout: number,
        onProgress?: Listener<ProvisioningEvent>,
      ) => manager.provideWiFiCredentials(id, type, ssid, password, timeout, onProgress),
      stopProvideWiFiCredentials: () => manager.stopProvideWiFiCredentials(id, type),
      checkUpdate: (firmwareType: string) => manager.checkUpdate(id, type, firmwareType),
    })
  }
  // These calls take no transport, so they sit on the device itself. The returned object is
  // `device`, not a copy.
  return Object.assign(device, {
    updateDeviceInfo: (alias: string, remark: string) => manager.updateDeviceInfo(id, alias, remark),
    bind: (alias: string, remark: string) => manager.bind(id, alias, remark),
    unBind: () => manager.unBind(id),
    register: () => manager.register(id),
  })
}

/** Leaves out the fields in which Wi-Fi passwords go to the SDK. */
const loggable = ({ password, key, ...rest }: Record<string, unknown> = {}) => rest

/**
 * Calls a method of a native module by name, with log entries, and ends the session when the SDK says that it is
 * over. Never rejects: a failure resolves with the SDK's error record, a call that can't be made with no success.
 */
export function callSdkMethod<T = any>(
  moduleName: 'RNQenDeviceManagerModule' | 'RNQenUserManagerModule',
  methodName: string,
  args?: Record<string, any>,
): Promise<SdkResult<T>> {
  // Read before the call: the session may change while the SDK works, and the check below is given
  // the token that was current when the request was made.
  const { token } = globals
  debugLog.log(`sdk request ${methodName}`, loggable(args))
  return new Promise((resolve) => {
    try {
      deviceSdk.module(moduleName).call(methodName, args, (error, result) => {
        if (error) {
          // Skipped when the error record has no code or a code of 0.
          if (error.error) handleTokenInvalid(error.error, token)
          resolve(error)
          debugLog.log(`sdk result error ${methodName}`, { error, result })
          return
        }
        resolve(result)
        debugLog.success(`sdk result success ${methodName}`, { error, result })
      })
    } catch (error) {
      debugLog.debug(`${methodName} error: ${error}`)
      // Reached when the module lookup or the call throws at once. Resolving here keeps callers
      // from waiting for a callback that may never come.
      resolve({ success: false })
    }
  })
}
