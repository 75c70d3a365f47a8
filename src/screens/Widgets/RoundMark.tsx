/*
 * Draws a white sign on a filled disc as an SVG, scaled from a 20 by 20 box to `size`, with `sign`
 * choosing both the path and the fill.
 */
import Svg, { Path } from 'react-native-svg'
import { DynamicColors, QDynamicValue } from '@/theme/kit'

const SIGNS = {
  add: 'M10 5.5v9M5.5 10h9',
  remove: 'M5.5 10h9',
  open: 'M6 8.5l4 4 4-4',
  close: 'M6 11.5l4-4 4 4',
}

interface Props {
  sign: keyof typeof SIGNS
  size: number
}

/** Round icon that shows what a tap does. */
export function RoundMark({ sign, size }: Props) {
  // Works out the colours for every sign on each render, so the hooks run in the same order when
  // `sign` changes.
  const colours = {
    add: DynamicColors.tintColor.useDynamicValue(),
    remove: '#e5484d',
    open: grey.useDynamicValue(),
    close: grey.useDynamicValue(),
  }
  return (
    <Svg width={size} height={size} viewBox="0 0 20 20">
      <Path d="M10 0a10 10 0 1 0 0 20 10 10 0 0 0 0-20Z" fill={colours[sign]} />
      <Path
        d={SIGNS[sign]}
        fill="none"
        stroke="#fff"
        strokeWidth={1.8}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}

const grey = new QDynamicValue('#8a8d93', '#666')
