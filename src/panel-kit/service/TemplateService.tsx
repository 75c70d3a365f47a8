/*
 * Gives panels a flat set of named functions that act on one device. Most methods here pass the
 * current `_device` or its product to a store or a service, and reduce the answer to something
 * plain. The constructor adds the functions from the operations folder to the same object, and
 * `operation` finds either kind by name. Both kinds read `_device`, `_productConfig` and
 * `_routerParams` from the instance, so `updateDevice` and `updateRouterParams` take effect for
 * calls made afterwards.
 */
import { SvgIcon } from '@/components/pictures/SvgIcon'
import { globals, isLoggedIn } from '@/config/globals'
import type { IProduct } from '@/config/products/types'
import { wait } from '@/config/utils/wait'
import { type Callback, withCallback } from '@/services/callback'
import { debugLog } from '@/services/debugLog'
import { CapacityState } from '@/services/device/capacity'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { panelStorage } from '@/services/panels/panelStorage'
import { plainCopy } from '@/services/panels/plainCopy'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { isBLE, isSupportBLEControl, isWifi } from '@/services/products/abilities'
import { getConfig, getItemForPk } from '@/services/products/productService'
import { updateAutoLock } from '@/services/rest/device'
import { deviceLatestData, getDeviceHardInfo } from '@/services/rest/platform'
import * as sdk from '@/services/sdk/deviceManager'
import { openAppSettings } from '@/services/serviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import type { RootStores } from '@/stores/registry'
import { operationsFor } from './operations'

type Values = Record<string, any>

interface Options {
  device: DeviceRecord
  templateId?: string
  routerParams?: any
  close?: () => void
}

/**
 * The functions of the app that a panel can call, for the device that the panel is open for. Downloaded panels rely on
 * their names, arguments and results: never change one.
 */
export class TemplateService {
  _device: DeviceRecord
  _templateId: string
  _routerParams: any
  _productConfig: IProduct | undefined
  /** Set by panels. */
  onBleOtaStatusListener: ((status: unknown) => void) | null = null

  /**
   * Private to the class, so `operation` can't reach the stores by name; the operation groups
   * receive them through the constructor instead.
   */
  readonly #stores: RootStores
  /** The `_routerParams` whose `callback` has already been called. */
  #returned: unknown

  constructor(stores: RootStores, { device, templateId = '', routerParams, close = () => {} }: Options) {
    this.#stores = stores
    // Starts with a plain copy, whereas `updateDevice` keeps the very object it is given.
    this._device = plainCopy(device)
    this._templateId = templateId
    this._routerParams = routerParams
    this._productConfig = getItemForPk(device.productKey)
    // Must come last, because the groups receive this instance and rely on its fields. The
    // operations become own properties, so one with the same name as a method below would hide
    // that method.
    Object.assign(this, operationsFor({ service: this, stores, close }))
  }

  /** The function that panels call by this name; undefined if there is none. */
  operation(name: string): ((...args: any[]) => unknown) | undefined {
    // Names that every object has, such as `constructor` or `toString`, count as unknown, so a
    // panel can't call them. Fields that hold data, such as `_device`, fail the function test
    // below. Binding lets the caller use the result without the service as `this`.
    const member = name in Object.prototype ? undefined : (this as any)[name]
    return typeof member === 'function' ? member.bind(this) : undefined
  }

  // --- The panel's device

  updateDevice(device?: DeviceRecord) {
    // A call without a device leaves the current one in place. The product is looked up again only
    // if the key differs, which keeps `_productConfig` in step with `_device`.
    if (!device) return
    if (device.productKey !== this._device.productKey) this._productConfig = getItemForPk(device.productKey)
    this._device = device
  }

  /**
   * A new params object also makes `tellReturn` ready to call a callback again, since that
   * compares objects by identity.
   */
  updateRouterParams(params: unknown) {
    this._routerParams = params
  }

  // --- Commands and state

  sendCmd(data: Values) {
    // Demo devices get an empty answer and nothing is sent.
    return this._device.isVirtual ? {} : this.#stores.quenmarSdk.sendCmd({ device: this._device, data })
  }

  sendCmdHaveRes(data: Values) {
    // Reports success without sending, so that panels of demo devices behave as if the command had
    // arrived.
    if (this._device.isVirtual) return { success: true }
    return this.#stores.quenmarSdk.sendCmdHaveRes({ device: this._device, data })
  }

  getDeviceStatus({ attrs, body }: { attrs?: string[]; body?: unknown } = {}) {
    return this.#stores.quenmarSdk.getDeviceStatus({ device: this._device, attrs, body })
  }

  /**
   * Products that aren't BLE are asked over MQTT. A BLE product is asked over BLE, but only while
   * the device is marked controllable; otherwise the answer is a failure without any request.
   */
  getDeviceInfo() {
    const { bleCapacityMap, getSdkId } = this.#stores.deviceList
    const device = { id: getSdkId(this._device) }
    if (!isBLE(this._productConfig)) return sdk.getDeviceInfo({ device, type: 'MQTT' })
    const isReached = bleCapacityMap.get(getDeviceId(this._device)) === CapacityState.controllable
    return isReached ? sdk.getDeviceInfo({ device, type: 'BLE' }) : { success: false }
  }

  getDataPoint() {
    // The configuration is kept per product key; null means that there is none for this product.
    return this.#stores.quenmarSdk.dataPointConfig[this._device.productKey] ?? null
  }

  getLogRecord(query: Values = {}) {
    // `device` follows the spread, so a `device` in the query can't replace the panel's own.
    return this.#stores.deviceData.logRecord({ ...query, device: this._device })
  }

