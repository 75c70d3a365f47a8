/*
 * Renders one row with icon and text field per appliance and keeps no state of its own. What is
 * typed goes up through onChangeDeviceName and must come back as `alias` in `data`, or the field
 * falls back to the old text.
 */
import { View } from 'react-native'
import { PlainTextInput } from '@/components/PlainTextInput'
import { DeviceIcon } from '@/components/SvgPicture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/ProductLookups'
import { StatisticsUtil } from '@/services/statistics'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

/**
 * The field shows `alias` alone; a `name` in the record isn't read here.
 */
export interface NamedDevice extends DeviceRecord {
  /** As it was typed. */
  alias: string
}

interface Props {
  data: NamedDevice[]
  /**
   * Called for each change with the whole text, not only with the finished name.
   */
  onChangeDeviceName: (device: DeviceRecord, name: string) => void
}

/**
 * Counts each time a field gets the focus, whether or not anything is typed. Nobody waits for the
 * result.
 */
const countEdit = () =>
  void StatisticsUtil.postCalculateEvent({ id: 'DiscoverDeviceFunctionCount', extra: { type: 'EditName' } })

/** Appliances, each with a name to type. */
export const DeviceNameList = ({ data, onChangeDeviceName }: Props) =>
  data.map((device) => (
    <DeviceNameItem
      key={getDeviceId(device)}
      device={device}
      onChange={(name) => onChangeDeviceName(device, name)}
    />
  ))

function DeviceNameItem({ device, onChange }: { device: NamedDevice; onChange: (name: string) => void }) {
  const styles = sheet.useDynamicStyle()
  // A product without an entry or icon still gets its row, only without a picture source.
  const icon = getItemForPk(device.productKey)?.icon
  return (
    <View {...testID(`ITEM_${device.mac}`)} style={styles.row}>
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.icon} />
      <PlainTextInput
        {...testID(`DEVICE_NAME_${device.mac}`)}
        accessibilityLabel={translate('DEVICE_NAME')}
        placeholder={translate('DEVICE_NAME')}
        maxLength={120}
        selectionColor="#8a8a8a"
        value={device.alias}
        onChangeText={onChange}
        onFocus={countEdit}
        style={styles.input}
      />
    </View>
  )
}

/**
 * The icon keeps its 32 points and the field takes what is left; with `minWidth` 0 a long name
 * can't widen the row.
 */
const sheet = QStyleSheet.create({
  row: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: 1,
    borderBottomColor: new QDynamicValue('#eaeaea', '#333'),
  },
  icon: { width: 32, height: 32 },
  input: { flex: 1, minWidth: 0, height: 44, fontSize: 16, color: DynamicColors.titleTextColor },
})
