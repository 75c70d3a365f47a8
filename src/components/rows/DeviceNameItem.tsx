/*
 * Shows an appliance's icon beside a text input for its name. The parent owns the name: what is
 * typed goes out through `onChange` and has to come back as `name`. The device itself supplies the
 * product key for the icon and the `mac` that tells the test IDs of several items apart.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { DeviceIdentity } from '@/services/device/types'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { StatisticsUtil } from '@/services/statistics'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  device: DeviceIdentity
  name?: string
  onChange: (name: string) => void
  style: StyleProp<ViewStyle>
}

/**
 * Sent each time the field gets the focus, whether or not the name is then changed.
 */
const editEvent = { id: 'DiscoverDeviceFunctionCount', extra: { type: 'EditName' } }

/** An appliance that was just added, with a field for its name. */
export function DeviceNameItem({ device, name, onChange, style }: Props) {
  const styles = sheet.useDynamicStyle()
  // A product that isn't found, or has no icon, leaves this empty, and `DeviceIcon` then gets no
  // source.
  const icon = getItemCoveringPk(device.productKey)?.icon
  return (
    <View {...testID(`ITEM_${device.mac}`)} style={[styles.row, style]}>
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.icon} />
      <PlainTextInput
        {...testID(`DEVICE_NAME_${device.mac}`)}
        accessibilityLabel={translate('DEVICE_NAME')}
        placeholder={translate('DEVICE_NAME')}
        maxLength={120}
        returnKeyType="done"
        selectionColor="#8a8a8a"
        value={name}
        onFocus={() => void StatisticsUtil.postCalculateEvent(editEvent)}
        onChangeText={onChange}
        style={styles.input}
      />
    </View>
  )
}

const sheet = QStyleSheet.create({
  row: { height: 50, flexDirection: 'row', alignItems: 'center', gap: 10 },
  icon: { width: 32, height: 32 },
  input: { flex: 1, minWidth: 0, height: 50, fontSize: 15, color: DynamicColors.titleTextColor },
})
