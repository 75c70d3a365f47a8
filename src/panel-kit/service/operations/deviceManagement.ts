/*
 * Lets a panel manage the device it is open for, along with its sub-devices, by handing
 * `service._device` to the stores and the platform's requests. The device is read inside each
 * function, so a device set later by `updateDevice` is used. Remarks and sub-devices are looked up
 * in the shared device list, not in the panel's own copy. Deleting the device also closes the
 * panel.
 */
import { translate } from '@/config/i18n/translate'
import { productCodes } from '@/config/products/keyTables'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord, TransportName } from '@/services/device/types'
import { isBLE } from '@/services/products/abilities'
import { fields } from '@/services/request/readers'
import type { RoomRecord } from '@/services/rest/homes'
import { fetchSubDevices, getDeviceTimeZone } from '@/services/rest/platform'
import * as sdk from '@/services/sdk/deviceManager'
import type { Panel } from '.'

/**
 * The servers' value for a device without a time zone; it is also the `cityId` given to panels
 * when the servers send no data.
 */
const NO_ZONE = '-1'

/** The panel's device itself: name, remark, deletion, sub-devices, firmware and time zone. */
export const deviceManagement = ({ service, stores, close }: Panel) => {
  const { homes, deviceList } = stores
  // Offered under two names below; both write the remark of the panel's current device.
  const setRemark = (remark: object) => deviceList.setDeviceRemark({ device: service._device, remark })

  return {
    // `??` covers null as well as undefined, since a device left out by a web page arrives as
    // null.
    renameDevice: (name: string, device?: DeviceRecord | null) =>
      homes.renameDevice({ device: device ?? service._device, name }),

    async deleteDevice() {
      const answer = await homes.deleteDevice(service._device)
      // Closes the panel only once the device is gone. After a failure it stays open, and the
      // panel gets the answer in both cases.
      if (answer.success) close()
      return answer
    },

    deleteSubDevice({ did }: Partial<DeviceRecord>) {
      // Without the check of `did`, an undefined one would match the first listed device that has
      // none, such as a Bluetooth pump, and delete that. An id that isn't listed fails without a
      // request.
      const subDevice = did && deviceList.data.find((device) => device.did === did)
      return subDevice ? homes.deleteDevice(subDevice) : { success: false }
    },

    getRemark(device?: DeviceRecord | null): object {
      // The remark comes from the listed device, so a change that has reached the list is seen
      // even if `_device` is older.
      const listed = deviceList.data.find((entry) => isSameDevice(entry, device ?? service._device))
      try {
        // JSON that yields no fields gives an empty object, as does text that can't be parsed, so
        // panels can read properties without checking first.
        return fields(JSON.parse(listed?.remark ?? '')) ?? {}
      } catch {
        return {}
      }
    },
    setRemark,
    setDeviceRemark: setRemark,

    refreshHome: () => homes.initUserHomeInfo(),

    async getSubDeviceList() {
      // Waits for the reload but returns nothing; the sub-devices end up in the store.
      await deviceList.getSubDeviceList(service._device.did ?? '')
    },
    fetchSubDevices: (skip?: number, limit?: number) =>
      fetchSubDevices(service._device.did ?? '', skip, limit),
    // `homeId` comes after the spread, so the current home replaces one that the room carries.
    lanSubDeviceBind: (device: DeviceRecord, room: RoomRecord) =>
      stores.rooms.lanSubDeviceBind({ device, room: { ...room, homeId: homes.current } }),

    checkUpdate: (firmwareType: sdk.FirmwareType, type: TransportName) =>
      stores.deviceOta.checkUpdate(service._device, firmwareType, type),
    // Chooses the transport by product, where `checkUpdate` leaves both the firmware type and the
    // transport to the panel.
    checkUpdateHandler: () =>
      stores.deviceOta.checkUpdate(service._device, 'MCU', isBLE(service._productConfig) ? 'BLE' : 'MQTT'),
    // Starts only if `mayInstall` agrees; a refusal looks to the panel like a failed start.
    startUpgrade: async (firmwareType: sdk.FirmwareType) =>
      (await stores.deviceOta.mayInstall(service._device))
        ? sdk.startUpgrade({ id: deviceList.getSdkId(service._device) }, firmwareType)
        : { success: false },
    // The listener is looked up on each status, so a panel can set or replace it at any time.
    // Without one the status is dropped.
    onBleOtaStatus: (status: unknown) => service.onBleOtaStatusListener?.(status),

    /** The beginning of the QR codes on devices of this product. */
    queryDeviceCode: () =>
      Object.keys(productCodes).find((code) => productCodes[code] === service._device.productKey),

    async getDeviceTimeZone() {
      const { did = '', productKey } = service._device
      const { data } = await getDeviceTimeZone({ did, productKey })
      if (!data) return { displayName: '', name: '', cityId: NO_ZONE }
      const cityId = data.timezone_id
      // Answered before the import, as an unset zone needs no city, only the translated text.
      if (cityId === NO_ZONE) return { displayName: translate('NOT_SET'), name: '', cityId }
      // Imported only here: the list of cities would slow down the app's start.
      const { getCityItem } = await import('@/config/reference/timeZones')
      // A city missing from the list gives empty names, but its `cityId` is still passed on.
      const city = cityId ? getCityItem(cityId) : undefined
      return { displayName: city?.cityName[stores.language.key] ?? '', name: city?.name ?? '', cityId }
    },
  }
}
