/*
 * Renders a controlled field for an e-mail address whose text is held by the caller. An edit goes
 * out through `onChangeText` with its whitespace already removed, so blanks from typing or pasting
 * don't reach the caller's state. The return key only reports `onNext` and leaves the next step to
 * the caller.
 */
import { ThemedTextInput } from '@/components/ThemedTextInput'
import { useTranslate } from '@/components/useTranslate'
import { highLevelThanNormalLogin } from '@/config/templateAccess'
import { testID } from '@/config/utils/phone'
import { fieldSheet, useFieldProps } from '../CustomLoginScreen/fieldStyles'

interface Props {
  value: string
  onChangeText: (email: string) => void
  onNext: () => void
}

/** The address that the e-mail pages begin with. */
export function EmailInput({ value, onChangeText, onNext }: Props) {
  const styles = fieldSheet.useDynamicStyle()
  return (
    <ThemedTextInput
      {...testID('ACCOUNT')}
      {...useFieldProps()}
      value={value}
      onChangeText={(text) => onChangeText(text.replace(/\s/g, ''))}
      placeholder={useTranslate()('PLEASE_INPUT_EMAIL')}
      // Where the carrier's page comes first, the keyboard would only be in its way.
      autoFocus={!highLevelThanNormalLogin()}
      keyboardType="email-address"
      autoComplete="email"
      autoCapitalize="none"
      autoCorrect={false}
      clearButtonMode="while-editing"
      returnKeyType="next"
      submitBehavior="submit"
      onSubmitEditing={onNext}
      style={[styles.underlined, styles.underlinedText, { marginTop: 24 }]}
    />
  )
}
