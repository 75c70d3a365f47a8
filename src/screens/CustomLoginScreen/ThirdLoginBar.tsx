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
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { AppleButton } from './AppleButton'
import { useThirdLogin } from './useThirdLogin'

interface ThirdLoginBarProps {
  /** The gate of the form or page around it; without one a press acts at once. */
  afterCheck?: (action: () => void) => () => void
  containerStyle?: StyleProp<ViewStyle>
  lineStyle?: StyleProp<ViewStyle>
  titleColor?: string
}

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
const IN_CHINA = ['qq', 'wechat', 'apple']
const ELSEWHERE = ['facebook', 'twitter', 'google', 'apple']

/** Ways in with an account of another service, as far as they suit the region. */
export const ThirdLoginBar = observer(function ThirdLoginBar(props: ThirdLoginBarProps) {
  const { afterCheck = (action) => action, containerStyle, lineStyle, titleColor } = props
  const styles = sheet.useDynamicStyle()
  const logIn = useThirdLogin()
  const ids = useStores().language.country === 'CN' ? IN_CHINA : ELSEWHERE
  const entries = getTemplateConfig().quickLogin.filter(({ id }) => ids.includes(id))

  // Somebody may come back from the other app without having answered there.
  useEffect(() => appLife.onStateChange(() => Toast.hideLoading()), [])

  const others = entries.filter(({ id }) => id !== 'apple')
  const apple = entries.find(({ id }) => id === 'apple')
  const withApple = apple && appleSignIn.available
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

const sheet = QStyleSheet.create({
  container: { paddingHorizontal: 30 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 16 },
  line: { flex: 1, height: 1, backgroundColor: new QDynamicValue('#ddd', '#444') },
  title: { fontSize: 12, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  buttons: { flexDirection: 'row', justifyContent: 'center' },
  button: { width: 50, height: 50, marginHorizontal: 20 },
  // The discs are as pale as the page behind them.
  picture: { width: 50, height: 50, borderRadius: 25, borderWidth: 1, borderColor: '#E6DAD1' },
})
