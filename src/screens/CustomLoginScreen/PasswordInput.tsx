import { useState } from 'react'
import { Image, TouchableOpacity, View } from 'react-native'
import { PlainTextInput } from '@/components/PlainTextInput'
import { ThemedTextInput } from '@/components/ThemedTextInput'
import { translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'
import { fieldSheet, useFieldProps } from './fieldStyles'
import type { LoginTextInputProps } from './LoginTextInput'

/** A field for a password, with an eye that shows what was typed. */
export function PasswordInput({
  underlined,
  secureTextEntry,
  getInstance,
  style,
  ...props
}: LoginTextInputProps) {
  const styles = fieldSheet.useDynamicStyle()
  const tintColor = DynamicColors.subTitleTextColor.useDynamicValue()
  const [hidden, setHidden] = useState(secureTextEntry)
  const Input = underlined ? ThemedTextInput : PlainTextInput
  return (
    <View style={underlined ? styles.underlined : [styles.box, styles.row]}>
      <Input
        {...useFieldProps()}
        autoCapitalize="none"
        autoCorrect={false}
        {...props}
        inputRef={getInstance}
        secureTextEntry={hidden}
        style={
          underlined ? [styles.underlinedText, { paddingRight: 56 }] : [styles.text, styles.inRow, style]
        }
      />
      <TouchableOpacity
        accessibilityRole="switch"
        accessibilityLabel={translate('PASSWORD')}
        aria-checked={!hidden}
        onPress={() => setHidden(!hidden)}
        style={[
          { width: 52, height: 50, alignItems: 'center', justifyContent: 'center' },
          underlined && styles.atEnd,
        ]}
      >
        <Image
          source={
            hidden
              ? require('@/assets/images/login/login_icon_psw_show.png')
              : require('@/assets/images/login/login_icon_psw_hiding.png')
          }
          style={{ width: 20, height: 20, tintColor }}
        />
      </TouchableOpacity>
    </View>
  )
}
