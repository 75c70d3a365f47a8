import { useState } from 'react'
import { View } from 'react-native'
import { ModalHeader } from '@/components/ModalHeader'
import { PasswordInput } from '@/components/PasswordInput'
import { PlainTextInput } from '@/components/PlainTextInput'
import { QButton } from '@/components/QButton'
import { SearchBar } from '@/components/SearchBar'
import { ThemedTextInput } from '@/components/ThemedTextInput'
import { TipsInput } from '@/components/TipsInput'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'

export const title = 'Text inputs'

export function Sample() {
  const [name, setName] = useState('Baby monitor ')
  return (
    <View style={{ gap: 16 }}>
      <ModalHeader title={translate('NICK_NAME')} />
      <PlainTextInput placeholder={translate('NICK_NAME')} />
      <PlainTextInput
        accessibilityLabel={translate('NICK_NAME')}
        value={name}
        onChangeText={setName}
        style={{ textAlign: 'right' }}
      />
      <ThemedTextInput placeholder={translate('PASSWORD')} secureTextEntry />
      <ThemedTextInput accessibilityLabel={translate('NICK_NAME')} defaultValue="Anna" />
      <PasswordInput
        isPassword
        accessibilityLabel={translate('PASSWORD')}
        value={name}
        onChangeText={setName}
      />
      <TipsInput
        addonBefore={<FontText>+86</FontText>}
        addonAfter={<QButton text="OK" style={{ marginHorizontal: 0 }} />}
        placeholder={translate('PHONE_NUMBER')}
      />
      <SearchBar
        hint={translate('SEARCH_DEVICE_BRAND')}
        value={name}
        onChangeText={setName}
        onCancel={() => setName('')}
      />
      <TipsInput isTextarea height={100} placeholder={translate('NICK_NAME')} />
    </View>
  )
}
