import type { ReactNode } from 'react'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { FormSubmitButton } from './FormSubmitButton'

interface Props {
  /** Of the button. */
  testId?: string
  /** Key of what the button says. */
  submitText?: string
  /** Something is still missing. */
  disabled?: boolean
  isSaving: boolean
  onSave: () => void
  children: ReactNode
}

/** A form whose button to save it stays in reach of a thumb. */
export const FormPage = ({
  testId = 'SAVE',
  submitText = 'SAVE',
  disabled,
  isSaving,
  onSave,
  children,
}: Props) => (
  <CardPage
    isForm
    footer={
      <FormSubmitButton
        testId={testId}
        title={translate(submitText)}
        disabled={disabled}
        isLoading={isSaving}
        onPress={onSave}
      />
    }
  >
    {children}
  </CardPage>
)
