import { useState } from 'react'
import { type ColorValue, type StyleProp, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { QDynamicValue } from '@/theme/kit'

interface Props {
  /** From 0 to 1. */
  percent?: number
  tintColor?: ColorValue
  strokeWidth?: number
  /** Style of the frame, which the ring fills. */
  style?: StyleProp<ViewStyle>
}

const RING = 'M42 4a38 38 0 0 1 0 76a38 38 0 0 1 0 -76'
const LENGTH = 2 * Math.PI * 38
const track = new QDynamicValue('#e5e5e5', '#979797')

/**
 * A ring that fills clockwise from the top.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export function CircleProgress({ percent, tintColor = '#FFB32E', strokeWidth = 9, style }: Props) {
  const [trackColour] = useState(() => track.value)
  const share = Math.min(Math.max(Number(percent) || 0, 0), 1)
  return (
    <View
      style={[{ width: 28, height: 28, margin: 12, alignItems: 'center', justifyContent: 'center' }, style]}
    >
      <Svg width="100%" height="100%" viewBox="0 0 84 84">
        <Path d={RING} fill="none" stroke={trackColour} strokeWidth={strokeWidth} />
        {share > 0 && (
          <Path
            d={RING}
            fill="none"
            stroke={tintColor}
            strokeWidth={strokeWidth}
            strokeLinecap="round"
            strokeDasharray={[LENGTH]}
            strokeDashoffset={LENGTH * (1 - share)}
          />
        )}
      </Svg>
    </View>
  )
}
