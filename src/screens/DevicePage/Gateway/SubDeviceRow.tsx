/*
 * Joins three sources into one row: the product entry names the attribute that switches the
 * appliance, the SDK's list gives the connection, and the device data store gives the last values.
 * The row changes nothing itself: presses and edits go to the parent, and the switch sends a
 * command through the SDK store. As an observer it renders again when observable values read here
 * change.
 */
import { observer } from 'mobx-react'
import { Image, type ImageSourcePropType, Pressable, TouchableOpacity, View } from 'react-native'
import { ProductIcon } from '@/components/pictures/ProductIcon'
import { SwipeRow } from '@/components/rows/SwipeAction'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { isOn } from '@/services/device/dataPointValues'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import { lastKnown } from '@/stores/deviceData/DeviceDataStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import type { Edit } from './DeviceEdits'
import { PowerControl } from './PowerControl'
import { withReach } from './reach'

interface Props {
  device: DeviceRecord
  onPress: () => void
  onEdit: (type: Edit['type']) => void
}

/**
 * Used twice, for the swipe buttons and for the accessibility actions, so that both offer the same
 * edits. The first item is also the action name that comes back in `onAccessibilityAction`, so it
 * must stay a valid edit type.
 */
const edits: [Edit['type'], TextKey, ImageSourcePropType][] = [
  ['rename', 'EDIT_DEVICE_NAME', require('@/assets/images/home/home_icon_edit.png')],
  ['remove', 'DELETE_DEVICE', require('@/assets/images/home/home_icon_delete.png')],
]

/**
 * An appliance behind a gateway, with its switch. Swiped to the left, the row shows buttons to rename and remove it.
 */
export const SubDeviceRow = observer(function SubDeviceRow({ device, onPress, onEdit }: Props) {
  const stores = useStore()
  const styles = sheet.useDynamicStyle()
  // 'power' applies both to an unknown product and to one that names no attribute. The value
  // 'none' hides the switch.
  const { powerAttr = 'power' } = getItemForPk(device.productKey) ?? {}
  const { netStatus } = withReach(stores, device)
  // The values are read by attribute name below: with `powerAttr` 'power', the switch shows
  // `data.power` and sends `{ power: true }` to turn on.
  const data = lastKnown(stores.deviceData.data.get(device.deviceId ?? ''))
  return (
    <SwipeRow
      actions={(row) => (
        <View style={styles.actions}>
          {edits.map(([type, label, source]) => (
            <TouchableOpacity
              key={type}
              accessibilityRole="button"
              accessibilityLabel={`${translate(label)} ${device.name}`}
              style={styles.action}
              onPress={() => {
                // The row closes before the parent is told, so the buttons aren't left open while
                // the parent handles the edit.
                row.close()
                onEdit(type)
              }}
            >
              <Image source={source} style={styles.sign} />
            </TouchableOpacity>
          ))}
        </View>
      )}
    >
      <View style={styles.row}>
        <Pressable
          {...testID(`SUB_DEVICE_${device.mac}`)}
          accessibilityRole="button"
          accessibilityActions={edits.map(([name, label]) => ({ name, label: translate(label) }))}
          onAccessibilityAction={({ nativeEvent }) => onEdit(nativeEvent.actionName as Edit['type'])}
          style={styles.face}
          onPress={onPress}
        >
          <ProductIcon productKey={device.productKey} size={30} />
          <FontText numberOfLines={1} style={styles.name}>
            {device.name}
          </FontText>
        </Pressable>
        {powerAttr !== 'none' && (
          <PowerControl
            netStatus={netStatus}
            isOn={isOn(data[powerAttr])}
            onChange={(on) => void stores.quenmarSdk.sendCmd({ device, data: { [powerAttr]: on } })}
          />
        )}
      </View>
    </SwipeRow>
  )
})

/**
 * `minWidth: 0` lets the face shrink below its text, so a long name is cut instead of pushing the
 * switch out. The two actions share the width of 100, which gives 50 each.
 */
const sheet = QStyleSheet.create({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18 },
  face: { flex: 1, minWidth: 0, minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  actions: { width: 100, flexDirection: 'row' },
  action: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  sign: { width: 20, height: 20, tintColor: DynamicColors.titleTextColor },
})
