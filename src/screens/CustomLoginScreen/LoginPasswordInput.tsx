import { useState } from 'react'
import { PasswordEye } from '@/components/forms/PasswordEye'
import { LoginTextInput, type LoginTextInputProps } from './LoginTextInput'

/** A field for a password, with an eye that shows what was typed. */
export function LoginPasswordInput(props: LoginTextInputProps) {
  const [isHidden, setHidden] = useState(true)
  return (
    <LoginTextInput
      {...props}
      secureTextEntry={isHidden}
      after={<PasswordEye isHidden={isHidden} onPress={() => setHidden(!isHidden)} />}
    />
  )
}
