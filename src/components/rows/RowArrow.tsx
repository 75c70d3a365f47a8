import { Image, type ImageStyle, type StyleProp } from 'react-native'
import { QDynamicValue } from '@/theme/kit'

const colour = new QDynamicValue('#888888', '#cccccc')

/** The arrow at the end of a row that opens a page. */
export const RowArrow = ({ style }: { style?: StyleProp<ImageStyle> }) => (
  <Image
    source={require('@/assets/images/arrow_right_gray.png')}
    style={[{ width: 7, height: 13, tintColor: colour.useDynamicValue() }, style]}
  />
)
