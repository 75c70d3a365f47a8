/*
 * Offers three of React Native's touchables through one component, which looks up `type` in
 * `kinds` and fades by default. The imports are renamed because the exports at the end, each with
 * its type fixed by `ofKind`, bear the original names.
 */
import type { ComponentType, ReactNode } from 'react'
import {
  TouchableHighlight as Darkening,
  TouchableOpacity as Fading,
  TouchableWithoutFeedback as Still,
  type TouchableOpacityProps,
} from 'react-native'

export const TouchableType = {
  TouchableHighlight: 'TouchableHighlight',
  TouchableOpacity: 'TouchableOpacity',
  TouchableWithoutFeedback: 'TouchableWithoutFeedback',
} as const

type Kind = keyof typeof TouchableType

/**
 * A name added to `TouchableType` without a component here doesn't compile.
 */
const kinds: Record<Kind, ComponentType<any>> = {
  TouchableHighlight: Darkening,
  TouchableOpacity: Fading,
  TouchableWithoutFeedback: Still,
}

export interface TouchableProps extends TouchableOpacityProps {
  type?: Kind
  children?: ReactNode
}

/** A pressable area that answers the finger in its own way. */
export function Touchable({ type = 'TouchableOpacity', ...props }: TouchableProps) {
  const Area = kinds[type]
  return <Area {...props} />
}

/**
 * `type` follows the spread, so props can't change the kind.
 */
const ofKind = (type: Kind) => (props: Omit<TouchableProps, 'type'>) => <Touchable {...props} type={type} />

export const TouchableHighlight = ofKind('TouchableHighlight')
export const TouchableOpacity = ofKind('TouchableOpacity')
export const TouchableWithoutFeedback = ofKind('TouchableWithoutFeedback')
