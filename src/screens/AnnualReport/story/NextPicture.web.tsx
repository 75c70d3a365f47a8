import { Asset } from 'expo-asset'
import { useEffect, useRef } from 'react'
import type { ImageSourcePropType } from 'react-native'

/** Loads the next page's picture ahead of time. Browsers don't decode covered pictures unless they are told to. */
export function NextPicture({ source }: { source: ImageSourcePropType }) {
  const picture = useRef<HTMLImageElement>(null)
  useEffect(() => {
    const image = new Image()
    image.src = Asset.fromModule(source as number).uri
    // The page itself deals with a picture that can't be loaded.
    image.decode().catch(() => {})
    picture.current = image
  }, [source])
  return null
}
