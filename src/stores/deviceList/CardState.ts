import { makeAutoObservable, observableRef, reaction, untracked } from 'mobx'
import type { IProduct } from '@/config/products/types'
import { afterFrame } from '@/config/utils/frame'
import { type CapacityState, isDeviceCapacityChange } from '@/services/device/capacity'
import { isOn } from '@/services/device/dataPointValues'
import type { DeviceRecord } from '@/services/device/types'
import type { PanelComponent } from '@/services/panels/loadPanel'
import { isBLE, isSupportBLEControl } from '@/services/products/abilities'
import { getItemForPk, panelProductOf } from '@/services/products/productService'
import { type DeviceDataEntry, lastKnown } from '@/stores/deviceData/DeviceDataStore'
import type { RootStores } from '../registry'

const DEVICE_DELAY = 200

interface CardOptions {
  deviceId?: string
  groupId?: number
  productKey: string
  /** Asks the panel for a picture even without data of the device, as for groups. */
  asksWithoutData?: boolean
}

interface Reading {
  device?: DeviceRecord
  ble?: CapacityState
  wifi?: CapacityState
}

const FIELDS = [
  'deviceId',
  'name',
  'groupID',
  'roomId',
  'netStatus',
  'isOnline',
  'isBlueLocal',
  'isSupportBlue',
  'remark',
] as const

const isSameOnCard = (a?: DeviceRecord, b?: DeviceRecord) =>
  a === b ||
  Boolean(a && b && FIELDS.every((field) => a[field] === b[field]) && !isDeviceCapacityChange(a, b))

const isSameReading = (a: Reading, b: Reading) =>
  isSameOnCard(a.device, b.device) && a.ble === b.ble && a.wifi === b.wifi

/** Data points that hold the number of a fault, and 0 while there is none. */
const FAULT_POINTS = ['fault', 'error', 'error_code']

/** Calls a function of a panel. Returns undefined if that throws, so that a faulty panel can't break the home page. */
function callPanel(call: () => unknown) {
  try {
    const answer = call()
    return typeof answer === 'string' ? answer : ''
  } catch (error) {
    console.warn('A function that the panel has for its home card failed.', error)
    return undefined
  }
}

/**
 * What a card on the home page shows: a device, or with a `groupId` a group. It follows the stores, but only changes
 * when the card has to, so that a report renders only its own card.
 */
export class CardState {
  device: DeviceRecord | undefined = undefined
  ble: CapacityState | undefined = undefined
  wifi: CapacityState | undefined = undefined
  picture = ''
  /** Whether the data point that switches the device is set. */
  power = false
  data: DeviceDataEntry | undefined = undefined
  panel: PanelComponent | undefined = undefined

  readonly product: IProduct | undefined
  readonly powerAttr: string
  readonly #stores: RootStores
  readonly #deviceId: string
  readonly #groupId: number | undefined
  readonly #asksWithoutData: boolean

  constructor(
    stores: RootStores,
    { deviceId = '', groupId, productKey, asksWithoutData = false }: CardOptions,
  ) {
    this.#stores = stores
    this.#deviceId = deviceId
    this.#groupId = groupId
    this.#asksWithoutData = asksWithoutData
    this.product = getItemForPk(productKey)
    this.powerAttr = this.product ? (this.product.powerAttr ?? 'power') : 'none'
    makeAutoObservable(this, {
      product: false,
      powerAttr: false,
      stateText: false,
      device: observableRef,
      data: observableRef,
      panel: observableRef,
    })
    // Runs while the list renders: without `untracked` the list would observe all that is read here.
    untracked(() => {
      const { templateId, templateDownloadUrl } = panelProductOf(this.product) ?? {}
      // Right after the app's start no panel is loaded yet.
      if (stores.templates.data.size) {
        this.takePanel(stores.templates.getComponent({ id: templateId, url: templateDownloadUrl }))
      }
      this.takeDevice(this.readDevice())
      this.takeData(stores.deviceData.data.get(deviceId))
    })
  }

