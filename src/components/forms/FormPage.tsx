import { type ReactNode, useEffect } from 'react'
import { Keyboard, type StyleProp, type TextStyle, type ViewStyle } from 'react-native'
import { CardPage } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FormSubmitButton } from './FormSubmitButton'

export interface FormPageProps {
  /** Test id of the save button. */
  testId?: string
  /** Text key of the save button. */
  submitText?: TextKey
  buttonStyle?: StyleProp<ViewStyle>
  buttonTextStyle?: StyleProp<TextStyle>
  /** Something in the form is still missing. */
  disabled?: boolean
  isSaving: boolean
  onSave: () => void
  children: ReactNode
}

/** A form with its save button fixed at the bottom. It takes no input while it is saved: that would be lost. */
export function FormPage(props: FormPageProps) {
  const { testId = 'SAVE', submitText = 'SAVE', disabled, isSaving, onSave, children } = props
  useEffect(() => {
    if (isSaving) Keyboard.dismiss()
  }, [isSaving])
  return (
    <CardPage
      isForm
      isResting={isSaving}
      footer={
        <FormSubmitButton
          testId={testId}
          title={translate(submitText)}
          style={props.buttonStyle}
          textStyle={props.buttonTextStyle}
          disabled={disabled}
          isLoading={isSaving}
          onPress={onSave}
        />
      }
    >
      {children}
    </CardPage>
  )
}
