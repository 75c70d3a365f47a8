import { type ComponentType, isValidElement, type ReactNode } from 'react'
import {
  TouchableHighlight as Darkening,
  TouchableOpacity as Fading,
  TouchableWithoutFeedback as Still,
  type TouchableOpacityProps,
  View,
} from 'react-native'

export const TouchableType = {
  TouchableHighlight: 'TouchableHighlight',
  TouchableOpacity: 'TouchableOpacity',
  TouchableWithoutFeedback: 'TouchableWithoutFeedback',
} as const

type Kind = keyof typeof TouchableType

const kinds: Record<Kind, ComponentType<any>> = {
  TouchableHighlight: Darkening,
  TouchableOpacity: Fading,
  TouchableWithoutFeedback: Still,
}

interface TouchableProps extends TouchableOpacityProps {
  type?: Kind
  children?: ReactNode
}

/** A pressable area that answers the finger in its own way. */
export function Touchable({ type = 'TouchableOpacity', children, ...props }: TouchableProps) {
  const Area = kinds[type]
  // The other two want exactly one element.
  const isAsItIs = type === 'TouchableOpacity' || isValidElement(children)
  return <Area {...props}>{isAsItIs ? children : <View>{children}</View>}</Area>
}

const ofKind = (type: Kind) => (props: Omit<TouchableProps, 'type'>) => <Touchable {...props} type={type} />

export const TouchableHighlight = ofKind('TouchableHighlight')
export const TouchableOpacity = ofKind('TouchableOpacity')
export const TouchableWithoutFeedback = ofKind('TouchableWithoutFeedback')
