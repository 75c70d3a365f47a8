import { useEffect, useState } from 'react'
import { Image, type ImageStyle, type StyleProp } from 'react-native'

interface Props {
  address: string
  /** What the picture shows, for screen readers. */
  label?: string
  style?: StyleProp<ImageStyle>
}

/** Shows the whole of a picture whose size isn't known: as wide as its container, but never enlarged. */
export function WholePicture({ address, label, style }: Props) {
  const [size, setSize] = useState<{ of: string; width: number; height: number }>()
  useEffect(() => {
    let isCurrent = true
    Image.getSize(
      address,
      (width, height) => isCurrent && setSize({ of: address, width, height }),
      () => {},
    )
    return () => {
      isCurrent = false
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
