/*
 * Puts together the log-in screen for an e-mail address and a password. `usePasswordLogin` holds
 * the input and the request, and `PasswordLoginFields` edits that state. The start button passes
 * through `afterCheck`, which either logs in at once or has the user agree to the terms first.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { CountryPickerField } from './CountryPickerField'
import { PasswordLoginFields } from './PasswordLoginFields'
import { useAgreementCheck } from './useAgreementCheck'
import { usePasswordLogin } from './usePasswordLogin'

/** Logs in by an e-mail address and its password. */
export const PasswordLoginForm = observer(function PasswordLoginForm() {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  // Read while rendering inside `observer`, so choosing another country renders the form again and
  // hands the new one to the hook.
  const login = usePasswordLogin(language.country)
  // `CheckLicense` has to be rendered below: it contains the dialog as well as the tick box, and
  // without it a press before the agreement would show nothing.
  const { CheckLicense, afterCheck, link } = useAgreementCheck()

  // Only the start button needs the agreement; the links to `ForgetPwd` and `Register` work
  // without it.
  return (
    <KeyboardScrollView contentContainerStyle={{ paddingVertical: 24 }}>
      <CountryPickerField testID="COUNTRY_PICKER" showAreaCode={false} />
      <PasswordLoginFields login={login} />
      <FontText
        accessibilityRole="link"
        {...testID('FORGET_PASSWORD')}
        style={styles.forgotten}
        onPress={link('ForgetPwd')}
      >
        {translate('FORGET_PASSWORD')}
      </FontText>
      <FormSubmitButton
        testId="START"
        title={translate('START')}
        disabled={!login.ready}
        isLoading={login.isLoading}
        onPress={afterCheck(login.logIn)}
        style={styles.start}
      />
      {CheckLicense}
      <View style={styles.newHere}>
        <FontText style={styles.text}>{`${translate('NOT_ACCOUNT')}？`}</FontText>
        <FontText
          accessibilityRole="link"
          {...testID('REGISTER_IMMEDIATELY')}
          style={styles.register}
          onPress={link('Register')}
        >{`${translate('REGISTER_IMMEDIATELY')}>`}</FontText>
      </View>
    </KeyboardScrollView>
  )
})

/**
 * Both links get a touch height of 12 + 20 + 12 = 44. The right margin of 18 plus the padding of
 * 12 lines the text up with the button's edge at 30.
 */
const sheet = QStyleSheet.create({
  forgotten: {
    alignSelf: 'flex-end',
    marginRight: 18,
    padding: 12,
    fontSize: 14,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  start: { marginHorizontal: 30, marginTop: 4 },
  newHere: { marginTop: 12, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  text: { paddingVertical: 12, fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  register: { padding: 12, fontSize: 14, lineHeight: 20, color: DynamicColors.tintColor },
})
