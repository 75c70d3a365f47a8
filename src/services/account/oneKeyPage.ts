/*
 * Builds the description of the carrier's log-in page for the present window size and draws
 * nothing itself. The logo, number, slogan and button form a chain in which each top is derived
 * from the one above, while the agreement and the strip of other log-ins are measured from the
 * bottom edge. Colours are converted to the platform's number format and pictures to addresses
 * before they enter the result. The caller gets the page together with the frames of the app's own
 * views, which share the same measurements.
 */
import { Asset } from 'expo-asset'
import { Dimensions, Platform } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { rgba2hex } from '@/config/utils/colours'
import type { CarrierPage, EmbeddedView } from '@/platform/carrierLogin/types'
import { DynamicColors } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { ThemeManager } from '@/theme/ThemeManager'

const FALLBACK_COLOUR = 0xffb32e
const LINK = '#487ecc'

const picture = (file: number) => Asset.fromModule(file).uri

/** A colour as the carrier's SDK takes it: RGB on iPhones, a signed ARGB number on Android. */
function nativeColour(colour: string) {
  // Just three or six hex digits pass. A colour with alpha digits, or one that `rgba2hex` gives no
  // result for, ends in the fallback below.
  const digits = rgba2hex(colour)?.match(/^#([0-9a-f]{3}|[0-9a-f]{6})$/i)?.[1]
  if (!digits) return FALLBACK_COLOUR
  // Short forms are doubled digit by digit, so "fff" becomes "ffffff", or 16777215.
  const value = Number.parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits, 16)
  // Subtracting 2^24 sets the alpha byte to opaque in a signed 32-bit number: white, 16777215,
  // becomes -1, and #487ecc, 4751052, becomes -12026164.
  return Platform.OS === 'ios' ? value : value - 0x1000000
}

interface Terms {
  user: string
  privacy: string
}

/** The look of the carrier's log-in page and the app's own views on it. */
export function oneKeyPage({ user, privacy }: Terms): { page: CarrierPage; views: EmbeddedView[] } {
  // Read at each call, so the result fits the window of that moment and doesn't follow a later
  // rotation.
  const { width, height } = Dimensions.get('window')
  const isIos = Platform.OS === 'ios'
  const isTall = height >= 650
  const white = nativeColour('#fff')
  const link = nativeColour(LINK)

  const contentWidth = width * (isIos ? 0.85 : 0.8)
  const logoTop = height * (isIos ? 0.13 : 0.04)
  const numberTop = logoTop + 200
  const sloganTop = numberTop + 32 + 10
  const buttonTop = sloganTop + 17 + 20
  const buttonHeight = isIos ? 48 : 46
  // On Android this sum doesn't follow the button. With a height of 800 the button ends at 311 +
  // 46 = 357 and the bar begins at 60 + 46 + 200 + 32 + 80 = 418; on an iPhone of that height it
  // begins at 383 + 48 + 10 = 441.
  const barTop = isIos
    ? buttonTop + buttonHeight + 10
    : (isTall ? 60 : 30) + 46 + 200 + height * 0.04 + height * (isTall ? 0.1 : 0.12)
  const othersHeight = isIos ? height * 0.2 : 140

  // The order of `names` matters: the first is linked to the user terms, the second to the privacy
  // terms.
  const terms = (names: [string, string], and: string) => [
    { text: translate('DOCUMENT_TITLE', { title: names[0] }), link: user },
    { text: and },
    { text: translate('DOCUMENT_TITLE', { title: names[1] }), link: privacy },
  ]

  const page: CarrierPage = {
    background: picture(require('@/assets/images/carrierPage/background.png')),
    navigationBarColor: nativeColour(DynamicColors.tintColor.value),
    logo: {
      picture: picture(require('@/assets/images/carrierPage/phone.png')),
      width: 200,
      height: 200,
      top: logoTop,
    },
    number: { color: white, size: 28, width: 200, height: 32, top: numberTop },
    slogan: { color: white, size: isIos ? 12 : 10, width: 200, height: 17, top: sloganTop },
    button: {
      text: translate('一键登录'),
      color: white,
      size: 17,
      picture: picture(require('@/assets/images/carrierPage/button.png')),
      disabledPicture: picture(require('@/assets/images/carrierPage/button_disabled.png')),
      width: contentWidth,
      height: buttonHeight,
      top: buttonTop,
    },
    agreement: {
      parts: [
        { text: translate('已同意并阅读') },
        ...terms([translate('用户协议'), translate('隐私协议')], translate('和')),
      ],
      color: nativeColour('#666666'),
      linkColor: link,
      size: 12,
      boxSize: 20,
      checkedPicture: picture(require('@/assets/images/login/login_icon_checked.png')),
      uncheckedPicture: picture(require('@/assets/images/login/login_icon_unchecked.png')),
      // Three lines, as narrow phones need in German or Russian.
      width: width * 0.88,
      height: 54,
      left: width * 0.06,
      bottom: othersHeight + (isTall ? 10 : -8),
    },
  }
  if (!isIos) {
    page.dialog = {
      title: translate('CHECK_LICENSE_MODAL_TITLE'),
      parts: [
        { text: translate('CHECK_LICENSE_MODAL_CONTENT') },
        ...terms([translate('USER_DEAL'), translate('PRIVATE_DEAL')], translate('AND')),
      ],
      decline: translate('DISAGREE'),
      agree: translate('AGREED'),
      hint: translate('请先同意并阅读协议'),
      background: nativeColour(DynamicColors.cardBackgroundColor.value),
      color: nativeColour(tavemiTheme.NORMAl_COLOR),
      linkColor: link,
      dividerColor: nativeColour(ThemeManager.isDarkMode ? '#2e2e2e' : '#efefef'),
    }
  }

  // `thirdLogin` takes up `othersHeight` at the bottom, the same value that lifts the agreement,
  // so the two have to change together.
  const views: EmbeddedView[] = [
    { name: 'selLoginBar', width: contentWidth, height: 30, top: barTop },
    { name: 'thirdLogin', width, height: othersHeight, left: 0, bottom: 0 },
    { name: 'licenseAgreeOverlay', width, height, left: 0, top: 0 },
  ]
  return { page, views }
}
