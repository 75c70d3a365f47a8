import type { ReactNode } from 'react'
import { Pressable, type PressableProps, type StyleProp, type TextStyle, type ViewStyle } from 'react-native'
import { FontText } from '@/theme/FontText'

interface Props extends Omit<PressableProps, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>
  /** For a text as child; any other child is drawn as it is. */
  textStyle?: StyleProp<TextStyle>
  children: ReactNode
}

/** A button that is darker while it is pressed. */
export const HighlightButton = ({ style, textStyle, children, ...props }: Props) => (
  <Pressable
    accessibilityRole="button"
    {...props}
    style={({ pressed }) => [style, pressed && { backgroundColor: 'rgba(0, 0, 0, 0.3)' }]}
  >
    {typeof children === 'string' ? <FontText style={textStyle}>{children}</FontText> : children}
  </Pressable>
)
