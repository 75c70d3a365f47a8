import { makeAutoObservable, observableRef } from 'mobx'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { deviceDefaultName } from './deviceList/merge'
import type { RootStores } from './registry'

const copyOf = (list: readonly DeviceRecord[]): DeviceRecord[] => JSON.parse(JSON.stringify(list))

/** Groups are compared by their id, devices by MAC and product. */
const isSameEntry = (a: DeviceRecord, b: DeviceRecord) =>
  a.groupID || b.groupID ? a.groupID === b.groupID : isSameDevice(a, b)

const isCenterControl = ({ productKey }: DeviceRecord) =>
  !!getItemCoveringPk(productKey)?.isCenterControlProduct

/** Shared by the pages that add appliances: the Wi-Fi, and the appliances that still get their names and rooms. */
export class ConfigWifiStore {
  /** The network that the appliance is to join, and its password. */
  NETWORKED_SSID: string | undefined = undefined
  password: string | undefined = undefined
  deviceList: DeviceRecord[] = []

  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { deviceList: observableRef }, { autoBind: true })
  }

  resetAccount() {
    this.update({ NETWORKED_SSID: undefined, password: undefined, deviceList: [] })
  }

  update(fields: Partial<ConfigWifiStore>) {
    Object.assign(this, fields)
  }

  setPassword(text: string) {
    this.password = text
  }

  pushDevice(list: readonly DeviceRecord[]) {
    this.deviceList = copyOf(list)
  }

  /** Adds devices that aren't listed yet, a central control with its sub-devices. Returns how many were added. */
  addDevice(list: readonly DeviceRecord[]) {
    const given = copyOf(list)
    for (const { did } of given.filter(isCenterControl)) {
      const subDevices = this.#stores.deviceList.data.filter((device) => did && device.rootDeviceId === did)
      given.push(
        ...copyOf(subDevices.filter((device) => !given.some((entry) => isSameDevice(entry, device)))),
      )
    }
    const added = given.filter((entry) => !this.deviceList.some((listed) => isSameEntry(listed, entry)))
    for (const device of added) {
      if (!device.groupID) device.name = this.firstName(device)
    }
    this.deviceList = [...this.deviceList, ...added]
    return added.length
  }

  private firstName(device: DeviceIdentity) {
    const { deviceList, language } = this.#stores
    return deviceList.givenName(device) ?? deviceDefaultName(device, language)
  }

  /** Sub-devices can't be removed while their central control stays. */
  removeDevice(list: readonly DeviceRecord[]) {
    const stays = ({ rootDeviceId }: DeviceRecord) => {
      const gateway =
        rootDeviceId && this.#stores.deviceList.data.find((device) => device.did === rootDeviceId)
      return (
        gateway &&
        isCenterControl(gateway) &&
        this.deviceList.some((listed) => isSameEntry(listed, gateway)) &&
        !list.some((entry) => isSameEntry(entry, gateway))
      )
    }
    const gone = list.filter((entry) => !stays(entry))
    if (!gone.length) return
    this.deviceList = this.deviceList.filter((listed) => !gone.some((entry) => isSameEntry(listed, entry)))
  }

  editDeviceName({ name, ...device }: DeviceIdentity & { name: string }) {
    this.deviceList = this.deviceList.map((listed) =>
      !listed.groupID && isSameDevice(listed, device) ? { ...listed, name } : listed,
    )
  }

  /** Saves the devices' names; unless `showTip` is false, a toast tells when one is refused. True when all are saved. */
  async saveNames(showTip = true) {
    const { deviceList } = this.#stores
    const answers = this.deviceList.flatMap((placed) => {
      // When a binding is repeated, the answer lacks the device's data: the home's list has it.
      const device = deviceList.data.find((entry) => isSameDevice(entry, placed)) ?? placed
      const { name = '' } = placed
      return device.sno && name.trim() ? deviceList.renameDevice({ device, name, showTip }) : []
    })
    return (await Promise.all(answers)).every(({ success }) => success)
  }

  clearData() {
    this.deviceList = []
  }
}