  /** Follows the stores; returns a function that stops this. */
  watch() {
    const { deviceData } = this.#stores
    let isWatching = true
    const stops = [
      reaction(
        () => this.readDevice(),
        (reading) => this.takeDevice(reading),
        { delay: DEVICE_DELAY, equals: isSameReading, fireImmediately: true },
      ),
      reaction(
        () => [deviceData.data.get(this.#deviceId), this.panel] as const,
        ([entry]) => this.takeData(entry),
        { fireImmediately: true },
      ),
      () => {
        isWatching = false
      },
    ]
    const findPanel = async () => {
      await afterFrame()
      const source = isWatching && panelProductOf(this.product)
      const panel = source && (await this.#stores.templates.asyncGetComponent(source))
      if (panel && isWatching) this.takePanel(panel)
    }
    findPanel().catch(console.warn)
    return () => {
      for (const stop of stops) stop()
    }
  }

  get isOnline() {
    return Boolean(this.wifi)
  }

  /** In reach through the cloud or, for appliances that can be controlled over it, over Bluetooth. */
  get isReached() {
    const hasBleControl = !this.product || isSupportBLEControl(this.product)
    return Boolean(this.wifi || (hasBleControl && this.ble))
  }

  /** False for an appliance out of reach, since its last reported fault may be over. */
  get isFaulty() {
    const { alerts = {}, faults = {} } = this.data ?? {}
    const data = lastKnown(this.data)
    const codes = [...Object.values({ ...alerts, ...faults }), ...FAULT_POINTS.map((name) => data[name])]
    return this.isReached && codes.some((value) => value && value !== '0')
  }

  private readDevice(): Reading {
    const { deviceList, homes } = this.#stores
    const statesOf = ({ deviceId = '' }: DeviceRecord) => ({
      ble: deviceList.bleCapacityMap.get(deviceId),
      wifi: deviceList.wifiCapacityMap.get(deviceId),
    })
    if (this.#groupId === undefined) {
      const device = deviceList.data.find(({ deviceId }) => deviceId === this.#deviceId)
      return device ? { device, ...statesOf(device) } : {}
    }
    const group = homes.homeGroups.find(({ id }) => String(id) === String(this.#groupId))
    const members = deviceList.data.filter(({ sno = '' }) => group?.snos.includes(sno))
    if (!group || !members.length) return {}
    const best = (name: 'ble' | 'wifi') =>
      Math.max(...members.map((member) => statesOf(member)[name] ?? 0)) as CapacityState
    return {
      device: { ...members[0], name: group.name, groupID: group.id },
      ble: best('ble'),
      wifi: best('wifi'),
    }
  }

  /** A device that isn't found has just left the list: its card stays unchanged until the list renders without it. */
  private takeDevice({ device, ble, wifi }: Reading) {
    if (!device) return
    if (!isSameOnCard(this.device, device)) this.device = device
    this.ble = ble
    this.wifi = wifi
    this.choosePicture()
  }

  private takeData(entry?: DeviceDataEntry) {
    if (entry && this.#groupId === undefined) {
      this.power = isOn(lastKnown(entry)[this.powerAttr])
      if (entry.updateTime !== this.data?.updateTime) this.data = entry
    }
    this.choosePicture()
  }

  private takePanel(panel: PanelComponent | null) {
    this.panel = panel ?? undefined
  }

  /** Sets the picture for a device out of reach, else the panel's picture, else the product's. */
  private choosePicture() {
    const { icon = '', groupIcon, offlineIcon } = this.product ?? {}
    if (this.device && !this.isReached && offlineIcon) {
      this.picture = offlineIcon
      return
    }
    const { panel, device } = this
    const canDrawPicture = (this.data || this.#asksWithoutData) && panel?.getStateIcon
    const ofPanel = canDrawPicture
      ? callPanel(() => panel.getStateIcon?.({ device, ...this.forPanel() }))
      : ''
    if (ofPanel === undefined && this.picture && this.picture !== offlineIcon) return
    this.picture = ofPanel || (this.#groupId !== undefined && groupIcon) || icon
  }

  /** Arguments for the functions of a panel. They are copies, so that it can't change the stores. */
  private forPanel() {
    const { alerts, faults, ...rest } = this.data ?? {}
    return {
      deviceData: { ...rest, data: lastKnown(this.data), alerts: { ...alerts }, faults: { ...faults } },
      productConfig: this.product?.templateConfig,
    }
  }

  /** The panel's short text about the device's state, for appliances without a switch. */
  stateText(languageKey: string) {
    const { panel, device, product } = this
    const hasStateText = product?.isLowPower && this.powerAttr === 'none' && !isBLE(product)
    if (!hasStateText || this.#groupId !== undefined || !panel?.renderDeviceState) return ''
    return callPanel(() => panel.renderDeviceState?.({ device, ...this.forPanel(), languageKey })) ?? ''
  }
}
