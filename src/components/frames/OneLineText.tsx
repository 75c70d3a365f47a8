/*
 * Text cut with an ellipsis after one line, unless the given props say otherwise.
 */
import { Text, type TextProps } from 'react-native'

export const OneLineText = (props: TextProps) => <Text numberOfLines={1} ellipsizeMode="tail" {...props} />
