import type { CSSProperties } from 'react'
import { StyleSheet } from 'react-native'
import type { PictureProps } from './Picture'

const FITS = {
  cover: 'cover',
  contain: 'contain',
  stretch: 'fill',
  center: 'none',
  repeat: 'fill',
  none: 'none',
} as const

/** The default styles of react-native-web's views. */
const base = { position: 'relative', flexShrink: 0 } as const

/** A plain <img>: react-native-web's Image fetches each picture three times, and the page waits for it. */
export function Picture({ source, style, resizeMode, onError }: PictureProps) {
  // In browsers `require` gives an object with the picture's address, too.
  const address = (source as { uri?: string } | undefined)?.uri
  const { tintColor, ...css } = StyleSheet.flatten(style) as CSSProperties & { tintColor?: string }
  if (tintColor) {
    const maskImage = `url("${address}")`
    return <div style={{ ...base, ...css, backgroundColor: tintColor, maskImage, maskSize: '100% 100%' }} />
  }
  return (
    <img
      alt=""
      draggable={false}
      loading="lazy"
      src={address}
      style={{ ...base, ...css, objectFit: FITS[resizeMode ?? 'cover'] }}
      // Hides the browser's icon for a broken picture, until another source has loaded.
      onLoad={({ currentTarget }) => {
        currentTarget.style.visibility = ''
      }}
      onError={({ currentTarget }) => {
        currentTarget.style.visibility = 'hidden'
        ;(onError as (() => void) | undefined)?.()
      }}
    />
  )
}
