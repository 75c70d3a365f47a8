import { observer } from 'mobx-react'
import type { ComponentProps } from 'react'
import type { StyleProp, TextStyle } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { CountryPickerField } from '../CustomLoginScreen/CountryPickerField'
import { LoginPasswordInput } from '../CustomLoginScreen/LoginPasswordInput'
import { OneKeyLink, useOneKeyLogin } from '../CustomLoginScreen/oneKeyLogin'
import { useAgreementCheck } from '../CustomLoginScreen/useAgreementCheck'
import { VerificationCodeInput } from '../CustomLoginScreen/VerificationCodeInput'

// Parts of the older log-in pages: the components of the newer ones in another style.

/** The large title; `text` is its text key. */
export const LegacyPageTitle = ({ text, style }: { text: TextKey; style?: StyleProp<TextStyle> }) => (
  <FontText fontFamily="SHB" {...testID(text)} style={[sheet.useDynamicStyle().title, style]}>
    {translate(text)}
  </FontText>
)

export const LegacyCodeInput = (props: ComponentProps<typeof VerificationCodeInput>) => (
  <VerificationCodeInput {...props} underlined />
)

export const UnderlinedPasswordInput = (props: ComponentProps<typeof LoginPasswordInput>) => (
  <LoginPasswordInput {...props} underlined />
)

export const LegacyCountryPicker = (props: ComponentProps<typeof CountryPickerField>) => (
  <CountryPickerField {...props} filled />
)

/** Opens the carrier's log-in page by itself, without waiting for the app's start-up. */
export const LegacyOneKeyBlock = observer(() => (
  <OneKeyLink onPress={useOneKeyLogin({ opensItself: true })} />
))

/** Without agreement this form shows a message instead of the question. */
export const useLegacyAgreementLine = () => useAgreementCheck({ asks: false })

const sheet = QStyleSheet.create({
  title: {
    marginTop: 60,
    marginLeft: 30,
    marginRight: 50,
    fontSize: 36,
    lineHeight: 46,
    color: DynamicColors.titleTextColor,
  },
})
