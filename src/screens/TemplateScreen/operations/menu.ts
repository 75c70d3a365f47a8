import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import type { HomeGroup } from '@/stores/homes/HomesStore'
import type { Panel } from '.'

/** Name, room and group of the panel's device, and its end. */
export const menu = ({ service, stores, close }: Panel) => ({
  renameDevice: (name: string, device: DeviceRecord = service._device) =>
    stores.homes.renameDevice({ device, name }),

  async deleteDevice() {
    const answer = await stores.homes.deleteDevice(service._device)
    if (answer.success) close()
    return answer
  },

  editGroup: () => stores.homes.goToEditGroup(service._device as DeviceRecord & HomeGroup),

  /** Leads to the rooms, to one of which the device is moved. */
  goEditRooms() {
    const { homes, configWifi } = stores
    if (!homes.checkHomeOwner()) return
    configWifi.clearData()
    configWifi.pushDevice([service._device])
    navigation.navigate('SelectRoom', { hid: homes.current, type: 'distribution_templates' })
  },
})
