import { observer } from 'mobx-react'
import { DeviceNameRow } from '@/components/rows/DeviceNameRow'
import type { DeviceRecord } from '@/services/device/types'
import { useStores } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** An appliance that was just added, with a field for its name. */
export const NewDeviceNameRow = observer(function NewDeviceNameRow({ device }: { device: DeviceRecord }) {
  const { configWifi } = useStores()
  const styles = sheet.useDynamicStyle()
  const { mac, productKey, name } = device
  return (
    <DeviceNameRow
      device={device}
      name={name}
      onChange={(text) => configWifi.editDeviceName({ mac, productKey, name: text })}
      style={styles.row}
    />
  )
})

const sheet = QStyleSheet.create({
  row: { paddingHorizontal: 10, borderRadius: 8, backgroundColor: DynamicColors.stepColor },
})
