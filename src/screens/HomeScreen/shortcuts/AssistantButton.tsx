/*
 * Draws a small pill with a picture and a word, which leads to the AI assistant or, when nobody is
 * logged in, to the login page. It renders only while the store's `aiAssistantEnabled` is set and,
 * being an observer, comes and goes with that flag.
 */
import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { goToLoginPage, navigation } from '@/services/navigation'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

/** Opens the feeding assistant; stands in the title line of the feeding shortcuts. */
export const AssistantButton = observer(function AssistantButton() {
  const { appState } = useStore()
  const styles = sheet.useDynamicStyle()
  // The login state is read at the tap and not at the render, so a button that was drawn before a
  // login still leads to the right page.
  const open = () => (isLoggedIn() ? navigation.navigate('AIAssistant') : goToLoginPage())
  return (
    appState.aiAssistantEnabled && (
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('ASSISTANT')}
        accessibilityLabel={translate('喂养助手')}
        activeOpacity={0.7}
        style={styles.place}
        onPress={open}
      >
        <View style={styles.pill}>
          <Picture source={require('@/assets/images/home/assistant.png')} style={styles.star} />
          <FontText numberOfLines={1} style={styles.word}>
            {translate('喂养助手')}
          </FontText>
        </View>
      </TouchableOpacity>
    )
  )
})

/**
 * Declared below the component that uses it, which works because `sheet` is first read at a
 * render, after the module has run.
 */
const sheet = QStyleSheet.create({
  // Higher than the pill, to be easier to tap, and centred on the title beside it.
  place: { height: 44, marginTop: spacing.aboveHeading - 10, justifyContent: 'center' },
  pill: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingLeft: 8,
    paddingRight: 12,
    borderRadius: 15,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  star: { width: 18, height: 18 },
  word: { fontSize: 13, lineHeight: 18, color: DynamicColors.titleTextColor },
})
