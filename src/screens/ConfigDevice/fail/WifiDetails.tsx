import { observer } from 'mobx-react'
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'

/** The network that the appliance was told to join. The password only shows its length. */
export const WifiDetails = observer(function WifiDetails({ hasPassword }: { hasPassword: boolean }) {
  const { configWifi } = useStores()
  const { NETWORKED_SSID = '', password = '' } = configWifi
  const styles = sheet.useDynamicStyle()
  // An appliance without Wi-Fi may have been added since.
  if (!NETWORKED_SSID) return null
  return (
    <View style={styles.box}>
      <Detail label="Wi-Fi" value={NETWORKED_SSID} />
      {hasPassword && <Detail label={translate('PASSWORD')} value={'*'.repeat([...password].length)} />}
    </View>
  )
})

function Detail({ label, value }: { label: string; value: string }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.line}>
      <FontText style={styles.label}>{`${label} :`}</FontText>
      <FontText numberOfLines={3} style={styles.value}>
        {value}
      </FontText>
    </View>
  )
}

const sheet = QStyleSheet.create({
  box: {
    gap: 4,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: rhythm.corner / 2,
    backgroundColor: new QDynamicValue('#F4F4F4', '#232323'),
  },
  line: { flexDirection: 'row', gap: 6 },
  label: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  value: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
})
