/*
 * Shows the name field of one added appliance and passes each change to `configWifi`, under the
 * appliance's `mac` and `productKey`. `CheckRoom` calls `saveNames` on the same store later, so
 * the row has no saving of its own.
 */
import { observer } from 'mobx-react'
import { DeviceNameItem } from '@/components/rows/DeviceNameItem'
import type { DeviceRecord } from '@/services/device/types'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** An appliance that was just added, with a field for its name. */
export const NewDeviceNameRow = observer(function NewDeviceNameRow({ device }: { device: DeviceRecord }) {
  const { configWifi } = useStore()
  const styles = sheet.useDynamicStyle()
  const { mac, productKey, name } = device
  return (
    <DeviceNameItem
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
