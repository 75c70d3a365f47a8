import { Image, type ImageProps, type ImageStyle, type StyleProp } from 'react-native'

/** The styles that have the same names in CSS, for Picture.web.tsx. */
type PlainStyle = Pick<
  ImageStyle,
  'width' | 'height' | 'margin' | 'marginTop' | 'marginBottom' | 'marginLeft' | 'marginRight' | 'borderRadius'
> & { tintColor?: ImageStyle['tintColor'] }

export interface PictureProps extends Pick<ImageProps, 'source' | 'resizeMode' | 'resizeMethod' | 'onError'> {
  style: StyleProp<PlainStyle>
}

/** An image for pages that show many of them: in browsers it is a plain <img>. */
export const Picture = (props: PictureProps) => <Image {...props} />
