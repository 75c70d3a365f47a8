import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { View } from 'react-native'
import { getSceneSupport } from '@/config/templateAccess'
import { HomeSceneStrip } from '@/screens/HomeScreen/cards/HomeSceneStrip'
import { isSameHome, readHome } from '@/screens/HomeScreen/cards/homeEntries'
import type { DeviceRecord } from '@/services/device/types'
import { useStore } from '@/stores/context'
import { AddDeviceAlerts, useAddDeviceGuard } from './AddDeviceGuard'
import { HomeDeviceList } from './HomeDeviceList'
import { useHomeValue } from './useHomeValue'

const content = { read: readHome, isSame: isSameHome, delay: 800 }

/** The home tab with devices: the favourite scenes, and below them the home's devices and shared ones. */
export const HomeDeviceArea = observer(function HomeDeviceArea(props: { onRefresh: () => unknown }) {
  const { homes } = useStore()
  const home = useHomeValue(content)
  const guard = useAddDeviceGuard('CarList')
  // Panels read the options that they are opened with: there must always be an object.
  const open = useCallback((device: DeviceRecord) => void homes.goToDevicePage(device, {}), [homes])
  return (
    <View style={{ flex: 1 }}>
      {getSceneSupport() && <HomeSceneStrip />}
      <HomeDeviceList
        {...home}
        isOwner={homes.checkHomeOwner(false)}
        onOpen={open}
        onAdd={guard.run}
        onRefresh={props.onRefresh}
      />
      <AddDeviceAlerts guard={guard} />
    </View>
  )
})
