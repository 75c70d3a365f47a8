/*
 * Shows text inputs that are empty, filled, hidden as passwords, or several lines high. `name` is
 * shared by three of them, the right-aligned input, the password input and the search bar: typing
 * in one changes the others, and cancelling the search empties all three. The weight has a state
 * of its own.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { AmountCard } from '@/components/forms/AmountCard'
import { PasswordInput } from '@/components/forms/PasswordInput'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { SearchBar } from '@/components/forms/SearchBar'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { TipsInput } from '@/components/forms/TipsInput'
import { ModalHeader } from '@/components/layers/ModalHeader'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'

export const title = 'Text inputs'

export function Sample() {
  // The value ends in a space, which shows how the right-aligned input treats one.
  const [name, setName] = useState('Baby monitor ')
  // Kept as text, since a number couldn't hold an empty field or a half-typed amount such as `3.`.
  const [weight, setWeight] = useState('')
  // `Anna` is a `defaultValue`: it fills the field at the start, and what is typed there doesn't
  // reach the state above.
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
      <PasswordInput accessibilityLabel={translate('PASSWORD')} value={name} onChangeText={setName} />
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
      <AmountCard
        id="WEIGHT"
        label={translate('体重 (kg)')}
        unit="kg"
        digits={3}
        decimals={3}
        tip={translate('温馨提示：建议您填写宝宝当前体重，以便生成更精准的发育曲线哦~')}
        value={weight}
        onChange={setWeight}
      />
      <TipsInput isTextarea height={100} placeholder={translate('NICK_NAME')} />
    </View>
  )
}
