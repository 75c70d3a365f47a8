import { TouchableOpacity, type TouchableOpacityProps } from 'react-native'

/** A bare touchable area around any content. */
export const PressableCell = (props: TouchableOpacityProps) => <TouchableOpacity {...props} />
