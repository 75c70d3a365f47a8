import { useId } from 'react'
import Svg, { Defs, LinearGradient, Stop, Text } from 'react-native-svg'
import { brandStyle } from '@/theme/fonts'

interface Props {
  fontFamily: 'VMD' | 'VBD'
  width: number
  /** Where the text begins or, with `anchor`, ends. */
  x: number
  anchor?: 'end'
  children: string
}

/** Large text with a gradient from light to deep orange over the whole width. */
export function GlowingLine({ fontFamily, width, x, anchor, children }: Props) {
  const id = useId()
  const [, face] = brandStyle(undefined, fontFamily)
  return (
    <Svg width={width} height={45}>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0" stopColor="#FEA267" />
          <Stop offset="1" stopColor="#FF5F11" />
        </LinearGradient>
      </Defs>
      <Text x={x} y={35} textAnchor={anchor} fontSize={30} fontFamily={face.fontFamily} fill={`url(#${id})`}>
        {children}
      </Text>
    </Svg>
  )
}
