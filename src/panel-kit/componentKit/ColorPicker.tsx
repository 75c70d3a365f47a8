import { memo, useMemo, useRef, useState } from 'react'
import { type LayoutChangeEvent, View } from 'react-native'
import Svg, { Circle as Disc, G, Path } from 'react-native-svg'
import { testID } from '@/config/utils/testID'
import { type Circle, type ColourGroup, hit, type Sector, sectorsOf } from './colourWheel'
import { useAutoUpdateRef, useUnMount } from './hooks'
import { draggable } from './look'
import { type Touch, useTouch } from './useTouch'

interface ColourSelection extends Sector {
  type: 'inner' | 'outer'
}

interface ColorPickerProps {
  /** From the centre outwards. */
  colorsGroups?: ColourGroup[]
  width?: number
  /** How long a layout has to settle before the wheel measures itself, in milliseconds. */
  delay?: number
  /** Leads from a place on the screen to one in the view that holds the wheel. */
  offset?: { x: number; y: number }
  selectedColor?: string
  onChange?: (selection: ColourSelection) => void
  onAfterChange?: (selection: ColourSelection) => void
  /** Empty slots of every group, opposite the top: none or two. */
  blankBlockAmount?: number
  /** The central group can be chosen from as well; otherwise it shows the chosen colour. */
  hasInner?: boolean
}

const PAUSE = 100
const NONE: ColourGroup[] = []

/** Runs the first call at once, and of those that follow closely only the last, after a pause. */
function limited<T>(act: (argument: T) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let last = Number.NEGATIVE_INFINITY
  const call = (argument: T) => {
    const now = Date.now()
    const close = now - last < PAUSE
    last = now
    clearTimeout(timer)
    if (close) timer = setTimeout(() => act(argument), PAUSE)
    else act(argument)
  }
  return Object.assign(call, { cancel: () => clearTimeout(timer) })
}

const isSame = (a: Circle, b: Circle) =>
  a.centerX === b.centerX && a.centerY === b.centerY && a.radius === b.radius

/** A wheel of colours for lamps. */
export const ColorPicker = memo(function ColorPicker(props: ColorPickerProps) {
  const { colorsGroups = NONE, selectedColor, blankBlockAmount = 0, hasInner = false } = props
  const [circle, setCircle] = useState<Circle>()
  const radius = circle?.radius ?? 0

  const sectors = useMemo(
    () => (radius ? sectorsOf(colorsGroups, blankBlockAmount, radius) : []),
    [radius, colorsGroups, blankBlockAmount],
  )
  const chosen = sectors.find(({ fill }) => fill === selectedColor)
  const central = hasInner ? undefined : colorsGroups.find(({ innerRadiusWeight }) => innerRadiusWeight === 0)

  const latest = useAutoUpdateRef({ ...props, colorsGroups, circle, sectors, blankBlockAmount, hasInner })
  const current = useRef<ColourSelection | undefined>({ fill: selectedColor ?? '', path: '', type: 'inner' })
  const [test] = useState(() => ({ pageX, pageY }: Touch) => {
    const { circle, colorsGroups, blankBlockAmount, offset, sectors, hasInner, onChange } = latest.current
    if (!circle || !offset) return
    const point = { x: pageX + offset.x, y: pageY + offset.y }
    const found = hit(colorsGroups, blankBlockAmount, circle, point)
    if (!found) return
    const { fill, index } = found
    const type = index === 1 ? 'outer' : 'inner'
    if ((!hasInner && type === 'inner') || current.current?.fill === fill) return
    // Of sectors in one colour the last.
    const path = new Map(sectors.map((sector) => [sector.fill, sector.path])).get(fill) ?? ''
    current.current = { fill, path, type }
    onChange?.(current.current)
  })
  const [testSoon] = useState(() => limited(test))
  const touch = useTouch({
    onStart: testSoon,
    onMove: testSoon,
    onEnd(last, lost) {
      if (!lost) test(last)
      if (!lost && current.current) props.onAfterChange?.(current.current)
      current.current = undefined
    },
  })

  const settling = useRef<ReturnType<typeof setTimeout>>(undefined)
  const measure = ({ x, y, width }: LayoutChangeEvent['nativeEvent']['layout']) => {
    const half = (latest.current.width ?? width) / 2
    const next = { centerX: x + half, centerY: y + half, radius: half }
    setCircle((former) => (former && isSame(former, next) ? former : next))
  }
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    clearTimeout(settling.current)
    settling.current = setTimeout(() => measure(layout), props.delay ?? 0)
  }
  useUnMount(() => {
    testSoon.cancel()
    clearTimeout(settling.current)
  })

  const suffix = chosen ? `_${chosen.fill.replace(/\W+/g, '_').replace(/^_|_$/g, '')}` : ''
  return (
    <View
      {...testID(`COLOR_PICKER${suffix}`)}
      {...touch}
      onLayout={onLayout}
      style={[{ width: props.width, minHeight: props.width, pointerEvents: 'box-only' }, draggable('none')]}
    >
      <Svg width={2 * radius} height={2 * radius}>
        <Sectors sectors={sectors} />
        {chosen && <Path d={chosen.path} fill={chosen.fill} stroke="#fff" strokeWidth={2} />}
        {central && (
          <Disc
            cx={radius}
            cy={radius}
            r={(radius * central.outerRadiusWeight) / 100}
            fill={chosen?.fill ?? '#fff'}
          />
        )}
      </Svg>
    </View>
  )
})

const Sectors = memo(({ sectors }: { sectors: Sector[] }) => (
  <G>
    {sectors.map(({ fill, path }, i) => (
      // A line of its own colour closes the seam to the next one.
      <Path key={i} d={path} fill={fill} stroke={fill} strokeWidth={0.6} />
    ))}
  </G>
))
