/*
 * Removals and edits go to the server first, and its answer decides what follows. After an
 * accepted removal the whole list is reloaded, while an accepted name or remark is written
 * straight into the lists by `change`. A refusal leaves the lists as they are and can show a
 * message. `updateName`, `updateRemark` and `updateDevicesRoom` send no request themselves and
 * just patch the lists.
 */
import { runInAction } from 'mobx'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { isThirdCloud } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { RequestResult } from '@/services/request/types'
import { editDeviceName, hideDevices, unbindDeviceByMac } from '@/services/rest/device'
import { showRefusal } from '@/services/toast'
import type { DeviceListStore } from './DeviceListStore'

type Id = string | number

/** Changes that the user makes to devices. The lists only change once the server has accepted them. */
export class DeviceEdits {
  private readonly list: DeviceListStore
  /**
   * Holds the ids from `getDeviceId` while a removal is under way, for `deviceIsInUnbindMap`.
   */
  private readonly unbinding = new Set<string>()

  constructor(list: DeviceListStore) {
    this.list = list
  }

  // --- Removing

  unbindDevice = async ({ device, homeId }: { device: DeviceRecord; homeId: Id }): Promise<RequestResult> => {
    const deviceId = getDeviceId(device)
    const end = () => this.unbinding.delete(deviceId)
    this.unbinding.add(deviceId)
    // Here the mark ends with the server's answer, because `unbindThirdDevice` doesn't wait for
    // the reload that it starts.
    if (isThirdCloud(getItemForPk(device.productKey))) return this.unbindThirdDevice(device).finally(end)
    // The connection state is read from the SDK's list and not from the `device` passed in, which
    // may be an older copy.
    const connected = this.list.sdkDeviceList.find(
      (entry) => isSameDevice(entry, device) && entry.bleCapability?.netStatus === 2,
    )
    if (connected) await this.list.disconnectBleDevice(connected)
    const { deviceSourceType, productKey, mac } = device
    const answer = await unbindDeviceByMac({ homeId, deviceSourceType, productKey, mac })
    if (answer.success) {
      // The reload isn't awaited, so the caller gets the answer at once. The mark stays until the
      // reload ends, as the device is still on the list until then.
      void this.list.getDeviceList(true).finally(end)
    } else {
      showRefusal(answer, 'DELETE_FAILED')
      end()
    }
    return answer
  }

  /** A device of another maker's cloud is only hidden. */
  unbindThirdDevice = async (device: DeviceRecord): Promise<RequestResult> => {
    const answer = await hideDevices({ hide: true, snos: [device.sno] })
    if (answer.success) void this.list.getDeviceList(true)
    else showRefusal(answer, 'DELETE_FAILED')
    return answer
  }

  deviceIsInUnbindMap = (device: DeviceRecord) => this.unbinding.has(getDeviceId(device))

  // --- Names, remarks and rooms

  private async edit(
    device: DeviceRecord,
    changes: Pick<DeviceRecord, 'name' | 'remark'>,
  ): Promise<RequestResult> {
    const known = this.list.data.find((entry) => isSameDevice(entry, device))
    // The order of the spreads matters: the list's entry overrides an outdated copy from the
    // caller, and the changes override both. A rename thus sends the current remark along.
    const answer = await editDeviceName({ ...device, ...known, ...changes })
    const { name } = changes
    // A new name is also the new alias. A change of the remark touches neither.
    const fields = name === undefined ? changes : { name, alias: name }
    if (answer.success) this.change((entry) => isSameDevice(entry, device), fields)
    return answer
  }

  renameDevice = async ({
    device,
    name,
    showTip = true,
  }: {
    device: DeviceRecord
    name: string
    showTip?: boolean
  }): Promise<RequestResult> => {
    const answer = await this.edit(device, { name })
    if (!answer.success && showTip) showRefusal(answer, 'RENAME_FAILURE')
    return answer
  }

  setDeviceRemark = async ({
    device,
    remark: values,
    showTip = true,
  }: {
    device: DeviceRecord
    remark: object
    showTip?: boolean
  }): Promise<RequestResult> => {
    const answer = await this.edit(device, { remark: JSON.stringify(values) })
    if (!answer.success && showTip) showRefusal(answer, 'CAN_T_EDIT_DEVICE')
    return answer
  }

  updateName = ({ mac, productKey, name }: DeviceIdentity & { name: string }) =>
    this.change((entry) => isSameDevice(entry, { mac, productKey }), { name, alias: name })

  updateRemark = ({ mac, productKey, remark }: DeviceIdentity & { remark: string }) =>
    this.change((entry) => isSameDevice(entry, { mac, productKey }), { remark })

  updateDevicesRoom = ({
    devices = [],
    roomId,
    groupIds = [],
  }: {
    /** Serial numbers. */
    devices?: Id[]
    roomId: number
    groupIds?: Id[]
  }) => {
    // Ids are compared as text, so 7 matches '7'. An entry without an id matches nothing.
    const isAmong = (ids: Id[], id?: Id) => id !== undefined && ids.some((one) => String(one) === String(id))
    this.change(({ sno, groupID }) => isAmong(devices, sno) || isAmong(groupIds, groupID), { roomId })
  }

  /** Changes all lists, since a later merge starts from them. */
  private change(isMeant: (entry: DeviceRecord) => boolean, fields: Partial<DeviceRecord>) {
    const changed = (list: DeviceRecord[]) =>
      list.map((entry) => (isMeant(entry) ? { ...entry, ...fields } : entry))
    // One action for the three lists, so that observers don't see a new name in one and the old
    // name in another.
    runInAction(() => {
      const { list } = this
      list.sdkDeviceList = changed(list.sdkDeviceList)
      list.serviceDeviceList = changed(list.serviceDeviceList)
      list.setData(changed(list.data))
    })
  }
}
