import { observer } from 'mobx-react'
import { View } from 'react-native'
import { PlainTextInput } from '@/components/PlainTextInput'
import { DeviceIcon } from '@/components/SvgPicture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { StatisticsUtil } from '@/services/statistics'
import { useStores } from '@/stores/context'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

const editing = { id: 'DiscoverDeviceFunctionCount', extra: { type: 'EditName' } }

/** An appliance that was just added, with its name to change. */
export const NewDeviceNameRow = observer(function NewDeviceNameRow({ device }: { device: DeviceRecord }) {
  const { configWifi } = useStores()
  const styles = sheet.useDynamicStyle()
  const { mac, productKey } = device
  const icon = getItemForPk(productKey)?.icon
  return (
    <View {...testID(`ITEM_${mac}`)} style={styles.row}>
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.icon} />
      <PlainTextInput
        {...testID(`DEVICE_NAME_${mac}`)}
        accessibilityLabel={translate('DEVICE_NAME')}
        placeholder={translate('DEVICE_NAME')}
        maxLength={120}
        returnKeyType="done"
        value={device.name}
        onFocus={() => void StatisticsUtil.postCalculateEvent(editing)}
        onChangeText={(name) => configWifi.editDeviceName({ mac, productKey, name })}
        style={styles.input}
      />
    </View>
  )
})

const sheet = QStyleSheet.create({
  row: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    borderRadius: 8,
    backgroundColor: new QDynamicValue('#fff', '#000'),
  },
  icon: { width: 32, height: 32 },
  input: { flex: 1, minWidth: 0, height: 50, fontSize: 15 },
})
