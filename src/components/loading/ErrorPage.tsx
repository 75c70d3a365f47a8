import { Text, TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { navigation } from '@/services/navigation'
import { restartApp } from '@/services/restartApp'
import { useStore } from '@/stores/context'
import { DynamicColors, DynamicImage, QStyleSheet } from '@/theme/kit'

/** Shown in place of a screen that failed to render, with a button to go back or to restart the app. */
export function ErrorPage({ canGoBack }: { error?: unknown; canGoBack: boolean }) {
  const styles = sheet.useDynamicStyle()
  const { appState } = useStore()
  const key = canGoBack ? 'GO_BACK' : 'RESTART_RETRY'
  const restart = async () => {
    if (await appState.ask({ title: translate('RESTART_RETRY_TIP') })) void restartApp()
  }
  return (
    <View style={styles.page}>
      <DynamicImage
        source={require('@/assets/images/pageError_light.png')}
        darkSource={require('@/assets/images/pageError_dark.png')}
        style={styles.picture}
      />
      <Text style={styles.text}>{translate('HAVE_AN_ACCIDENT')}</Text>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID(key)}
        style={styles.button}
        onPress={() => (canGoBack ? navigation.goBack() : void restart())}
      >
        <Text style={styles.label}>{translate(key)}</Text>
      </TouchableOpacity>
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  picture: { width: 168, height: 141, marginBottom: 50 },
  text: { fontSize: 15, textAlign: 'center', color: DynamicColors.normalTextGaryColor },
  button: {
    marginTop: 40,
    minWidth: 150,
    minHeight: 44,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
    borderColor: DynamicColors.normalTextColor,
  },
  label: { fontSize: 15, textAlign: 'center', color: DynamicColors.normalTextColor },
})
