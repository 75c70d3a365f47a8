/*
 * Lays out the buttons with short and long texts, with an icon, disabled and loading. One boolean
 * links two of them: the icon button and the radio of the first form button both flip `agreed`,
 * and the radio shows it.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { ButtonLabel } from '@/components/buttons/ButtonLabel'
import { DeleteButton } from '@/components/buttons/DeleteButton'
import { IconButton } from '@/components/buttons/IconButton'
import { QButton } from '@/components/buttons/QButton'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { translate } from '@/config/i18n/translate'

/**
 * The gallery uses the title as heading, `testID` and React key, so no two samples may share one.
 */
export const title = 'Buttons'

export function Sample() {
  const [agreed, setAgreed] = useState(false)
  // Buttons without a handler are here for their looks. The long German label stays the same in
  // each language.
  return (
    <View style={{ gap: 12 }}>
      <QButton text={translate('CONFIRM')} />
      <QButton text={translate('CANCEL')} primary />
      <QButton text={translate('CONFIRM')} disabled />
      <QButton text={<ButtonLabel icon="Disanfangpingtai" text={translate('SHARE')} />} />
      <QButton text="Verbindung zum Gerät erneut herstellen" />
      <DeleteButton text={translate('DELETE')} />
      <IconButton
        id="SHARE"
        name={translate('SHARE')}
        icon="Disanfangpingtai"
        onPress={() => setAgreed(!agreed)}
      />
      <FormSubmitButton
        title={translate('LOGIN')}
        tips={translate('FORGET_PASSWORD')}
        radioText={translate('AGREED')}
        isRadio
        isSelect={agreed}
        onSelectPress={() => setAgreed(!agreed)}
      />
      <FormSubmitButton title={translate('LOGIN')} isLoading />
      <FormSubmitButton title={translate('LOGIN')} disabled />
    </View>
  )
}
