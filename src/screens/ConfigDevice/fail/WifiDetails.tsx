import { observer } from 'mobx-react'
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { useStore } from '@/stores/context'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { WifiDetail } from '../wifi/WifiDetail'

/** The Wi-Fi that the appliance was told to join, with an asterisk for each character of the password. */
export const WifiDetails = observer(function WifiDetails({ hasPassword }: { hasPassword: boolean }) {
  const { configWifi } = useStore()
  const { NETWORKED_SSID = '', password = '' } = configWifi
  const styles = sheet.useDynamicStyle()
  // The name is gone if an appliance without Wi-Fi was added since.
  if (!NETWORKED_SSID) return null
  return (
    <View style={styles.box}>
      <WifiDetail label="Wi-Fi : " value={NETWORKED_SSID} />
      {hasPassword && (
        <WifiDetail label={`${translate('PASSWORD')} : `} value={'*'.repeat([...password].length)} />
      )}
    </View>
  )
})

const sheet = QStyleSheet.create({
  box: {
    gap: 4,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: spacing.corner / 2,
    backgroundColor: new QDynamicValue('#fff', '#000'),
  },
})