  async deviceLatestData() {
    // Calls the imported function of the same name, not this method, which would need `this`. A
    // failed request gives null.
    const { success, data } = await deviceLatestData(this._device.did ?? '')
    return success ? data : null
  }

  getDeviceHardInfo({ did }: { did: string }) {
    return getDeviceHardInfo({ did })
  }

  connectBle() {
    const { deviceList, quenmarSdk } = this.#stores
    // Starts a connection for each target of the device and returns without waiting, so the caller
    // learns nothing about the outcome here.
    for (const device of quenmarSdk.targets(this._device)) void deviceList.connectBleDevice(device)
  }

  disconnectBle() {
    void this.#stores.deviceList.disconnectBleDevice(this._device)
  }

  // --- Products

  isProductSupportBle() {
    return isSupportBLEControl(this._productConfig)
  }

  isProductSupportNetwork() {
    // Without a known product or protocol the answer is false.
    return ['WIFI', 'CELLULAR'].includes(this._productConfig?.m2mProtoc ?? '')
  }

  isSupportTimeCorrect() {
    return Boolean(this._productConfig?.deviceTimeCorrect)
  }

  /**
   * Asks about the product passed in, which need not be that of the panel's device.
   */
  checkIsBLE(productKey: string) {
    return isBLE(getItemForPk(productKey))
  }

  checkIsWifi(productKey: string) {
    return isWifi(getItemForPk(productKey))
  }

  getConfigForPK(productKey: string) {
    // The copy keeps a panel's changes out of the shared product configuration. An unknown key
    // gives an empty object.
    return plainCopy(getItemForPk(productKey)?.templateConfig ?? {})
  }

  getProductsBaseConfig(productKeys: unknown) {
    if (!Array.isArray(productKeys)) return []
    // Unknown keys are left out, so positions may not match the input: with keys X, Y, Z and no
    // product for Y, the result has entries for X and Z. Rely on `productKey` in the entries, not
    // on the index.
    return productKeys.flatMap((productKey) => {
      const product = getConfig().find((entry) => entry.productKey === productKey)
      return product ? [{ productKey, icon: product.icon, offlineIcon: product.offlineIcon }] : []
    })
  }

  async getFilteredDeviceList(productKey: string) {
    const { success, data } = await sdk.getDeviceList()
    // A failed request and a product without devices both give an empty list.
    return success ? (data ?? []).filter((device) => device.productKey === productKey) : []
  }

  // --- Storage

  asyncSetStorage(key: string, value: string, callback?: Callback<void>) {
    // Values are stored under the template's id, so panels opened with the same `templateId` share
    // them. The outcome goes to the returned promise and also to the callback, if there is one.
    return withCallback(panelStorage.set(this._templateId, key, value), callback)
  }

  asyncGetStorage(key: string, callback?: Callback<string | null>) {
    return withCallback(panelStorage.get(this._templateId, key), callback)
  }

  asyncRemoveStorage(key: string) {
    return panelStorage.remove(this._templateId, key)
  }

  // --- Helpers

  toast(type: string, message?: string, title?: string) {
    // Only the own members of `Toast` count as types. Inherited names and unknown types are
    // ignored without an error.
    const show = Object.hasOwn(Toast, type) && Toast[type as keyof typeof Toast]
    if (show) show(message, title)
  }

  showTavemiToast(options: { message: string; delay?: number }) {
    // Does nothing while no toast instance is registered.
    globals.TavemiToastInstance?.show(options)
  }

  deviceLog(message: unknown) {
    debugLog.log(message)
  }

  sleep(milliseconds: number) {
    return wait(milliseconds)
  }

  HexStrFormNumberArray(bytes: number[]) {
    // Turns bytes into lower-case hex, two digits each: [10, 255] gives '0aff'. The padding
    // matters, since without it 10 would add just 'a' and shift the digits after it. Values are
    // expected to lie between 0 and 255.
    return bytes.map((byte) => byte.toString(16).padStart(2, '0')).join('')
  }

  AliIcon(name: string) {
    return <SvgIcon name={name} size={30} />
  }

  postCalculateEvent(event: { id: string; extra?: Values }) {
    return StatisticsUtil.postCalculateEvent(event as never)
  }

  async hasPermission(key: string) {
    // Reduces the answer to its `permission` field, which is all that panels receive.
    return (await PermissionUtil.hasPermission({ key: key as never })).permission
  }

  openAppSettings() {
    return openAppSettings()
  }

  showImagePicker(handler: (picture: any) => void) {
    this.#stores.appState.showImagePicker(handler)
  }

  // --- The user

  fetchAccountInfo() {
    return this.#stores.userState.getUserInfo()
  }

  updateUnlickSwitch(on: unknown) {
    return updateAutoLock(on)
  }

  isAnonymous() {
    return !isLoggedIn()
  }

  isLogin() {
    return isLoggedIn()
  }

  getDevicePhoto(_name?: string) {
    return ''
  }

  // --- Navigation

  back() {
    // Leaves the page first and then tells the opener. If closing the page leads to `tellReturn`
    // as well, the second call finds the same params and does nothing.
    navigation.goBack()
    this.tellReturn()
  }

  /** Calls the `callback` that the panel was opened with, once, in whatever way the panel was closed. */
  tellReturn() {
    const params = this._routerParams
    if (!params || this.#returned === params) return
    // Marked before the call, so a callback that itself leads back here isn't called twice. Params
    // without a callback are marked too.
    this.#returned = params
    if (typeof params.callback === 'function') params.callback()
  }
}
