import type { ReactNode } from 'react'
import {
  type StyleProp,
  Text,
  type TextStyle,
  TouchableOpacity,
  type TouchableOpacityProps,
} from 'react-native'

interface TextButtonProps extends TouchableOpacityProps {
  children?: ReactNode
  /** Only applies to a text as child; other children are drawn as they are. */
  textStyle?: StyleProp<TextStyle>
}

export const TextButton = ({ children, textStyle, onPress, ...props }: TextButtonProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    {...props}
    onPress={(event) => {
      if (typeof onPress === 'function') onPress(event)
    }}
  >
    {typeof children === 'string' ? <Text style={textStyle}>{children}</Text> : children}
  </TouchableOpacity>
)
