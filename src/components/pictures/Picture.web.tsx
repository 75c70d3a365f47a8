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

/** As the screen kit's own views lie in their place. */
const base = { position: 'relative', flexShrink: 0 } as const

/** The browser's own picture: the screen kit fetches each one three times, and the page waits for it. */
export function Picture({ source, style, resizeMode, onError }: PictureProps) {
  // In a browser, a picture that is required is an object with its address, too.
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
      // The browser's sign for a broken picture belongs to no app. The next source may be whole again.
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
