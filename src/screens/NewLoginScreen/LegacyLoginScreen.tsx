import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { askConsentAgain } from '@/services/account/consent'
import { navigation } from '@/services/navigation'
import { FontText } from '@/theme/FontText'
import { formSheet } from './formSheet'
import { LegacyCodeLoginForm, LegacyOneKeyBlock } from './legacy'

/** The older first page, with a way to the log-in by password. No route shows it at present. */
export default function LegacyLoginScreen() {
  const styles = formSheet.useDynamicStyle()
  const { top, bottom } = useSafeAreaInsets()
  useFocusEffect(useCallback(() => askConsentAgain(), []))
  return (
    <View style={[styles.page, { flex: 1, paddingTop: top, paddingBottom: bottom }]}>
      <LegacyCodeLoginForm
        oneKey={
          <View style={styles.ways}>
            <FontText
              accessibilityRole="link"
              {...testID('PASSWORD_LOGIN')}
              style={[styles.link, styles.grey]}
              onPress={() => navigation.navigate('MailLogin')}
            >
              {translate('PASSWORD_LOGIN')}
            </FontText>
            <LegacyOneKeyBlock />
          </View>
        }
      />
    </View>
  )
}
