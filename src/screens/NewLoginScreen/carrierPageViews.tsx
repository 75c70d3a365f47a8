import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Platform, StyleSheet, TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { FontText } from '@/theme/FontText'
import { CheckLicenseModal } from '../CustomLoginScreen/CheckLicenseModal'
import { ThirdLoginBar } from '../CustomLoginScreen/ThirdLoginBar'

/** Below the carrier's log-in button: opens the app's own log-in page, for any other number. */
export function SelLoginBar() {
  return (
    <View style={styles.bar}>
      <TouchableOpacity
        accessibilityRole="button"
        activeOpacity={0.8}
        hitSlop={7}
        onPress={() => OneKeyLoginManager.dimissLoginPage()}
      >
        <FontText style={styles.barText}>{translate('切换号码')}</FontText>
      </TouchableOpacity>
    </View>
  )
}

/** At the bottom of the carrier's page: log-in with other services, once the page's terms are agreed to. */
export const ThirdLogin = () => (
  <View style={styles.others}>
    <ThirdLoginBar
      titleColor="#333333"
      afterCheck={(action) => () => OneKeyLoginManager.requestAgree(action)}
    />
  </View>
)

/** Covers the carrier's page: asks for consent if the terms weren't ticked, and otherwise lets taps through. */
export const LicenseAgreeOverlay = observer(function LicenseAgreeOverlay() {
  const [shown, setShown] = useState(OneKeyLoginManager.showAgreeModal)
  useEffect(() => OneKeyLoginManager.subscribeAgreeModal(setShown), [])
  return (
    <View style={styles.overlay} pointerEvents={shown ? 'auto' : 'none'}>
      <CheckLicenseModal
        inline
        visible={shown}
        onAgree={() => OneKeyLoginManager.onAgreeLicense()}
        onDisagree={() => OneKeyLoginManager.onDisagreeLicense()}
        onPressUserLicense={() => OneKeyLoginManager.openUserLicense()}
        onPressPrivacyLicense={() => OneKeyLoginManager.openPrivacyLicense()}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  bar: {
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    ...Platform.select({ ios: { width: '100%', minWidth: 320 } }),
  },
  barText: { fontSize: 15, lineHeight: 22, color: '#ffffff' },
  others: { flex: 1, minHeight: 100, justifyContent: 'center', paddingBottom: 30 },
  overlay: { flex: 1 },
})
