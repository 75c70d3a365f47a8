/*
 * Frames the log-in form with a tinted background, a title and a button for the language.
 * `useOneKeyLogin` supplies one function for the carrier's log-in, which goes both to the form and
 * to the link below it. Each time the page gets the focus, it sets the status bar, ends any
 * loading display and asks for consent again where that is due.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { Image, TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { languageName } from '@/config/i18n/locales'
import { translate } from '@/config/i18n/translate'
import { rgba2hex } from '@/config/utils/colours'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { askConsentAgain } from '@/services/account/consent'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { window } from '@/theme/windowSize'
import { CodeLoginForm } from './CodeLoginForm'
import { OneKeyLink, useOneKeyLogin } from './oneKeyLogin'

/** First page of the app while nobody is logged in. */
export default observer(function LoginScreen({ navigation }: ScreenProps) {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  const { top, bottom } = useSafeAreaInsets()
  // The language's name serves as both the visible text and the label for screen readers.
  const spoken = languageName(language.key)
  // May be undefined where the carrier's page can't work; it is passed on as it is, and the
  // receivers deal with that.
  const logInByOneKey = useOneKeyLogin()

  // Runs at every return to this page, for example from the choice of language, and not just when
  // it mounts. `useCallback` is needed: with a new function at each render, the effect would run
  // again after each render while the page has the focus.
  useFocusEffect(
    useCallback(() => {
      // The bar's style belongs to the whole app, so another page may have left it different.
      DarkStatusBar.setBarStyle('dark-content')
      // A loading display begun on an earlier page would otherwise stay on top of this one.
      Toast.hideLoading()
      askConsentAgain()
    }, []),
  )

  // The insets are known only at run time, so they are added here and not in the sheet. They keep
  // the bar and the lower link clear of the notch and the home indicator.
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
      <Image
        source={require('@/assets/images/login/login_bg.png')}
        resizeMode="stretch"
        style={styles.background}
      />
      <View style={styles.bar}>
        <FontText fontFamily="SHB" {...testID('LOGIN')} style={styles.title}>
          {translate('LOGIN')}
        </FontText>
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('LANGUAGE')}
          accessibilityLabel={spoken}
          style={styles.language}
          onPress={() => navigation.push('SelectLanguage')}
        >
          <FontText style={styles.languageName}>{spoken}</FontText>
          <Image source={require('@/assets/images/arrow_down.png')} style={styles.arrow} />
        </TouchableOpacity>
      </View>
      <CodeLoginForm onOneKeyLogin={logInByOneKey} />
      <OneKeyLink onPress={logInByOneKey} style={{ alignSelf: 'flex-end' }} />
    </View>
  )
})

/** The colour at 24 % opacity. */
const faint = (colour: string) => `${rgba2hex(colour)}3d`

/**
 * Evaluated once, when the module loads, so the picture keeps the window height of that moment;
 * `minHeight` still covers the page if it becomes taller. The tint is made faint separately for
 * the light and the dark theme: the appended `3d` is 61 of 255, about 24 %.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: DynamicColors.cardBackgroundColor },
  background: {
    position: 'absolute',
    width: '100%',
    // A fixed height, so that an open keyboard doesn't squeeze the picture.
    height: window.height,
    minHeight: '100%',
    tintColor: new QDynamicValue(faint(DynamicColors.tintColor.light), faint(DynamicColors.tintColor.dark)),
  },
  bar: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 30,
    paddingRight: 14,
  },
  title: { fontSize: 26, lineHeight: 36, color: DynamicColors.titleTextColor },
  language: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 16 },
  languageName: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  arrow: { width: 12, height: 12, tintColor: DynamicColors.subTitleTextColor },
})
