/*
 * Draws single-path line icons as SVG, looked up by name in a table whose keys also form the type
 * of the permitted names.
 */
import { Svg } from '../published.ts'

/**
 * Paths are in the 24 by 24 units of the view box. The `h.01` strokes in `menu` have almost no
 * length: the round line caps turn them into dots.
 */
const PATHS = {
  back: 'M15 5l-7 7 7 7',
  next: 'M10 7l5 5-5 5',
  close: 'M7 7l10 10M17 7L7 17',
  menu: 'M5 12h.01M12 12h.01M19 12h.01',
  edit: 'M5 19l1-4L16 5l3 3L9 18z',
  minus: 'M6 12h12',
  plus: 'M6 12h12M12 6v12',
  pause: 'M9 6v12M15 6v12',
  play: 'M8.500 5.500v13l10-6.500z',
  power: 'M12 4v7M7.500 7a7 7 0 1 0 9 0',
  light:
    'M12 3.500v1.500M5.600 6.600l1 1M18.400 6.600l-1 1M8.500 13a3.500 3.500 0 1 1 7 0c0 1.700-1.300 2.200-1.500 4h-4c-.200-1.800-1.500-2.300-1.500-4zM10.500 20h3',
  cycle: 'M5 12a7 7 0 0 1 12-5l2 2M19 12a7 7 0 0 1-12 5l-2-2M19 5v4h-4M5 19v-4h4',
  chart: 'M6 19v-6M12 19V5M18 19v-9',
  bluetooth: 'M8 8l8 8-4 4V4l4 4-8 8',
  bolt: 'M13 4l-6 9h5l-1 7 6-9h-5z',
  eye: 'M3.500 12s3-5.500 8.500-5.500 8.500 5.500 8.500 5.500-3 5.500-8.500 5.500S3.500 12 3.500 12zM12 14.200a2.200 2.200 0 1 0 0-4.400 2.200 2.200 0 0 0 0 4.400',
}

export type IconName = keyof typeof PATHS

interface Props {
  name: IconName
  size?: number
  colour: string
  /**
   * Stroke width in view box units, so it grows with `size`: 1.8 at size 40 is drawn as 1.8 * 40 /
   * 24 = 3.
   */
  width?: number
}

export const Icon = ({ name, size = 24, colour, width = 1.8 }: Props) => (
  <Svg.Svg width={size} height={size} viewBox="0 0 24 24">
    <Svg.Path
      d={PATHS[name]}
      fill={name === 'play' ? colour : 'none'}
      stroke={colour}
      strokeWidth={width}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg.Svg>
)
