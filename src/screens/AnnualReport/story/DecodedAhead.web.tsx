import { Asset } from 'expo-asset'
import { useEffect, useRef } from 'react'
import type { ImageSourcePropType } from 'react-native'

/** Browsers leave out what is covered, so they are told to read and decode it. */
export function DecodedAhead({ source }: { source: ImageSourcePropType }) {
  const picture = useRef<HTMLImageElement>(null)
  useEffect(() => {
    const image = new Image()
    image.src = Asset.fromModule(source as number).uri
    // One that can't be read is missed when its page draws it.
    image.decode().catch(() => {})
    picture.current = image
  }, [source])
  return null
}
