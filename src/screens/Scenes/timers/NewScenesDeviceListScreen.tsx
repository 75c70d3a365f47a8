/*
 * Lists the appliances of the home store that can serve for a timer and hands the tapped one to
 * the page that opened this one. The list is filtered anew on each render, and as an observer the
 * component renders again when the store data it read changes.
 */
import { observer } from 'mobx-react'
import { useLeave } from '@/components/hooks/useLeave'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { Picture } from '@/components/pictures/Picture'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { isOwnDevice } from '@/services/device/identity'
import { isWifi } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import type { TaskDevice } from './timerTask'

/** Chooses an appliance for a timer: one of the user's own that has Wi-Fi, so that no phone is needed nearby. */
const NewScenesDeviceListScreen = observer(function NewScenesDeviceListScreen({
  route,
}: ScreenProps<{ onSave: (device: TaskDevice) => void }>) {
  const { homes } = useStore()
  const leave = useLeave()
  // Both tests have to hold. Wi-Fi is looked up by product key, so appliances of the same product
  // pass or fail that test together.
  const devices = homes.homeDevices.filter(
    (device) => isOwnDevice(device) && isWifi(getItemForPk(device.productKey)),
  )
  if (!devices.length) return <EmptyStateView text1={translate('暂无设备')} style={{ paddingTop: 70 }} />
  return (
    <CardPage>
      <Card title={translate('选择设备')}>
        {devices.map((device) => (
          <Row
            key={device.sno}
            {...testID(`DEVICE_${device.name}`)}
            isName
            icon={
              <Picture
                source={{ uri: getItemForPk(device.productKey)?.icon }}
                style={{ width: 24, height: 24 }}
              />
            }
            label={device.name ?? ''}
            onPress={() => {
              // The choice is handed over before leaving, so the form already has it when it comes
              // back into view. Without an `onSave` in the route the page just closes.
              route.params?.onSave?.(device)
              leave()
            }}
          />
        ))}
      </Card>
    </CardPage>
  )
})

export default NewScenesDeviceListScreen
