/*
 * Shows a filled button that leads to the log-in page. It doesn't check whether somebody is logged
 * in, so whoever places it decides when it appears.
 */
import { observer } from 'mobx-react'
import { StyleSheet, TouchableOpacity } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { goToLoginPage } from '@/services/navigation'
import { FontText } from '@/theme/FontText'
import { tavemiTheme } from '@/theme/palettes'

/** Opens the log-in page, for people who look around the app without an account. */
export const LoginPromptButton = observer(function LoginPromptButton() {
  // `goToLoginPage` is handed over as it is, so it receives the press event as its argument.
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.button} onPress={goToLoginPage}>
      <FontText fontFamily="SHM" style={styles.text}>
        {translate('去登录')}
      </FontText>
    </TouchableOpacity>
  )
})

/**
 * The radius is half of the height, which makes both ends round.
 */
const styles = StyleSheet.create({
  button: {
    width: 130,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tavemiTheme.TINT_COLOR,
  },
  text: { fontSize: 16, lineHeight: 22, color: '#fff' },
})
