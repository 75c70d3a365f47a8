/*
 * Offers three of React Native's touchables in two ways: `Touchable` picks one from `kinds` at
 * each render, while the named exports fix the type beforehand. Apart from the type and the
 * children, properties are passed on unchanged.
 */
import { type ComponentType, isValidElement, type ReactNode } from 'react'
import {
  TouchableHighlight as NativeHighlight,
  TouchableOpacity as NativeOpacity,
  TouchableWithoutFeedback as NativeWithoutFeedback,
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
  TouchableHighlight: NativeHighlight,
  TouchableOpacity: NativeOpacity,
  TouchableWithoutFeedback: NativeWithoutFeedback,
}

interface TouchableProps extends TouchableOpacityProps {
  type?: Kind
  children?: ReactNode
}

/** One of React Native's touchables, chosen by `type`. */
export function Touchable({ type = 'TouchableOpacity', children, ...props }: TouchableProps) {
  const Area = kinds[type]
  // The other two accept exactly one element as their child.
  const isAccepted = type === 'TouchableOpacity' || isValidElement(children)
  // Several elements side by side arrive as an array, which isn't a valid element, so they are put
  // into one View.
  return <Area {...props}>{isAccepted ? children : <View>{children}</View>}</Area>
}

/**
 * `type` follows the spread, so a type slipped in with the properties can't replace it.
 */
const ofKind = (type: Kind) => (props: Omit<TouchableProps, 'type'>) => <Touchable {...props} type={type} />

/**
 * Created once at module level: a component made during rendering would be a new type each time,
 * and React would mount its content anew.
 */
export const TouchableHighlight = ofKind('TouchableHighlight')
export const TouchableOpacity = ofKind('TouchableOpacity')
export const TouchableWithoutFeedback = ofKind('TouchableWithoutFeedback')
