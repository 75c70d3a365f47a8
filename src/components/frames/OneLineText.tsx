import { Text, type TextProps } from 'react-native'

/** A text that stays on one line and ends with an ellipsis. */
export const OneLineText = (props: TextProps) => <Text numberOfLines={1} ellipsizeMode="tail" {...props} />
