import { Image, type ImageProps, type ImageStyle, type StyleProp } from 'react-native'

/** What a browser understands as it stands. */
type PlainStyle = Pick<
  ImageStyle,
  'width' | 'height' | 'margin' | 'marginTop' | 'marginBottom' | 'marginLeft' | 'marginRight' | 'borderRadius'
> & { tintColor?: ImageStyle['tintColor'] }

export interface PictureProps extends Pick<ImageProps, 'source' | 'resizeMode' | 'resizeMethod' | 'onError'> {
  style: StyleProp<PlainStyle>
}

/** A plain picture, for pages that show many of them. */
export const Picture = (props: PictureProps) => <Image {...props} />
