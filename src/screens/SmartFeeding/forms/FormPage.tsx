import type { ReactNode } from 'react'
import { CardPage } from '@/components/Card'
import { FormSubmitButton } from '@/components/FormSubmitButton'
import { translate } from '@/config/i18n/translate'

interface Props {
  submitText?: string
  isSaving: boolean
  onSave: () => void
  children: ReactNode
}

/** A record's form; the button to save it stays in reach of a thumb. */
export const FormPage = ({ submitText = '保存记录', isSaving, onSave, children }: Props) => (
  <CardPage
    isForm
    footer={
      <FormSubmitButton testId="SAVE" title={translate(submitText)} isLoading={isSaving} onPress={onSave} />
    }
  >
    {children}
  </CardPage>
)
