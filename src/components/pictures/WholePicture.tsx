import { useEffect, useState } from 'react'
import { Image, type ImageStyle, type StyleProp } from 'react-native'

interface Props {
  address: string
  /** What it shows, for people who can't see it. */
  label?: string
  style?: StyleProp<ImageStyle>
}

/** A picture of unknown size, all of it: as wide as its place, but never stretched. */
export function WholePicture({ address, label, style }: Props) {
  const [size, setSize] = useState<{ of: string; width: number; height: number }>()
  useEffect(() => {
    let asked = true
    Image.getSize(
      address,
      (width, height) => asked && setSize({ of: address, width, height }),
      () => {},
    )
    return () => {
      asked = false
    }
  }, [address])
  if (size?.of !== address || !size.width || !size.height) return null
  return (
    <Image
      accessibilityLabel={label}
      source={{ uri: address }}
      style={[{ width: '100%', maxWidth: size.width, aspectRatio: size.width / size.height }, style]}
    />
  )
}
