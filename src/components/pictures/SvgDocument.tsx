import type { SvgDocumentProps } from './SvgPicture'

/** Draws the text of an SVG file with the style sheets in it; an invalid one draws nothing. */
export function SvgDocument({ text, ...settings }: SvgDocumentProps) {
  // Loaded only here: the parser of style sheets is large, and few pictures need it.
  const { SvgCss } = require('react-native-svg/css') as typeof import('react-native-svg/css')
  return <SvgCss xml={text} override={settings} onError={() => {}} />
}
