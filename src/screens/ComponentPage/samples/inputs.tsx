import { useState } from 'react'
import { View } from 'react-native'
import { ModalHeader } from '@/components/ModalHeader'
import { PlainTextInput } from '@/components/PlainTextInput'
import { ThemedTextInput } from '@/components/ThemedTextInput'
import { translate } from '@/config/i18n/translate'

export const title = 'Text inputs'

export function Sample() {
  const [name, setName] = useState('Baby monitor ')
  return (
    <View style={{ gap: 16 }}>
      <ModalHeader title={translate('NICK_NAME')} />
      <PlainTextInput placeholder={translate('NICK_NAME')} />
      <PlainTextInput value={name} onChangeText={setName} style={{ textAlign: 'right' }} />
      <ThemedTextInput placeholder={translate('PASSWORD')} secureTextEntry />
      <ThemedTextInput defaultValue="Anna" />
    </View>
  )
}
