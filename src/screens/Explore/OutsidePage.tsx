/*
 * Shows a web page in the app and makes the back controls walk through the web page's own history
 * first. The web page reports whether it can go back; that state decides what the header button
 * does and whether the back key is taken over. After a failed load, a tap on the message mounts
 * the web page anew.
 */
import { useLayoutEffect, useRef, useState } from 'react'
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { useBackKey } from '@/components/hooks/useBackKey'
import { translate } from '@/config/i18n/translate'
import { WebPage } from '@/platform/webPage'
import type { WebPageHandle } from '@/platform/webPage/types'
import type { ScreenProps } from '@/screens/screenProps'
import { DarkModeProvider } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { TINT_COLOR } from '@/theme/palettes'

interface Props {
  /**
   * Nothing but the white background is rendered while this is empty.
   */
  address: string
  navigation: ScreenProps['navigation']
  /** Called by the back button when the web page itself can't go back any further. */
  onLeave: () => void
  /** The header stays light in dark mode. */
  isLight?: boolean
}

/** A web page of another company, such as a shop. It can't call functions of the app. */
export function OutsidePage({ address, navigation, onLeave, isLight }: Props) {
  const page = useRef<WebPageHandle>(null)
  const [canGoBack, setCanGoBack] = useState(false)
  // Used as the key of the web page, so each new number replaces it with a fresh one.
  const [attempt, setAttempt] = useState(0)
  // Runs before painting, so the header doesn't first appear with another button. The handler
  // remembers the value of canGoBack it was created with, so the button has to be set again at
  // each change.
  useLayoutEffect(() => {
    const goBack = () => (canGoBack ? page.current?.goBack() : onLeave())
    navigation.setOptions({
      headerLeft: () => (
        <DarkModeProvider mode={isLight ? 'light' : undefined}>
          <HeaderBackButton onPress={goBack} />
        </DarkModeProvider>
      ),
    })
  }, [canGoBack])
  // Given no way to leave the page: that case is up to the key's usual handling.
  useBackKey(canGoBack, () => page.current?.goBack())
  const reload = () => {
    // The fresh web page has no history yet. With the old value, the back button would ask it to
    // go back instead of leaving.
    setCanGoBack(false)
    setAttempt((count) => count + 1)
  }
  return (
    <View style={styles.page}>
      {!!address && (
        <WebPage
          key={attempt}
          ref={page}
          address={address}
          canPay
          onBackState={setCanGoBack}
          renderLoading={() => <ActivityIndicator style={styles.cover} color={TINT_COLOR} />}
          renderFailure={() => (
            <Pressable accessibilityRole="button" style={styles.cover} onPress={reload}>
              <FontText style={styles.text}>{translate('LOAD_FAILED_PLS_RETRY')}</FontText>
            </Pressable>
          )}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  cover: {
    ...StyleSheet.absoluteFill,
    padding: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: '#6B6D70' },
})
