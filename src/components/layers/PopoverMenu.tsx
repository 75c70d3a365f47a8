/*
 * Draws a menu card below a control by handing `Popover` a `card` function, which receives the
 * control's rectangle and the finished entries. The horizontal position depends on the card's own
 * width, which is known only after a first layout: `onLayout` stores it, and the render that
 * follows puts the menu in its place.
 */
import { useState } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { type MenuItem, Popover, type PopoverProps } from './Popover'

interface Props extends PopoverProps {
  data: MenuItem[]
  /** Position of the arrow along the menu's edge: -1 at its left end, 0 in the middle, 1 at its right end. */
  arrowShift?: number
  /** Distance by which the menu is moved down. */
  dlt?: number
}

/**
 * Side of the square that is turned by 45° to make the arrow. The menu's top padding is half of
 * it, and the card is drawn later, so the card hides the lower half and only a tip sticks out.
 */
const ARROW = 10
const EDGE = 12

/** A menu below its control, with an arrow that points to it. */
export function PopoverMenu({ data, arrowShift = -0.1, dlt = 0, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  const { width: windowWidth } = useWindowDimensions()
  // 0 means not measured yet; the menu stays transparent until then, so nobody sees it jump.
  const [width, setWidth] = useState(0)
  return (
    <Popover
      testId="MENU"
      {...props}
      items={data}
      look={styles}
      pressed={{ control: 0.6 }}
      actionDelay={140}
      card={(control, entries) => {
        const middle = control.x + control.width / 2
        // With a width of 200 and a shift of -0.1, the menu begins 200 * 0.45 = 90 to the left of
        // the control's middle.
        const wanted = middle - width * (0.5 + arrowShift / 2)
        // Keeps EDGE free on both sides; if the menu is too wide for that, the left margin wins.
        // The arrow is placed from `middle - left`, so it still points to the control after the
        // menu has been pushed aside.
        const left = Math.max(EDGE, Math.min(wanted, windowWidth - width - EDGE))
        const top = control.y + control.height + dlt
        return (
          <View style={[styles.menu, { top, left, opacity: width ? 1 : 0 }]}>
            <View style={[styles.arrow, { left: middle - left - ARROW / 2 }]} />
            <View style={styles.card} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
              {entries}
            </View>
          </View>
        )
      }}
    />
  )
}

const sheet = QStyleSheet.create({
  mask: { backgroundColor: 'rgba(0,0,0,0.2)' },
  menu: { position: 'absolute', paddingTop: ARROW / 2 },
  arrow: {
    position: 'absolute',
    top: 0,
    width: ARROW,
    height: ARROW,
    borderRadius: 2,
    transform: [{ rotate: '45deg' }],
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  card: {
    minWidth: 140,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  item: { minHeight: 52 },
  divided: { borderTopWidth: 0.5, borderTopColor: DynamicColors.borderBottomColor },
  icon: { width: 24, height: 24, tintColor: DynamicColors.tintColor },
  title: { fontSize: 17, lineHeight: 20, color: DynamicColors.titleTextColor },
})
