import { observer } from 'mobx-react'
import { View } from 'react-native'
import { getSceneSupport } from '@/config/templateAccess'
import { useStores } from '@/stores/context'
import { AddDeviceAlerts, useAddDeviceGuard } from './AddDeviceGuard'
import { HomeDeviceList } from './HomeDeviceList'
import { HomeSceneStrip } from './HomeSceneStrip'
import { isSameHome, readHome } from './homeEntries'
import { useOfHome } from './useOfHome'

const content = { read: readHome, isSame: isSameHome, delay: 800 }

/** A home with something in it: its favourite scenes, and below them all that stands there or is shared. */
export const HomeDeviceArea = observer(function HomeDeviceArea() {
  const { homes } = useStores()
  const home = useOfHome(content)
  const guard = useAddDeviceGuard('CarList')
  return (
    <View style={{ flex: 1 }}>
      {getSceneSupport() && <HomeSceneStrip />}
      <HomeDeviceList
        {...home}
        isOwner={homes.checkHomeOwner(false)}
        onOpen={homes.goToDevicePage}
        onAdd={guard.run}
      />
      <AddDeviceAlerts guard={guard} />
    </View>
  )
})
