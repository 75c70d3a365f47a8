/*
 * Edits one text field of the profile, chosen by the caller, in a form with a single input. The
 * text lives in local state until it is saved through changeUserInfo; success leaves the page, and
 * a refusal keeps it open with the text intact.
 */
import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Card, Field } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { showRefusal } from '@/services/toast'
import { useStore } from '@/stores/context'

interface Props {
  field: 'nickname' | 'address'
  /** Text keys of the field's label and the button. */
  name: TextKey
  submitText: TextKey
  maxLength?: number
}

/** Edits a text of the profile. What is typed stays when the profile is loaded again meanwhile. */
export function TextPage({ field, name, submitText, maxLength }: Props) {
  const { userState, language } = useStore()
  const leave = useLeave()
  // The initializer runs only at the first render, and a missing value becomes an empty string so
  // that the input stays controlled.
  const [text, setText] = useState(() => userState.userInfo[field] ?? '')
  const [save, isSaving] = useTask(async () => {
    // The field's name becomes the key: editing the nickname to "Ann" sends { nickname: 'Ann' }
    // plus the language.
    const answer = await userState.changeUserInfo({ [field]: text, lang: language.key })
    if (!answer.success) return showRefusal(answer, 'UPDATE_FAILURE_PLEASE_TRY_AGAIN')
    leave()
    return true
  })
  return (
    <FormPage submitText={submitText} disabled={!text} isSaving={isSaving} onSave={save}>
      <Card>
        <Field
          {...testID(`${name}_INPUT`)}
          label={translate(name)}
          placeholder={translate(name)}
          maxLength={maxLength}
          clearButtonMode="while-editing"
          value={text}
          onChangeText={setText}
        />
      </Card>
    </FormPage>
  )
}
