/*
 * Puts a text button at the right of the page's header and keeps it in step with the caller's
 * `onPress`. The handler is read from a ref at the tap, so a caller may pass a new function on
 * each render without the header being set again.
 */
import { useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { TextButton } from '@/components/TextButton'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** The button that ends a choice, at the right of the page's header; none without `onPress`. */
export function useHeaderAction(
  navigation: ScreenProps['navigation'],
  onPress: (() => unknown) | undefined,
  text = 'OK',
) {
  const styles = sheet.useDynamicStyle()
  const latest = useRef(onPress)
  latest.current = onPress
  // Only the presence of a handler is a dependency of the effect. When the handler goes away, the
  // effect runs again and an empty View replaces the button set before.
  const isShown = Boolean(onPress)
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        isShown ? (
          <TextButton
            {...testID(text)}
            style={styles.button}
            textStyle={styles.text}
            onPress={() => latest.current?.()}
          >
            {translate(text)}
          </TextButton>
        ) : (
          <View />
        ),
    })
  }, [navigation, isShown, text, styles])
}

const sheet = QStyleSheet.create({
  button: { minWidth: 44, minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' },
  text: { fontSize: 16, lineHeight: 22, fontWeight: '600', color: DynamicColors.aboutNavAccentColor },
})
