/*
 * Shows a titled row of buttons for logging in through other services. The template's `quickLogin`
 * list is narrowed down by the country in the language store, and what is left is split: Apple has
 * its own button and depends on `appleSignIn.available`, while the others are drawn from a table
 * of pictures. A press goes through `afterCheck`, if there is one, and then to the function from
 * `useThirdLogin`.
 */
import { observer } from 'mobx-react'
import { useEffect } from 'react'
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native'
import { type TextKey, translate, translateIfKey } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'
import { testID } from '@/config/utils/testID'
import { appLife } from '@/platform/appLife'
import { appleSignIn } from '@/platform/appleSignIn'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { AppleButton } from './AppleButton'
import { useThirdLogin } from './useThirdLogin'

interface ThirdLoginBarProps {
  /** Wraps press handlers that need the agreement to the terms; without it a press acts at once. */
  afterCheck?: (action: () => void) => () => void
  /**
   * The styles and the colour are laid over the sheet's own, so a host gives only what differs.
   */
  containerStyle?: StyleProp<ViewStyle>
  lineStyle?: StyleProp<ViewStyle>
  titleColor?: string
}

/**
 * Keyed by the `id` of a template entry. Every id in the two lists below, except `apple`, needs a
 * row here, since the bar reads `PICTURES[entry.id].name` unchecked and would throw.
 */
const PICTURES: Record<
  string,
  { name: TextKey | 'Facebook' | 'Twitter' | 'Google'; picture: ImageSourcePropType }
> = {
  wechat: { name: 'WECHAT', picture: require('@/assets/images/login/login_icon_wechat.png') },
  qq: { name: 'QQ', picture: require('@/assets/images/login/login_icon_qq.png') },
  facebook: { name: 'Facebook', picture: require('@/assets/images/login/login_icon_facebook.png') },
  twitter: { name: 'Twitter', picture: require('@/assets/images/login/login_icon_twitter.png') },
  google: { name: 'Google', picture: require('@/assets/images/login/login_icon_google.png') },
}
/**
 * These lists only decide which services may appear; their order on the screen is that of
 * `quickLogin`.
 */
const IN_CHINA = ['qq', 'wechat', 'apple']
const ELSEWHERE = ['facebook', 'twitter', 'google', 'apple']

/** Buttons to log in with an account of another service, as far as it suits the region. */
export const ThirdLoginBar = observer(function ThirdLoginBar(props: ThirdLoginBarProps) {
  const { afterCheck = (action) => action, containerStyle, lineStyle, titleColor } = props
  const styles = sheet.useDynamicStyle()
  const logIn = useThirdLogin()
  const ids = useStore().language.country === 'CN' ? IN_CHINA : ELSEWHERE
  // For example, a template with wechat, qq, facebook, google and apple leaves facebook, google
  // and apple in 'DE'. Ids that are in neither list are never shown.
  const entries = getTemplateConfig().quickLogin.filter(({ id }) => ids.includes(id))

  // Somebody may return from the other service's app without having logged in there.
  useEffect(() => appLife.onStateChange(() => Toast.hideLoading()), [])

  const others = entries.filter(({ id }) => id !== 'apple')
  const apple = entries.find(({ id }) => id === 'apple')
  const withApple = apple && appleSignIn.available
  // Comes after the hooks, because React needs the same hooks in every render. Without it the
  // title would stand above an empty row.
  if (!others.length && !withApple) return null
  return (
    <View style={[styles.container, containerStyle]}>
      <View style={styles.titleRow}>
        <View style={[styles.line, lineStyle]} />
        <FontText style={[styles.title, titleColor ? { color: titleColor } : undefined]}>
          {translate('OTHER_LOGIN_METHODS')}
        </FontText>
        <View style={[styles.line, lineStyle]} />
      </View>
      <View style={styles.buttons}>
        {others.map((entry) => (
          <TouchableOpacity
            key={entry.id}
            accessibilityRole="button"
            accessibilityLabel={translateIfKey(PICTURES[entry.id].name)}
            {...testID(entry.id)}
            style={styles.button}
            onPress={afterCheck(() => logIn(entry))}
          >
            <Image source={PICTURES[entry.id].picture} style={styles.picture} />
          </TouchableOpacity>
        ))}
        {withApple && <AppleButton style={styles.button} onPress={afterCheck(() => logIn(apple))} />}
      </View>
    </View>
  )
})

/**
 * A radius of 25 on a picture of 50 makes a circle. With margins of 20 on both sides a button
 * takes up 90, so three of them need 270.
 */
const sheet = QStyleSheet.create({
  container: { paddingHorizontal: 30 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 16 },
  line: { flex: 1, height: 1, backgroundColor: new QDynamicValue('#ddd', '#444') },
  title: { fontSize: 12, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  buttons: { flexDirection: 'row', justifyContent: 'center' },
  button: { width: 50, height: 50, marginHorizontal: 20 },
  // A border, since the icons are as pale as the page behind them.
  picture: { width: 50, height: 50, borderRadius: 25, borderWidth: 1, borderColor: '#E6DAD1' },
})
