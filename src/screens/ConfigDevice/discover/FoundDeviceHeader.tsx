/*
 * Renders a title with the count of found appliances below it. It doesn't see the list itself, so
 * the caller has to pass the current length on each render, as `FoundDeviceList` does with
 * `list.length`.
 */
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

/** Heading of a list of found appliances, with their number. */
export function FoundDeviceHeader({ num }: { num: number }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View>
      <FontText fontFamily="SHB" style={styles.title}>
        {translate('发现设备')}
      </FontText>
      <FontText style={styles.count}>{translate('DISCOVER_DEVICE_NUM', { num })}</FontText>
    </View>
  )
}

const sheet = QStyleSheet.create({
  title: { fontSize: 24, lineHeight: 32, color: new QDynamicValue('#333', '#f2f2f2') },
  count: { marginTop: 4, fontSize: 14, lineHeight: 20, color: '#999999' },
})
