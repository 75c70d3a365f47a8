import { Image, type ImageStyle, type StyleProp } from 'react-native'
import type { SvgDocumentProps } from './SvgPicture'

/** Browsers draw an SVG file in an image with its style sheets, and without running its scripts. */
export const SvgDocument = ({ text, width, height, style }: SvgDocumentProps) => (
  <Image
    source={{ uri: `data:image/svg+xml,${encodeURIComponent(text)}` }}
    resizeMode="contain"
    style={[{ width, height } as ImageStyle, style as StyleProp<ImageStyle>]}
  />
)
