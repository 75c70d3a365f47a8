/*
 * Shows a form for a new password, typed twice, and for the old one if the account has a password.
 * `save` compares and checks the entries, sends the change and logs out once it has succeeded.
 * `PasswordField` gives the fields their common look and passes the focus on through `onNext`.
 */
import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { PlainTextInput, type PlainTextInputProps } from '@/components/forms/PlainTextInput'
import { useAutoFocus } from '@/components/hooks/useAutoFocus'
import { useTask } from '@/components/hooks/useTask'
import { Card } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { checkPassword } from '@/services/account/validators'
import { useStore } from '@/stores/context'
import { logout } from '@/stores/session'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { withProfile } from './withProfile'

interface PasswordProps extends Omit<PlainTextInputProps, 'theme'> {
  label: TextKey
  /** Text key of the placeholder. */
  hint: TextKey
  /**
   * Given when another field follows: the return key then reads "next" and calls this. Without it
   * the key reads "done" and closes the keyboard.
   */
  onNext?: () => void
}

/** The label stands above the field, since the placeholder is long in many languages. */
function PasswordField({ label, hint, onNext, ...field }: PasswordProps) {
  const styles = sheet.useDynamicStyle()
  // Props before `{...field}` are defaults, which is how the old password gets its own
  // `autoComplete`. Those after it can't be overridden, so the text stays hidden in every field.
  return (
    <Card title={translate(label)}>
      <PlainTextInput
        autoComplete="new-password"
        {...field}
        {...testID(hint)}
        accessibilityLabel={translate(hint)}
        placeholder={translate(hint)}
        placeholderTextColor={styles.hint.color}
        secureTextEntry
        autoCapitalize="none"
        autoCorrect={false}
        clearButtonMode="while-editing"
        returnKeyType={onNext ? 'next' : 'done'}
        submitBehavior={onNext ? 'submit' : 'blurAndSubmit'}
        onSubmitEditing={onNext}
        style={styles.input}
      />
    </Card>
  )
}

/** Sets a new password, then logs out: the user logs in again with it. */
function ChangePassword() {
  const { userState } = useStore()
  // Read once, so the old password's field doesn't appear or vanish if the profile changes while
  // the form is open.
  const [hasPass] = useState(() => !!userState.userInfo.hasPass)
  const [oldPassword, setOld] = useState('')
  const [newPassword, setNew] = useState('')
  const [repeat, setRepeat] = useState('')
  // Each belongs to the field that receives the focus: `second.next` is called by the old
  // password's field, and `second.codeInput` is the ref of the new one's.
  const second = useAutoFocus()
  const third = useAutoFocus()
  const [save, isSaving] = useTask(async () => {
    // Ends the task without a request, so the entries stay in the form.
    if (!checkPassword(newPassword, repeat)) return
    // Spreading `false` adds nothing, so an account without a password sends `newPassword` alone.
    const { success } = await userState.updatePassword({ ...(hasPass && { oldPassword }), newPassword })
    // Only after a success; a refused change leaves the user logged in and on the form.
    if (success) await logout()
    return success
  })
  return (
    <FormPage
      submitText="CONFIRM"
      disabled={(hasPass && !oldPassword) || !newPassword || !repeat}
      isSaving={isSaving}
      onSave={save}
    >
      {hasPass && (
        <PasswordField
          label="OLD_PASS"
          hint="PLEASE_INPUT_OLD_PASS"
          autoComplete="current-password"
          value={oldPassword}
          onChangeText={setOld}
          onNext={second.next}
        />
      )}
      <PasswordField
        label="NEW_PASS"
        hint="PLEASE_INPUT_NEW_PASS"
        inputRef={second.codeInput}
        value={newPassword}
        onChangeText={setNew}
        onNext={third.next}
      />
      <PasswordField
        label="NEW_PASS"
        hint="CONFIRM_NEW_PASS"
        inputRef={third.codeInput}
        value={repeat}
        onChangeText={setRepeat}
      />
    </FormPage>
  )
}

export default withProfile(ChangePassword)

/**
 * `hint` isn't applied as a style: `PasswordField` takes only its colour, for the placeholder.
 */
const sheet = QStyleSheet.create({
  input: { minHeight: 56, paddingHorizontal: 18, fontSize: 16 },
  hint: { color: DynamicColors.subTitleTextColor },
})
