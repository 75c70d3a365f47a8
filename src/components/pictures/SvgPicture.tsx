import { compareStructural } from 'mobx'
import { memo, useEffect, useState } from 'react'
import { Image, type ImageProps, type ImageStyle, StyleSheet, View } from 'react-native'
import { HttpError, send } from '@/services/request/fetchJson'
import { SvgDocument } from './SvgDocument'

/** Default style sheet, for SVG files without colours of their own. */
const OWN_COLOURS =
  '<style>path{fill:#F2F5FB}path[fillRule]{fill:#545F78}circle,rect{fill:#F2F5FB}' +
  '#stroke-border{stroke:#545F78}#fill-border{fill:#545F78}</style>'

interface SvgSettings {
  width?: ImageStyle['width']
  height?: ImageStyle['height']
  [setting: string]: any
}

export type SvgDocumentProps = SvgSettings & { text: string }

function withStyle(document: string, style: string) {
  const end = document.indexOf('</svg>')
  return document.slice(0, end) + style + document.slice(end)
}

async function textOf(response: Response) {
  if (!response.ok) throw new HttpError(response)
  return response.text()
}

/** Fetches an SVG file and draws it with a style sheet. The previous drawing stays until the new one has loaded. */
export function SvgCssUri({
  uri,
  styleText,
  ...settings
}: SvgSettings & { uri?: string | null; styleText?: string }) {
  const [document, setDocument] = useState<string>()
  useEffect(() => {
    if (!uri) return setDocument(undefined)
    let isCurrent = true
    send(uri, {}, textOf).then(
      (text) => isCurrent && setDocument(text),
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [uri])
  if (!document || !/<svg[\s>]/.test(document)) return null
  return <SvgDocument {...settings} text={withStyle(document, styleText || OWN_COLOURS)} />
}

/** Whether an address is that of an SVG file. */
export const isDrawing = (address: string) => address.includes('svg')

/**
 * The picture of a product or device, which may be an SVG file. Downloaded panels use it: its properties keep their
 * names and meanings.
 */
export const DeviceIcon = memo(function DeviceIcon(props: Partial<ImageProps>) {
  const { source } = props
  if (!source) return null
  const uri = typeof source === 'object' && 'uri' in source ? source.uri : undefined
  if (typeof uri !== 'string' || !isDrawing(uri)) return <Image {...props} source={source} />
  const { width, height } = StyleSheet.flatten(props.style) ?? {}
  return (
    <View style={{ width, height }}>
      <SvgCssUri {...props} uri={uri} width={width} height={height} />
    </View>
  )
}, compareStructural)
