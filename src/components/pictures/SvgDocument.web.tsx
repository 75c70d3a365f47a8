import { Image, type ImageStyle, type StyleProp } from 'react-native'
import type { SvgDocumentProps } from './SvgPicture'

/** The browser's own pictures know style sheets, and run no scripts. */
export const SvgDocument = ({ text, width, height, style }: SvgDocumentProps) => (
  <Image
    source={{ uri: `data:image/svg+xml,${encodeURIComponent(text)}` }}
    resizeMode="contain"
    style={[{ width, height } as ImageStyle, style as StyleProp<ImageStyle>]}
  />
)
