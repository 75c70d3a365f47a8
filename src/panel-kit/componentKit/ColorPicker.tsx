import { memo, useMemo, useRef, useState } from 'react'
import { type LayoutChangeEvent, View } from 'react-native'
import Svg, { Circle as Disc, G, Path } from 'react-native-svg'
import { testID } from '@/config/utils/testID'
import { type Circle, type ColourGroup, colourAtPoint, type Sector, sectorsOf } from './colourWheel'
import { useAutoUpdateRef, useUnMount } from './hooks'
import { draggable } from './look'
import { type Touch, useTouch } from './useTouch'

interface ColourSelection extends Sector {
  type: 'inner' | 'outer'
}

interface ColorPickerProps {
  /** The wheel's rings, from the centre outwards. */
  colorsGroups?: ColourGroup[]
  width?: number
  /** Milliseconds from a layout change until the wheel measures itself. */
  delay?: number
  /** Added to a touch's place on the screen, it gives the place in the wheel's parent view. */
  offset?: { x: number; y: number }
  selectedColor?: string
  onChange?: (selection: ColourSelection) => void
  onAfterChange?: (selection: ColourSelection) => void
  /** Number of empty slots at the bottom of each ring: 0 or 2. */
  blankBlockAmount?: number
  /** The colours of the central group can be selected, too. Otherwise the centre shows the selected colour. */
  hasInner?: boolean
}

const PAUSE = 100
const NONE: ColourGroup[] = []

/** Throttles `act`: the first call runs at once, and of calls in quick succession only the last, after a pause. */
function throttled<T>(act: (argument: T) => void) {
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

/** A colour wheel for lamps. */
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
  const [selectAt] = useState(() => ({ pageX, pageY }: Touch) => {
    const { circle, colorsGroups, blankBlockAmount, offset, sectors, hasInner, onChange } = latest.current
    if (!circle || !offset) return
    const point = { x: pageX + offset.x, y: pageY + offset.y }
    const found = colourAtPoint(colorsGroups, blankBlockAmount, circle, point)
    if (!found) return
    const { fill, index } = found
    const type = index === 1 ? 'outer' : 'inner'
    if ((!hasInner && type === 'inner') || current.current?.fill === fill) return
    // If several sectors have this colour, the last one is reported.
    const path = new Map(sectors.map((sector) => [sector.fill, sector.path])).get(fill) ?? ''
    current.current = { fill, path, type }
    onChange?.(current.current)
  })
  const [selectSoon] = useState(() => throttled(selectAt))
  const touch = useTouch({
    onStart: selectSoon,
    onMove: selectSoon,
    onEnd(last, lost) {
      if (!lost) selectAt(last)
      if (!lost && current.current) props.onAfterChange?.(current.current)
      current.current = undefined
    },
  })

  const measureTimer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const measure = ({ x, y, width }: LayoutChangeEvent['nativeEvent']['layout']) => {
    const half = (latest.current.width ?? width) / 2
    const next = { centerX: x + half, centerY: y + half, radius: half }
    setCircle((former) => (former && isSame(former, next) ? former : next))
  }
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    clearTimeout(measureTimer.current)
    measureTimer.current = setTimeout(() => measure(layout), props.delay ?? 0)
  }
  useUnMount(() => {
    selectSoon.cancel()
    clearTimeout(measureTimer.current)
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
      // The outline in the same colour closes the gap to the next sector.
      <Path key={i} d={path} fill={fill} stroke={fill} strokeWidth={0.6} />
    ))}
  </G>
))
