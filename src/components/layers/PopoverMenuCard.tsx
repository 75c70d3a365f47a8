/*
 * Supplies `Popover` with a fixed look and a `card` function that places the entries 8 below the
 * control. The card is anchored by its right edge, so its width needn't be measured first. The
 * properties are passed on before the look, which a caller therefore can't replace.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { type MenuItem, Popover, type PopoverProps } from './Popover'

interface Props extends PopoverProps {
  items: MenuItem[]
}

/** A menu that is right-aligned with its control, and white in dark mode, too. */
export function PopoverMenuCard(props: Props) {
  // Needed to turn the control's right edge into a distance from the window's right side: in a
  // window of 390, a control at x 340 with width 30 gives 20. A result below 12 is raised to 12.
  const windowWidth = useWindowDimensions().width
  return (
    <Popover
      {...props}
      look={styles}
      pressed={{ control: 0.7, item: 0.75 }}
      actionDelay={120}
      card={({ x, y, width, height }, entries) => (
        <View style={[styles.card, { top: y + height + 8, right: Math.max(12, windowWidth - x - width) }]}>
          {entries}
        </View>
      )}
    />
  )
}

const styles = StyleSheet.create({
  mask: { backgroundColor: 'rgba(0,0,0,0.28)' },
  card: {
    position: 'absolute',
    minWidth: 155,
    backgroundColor: '#FFFFFF',
    borderRadius: 16,
    paddingVertical: 6,
    paddingHorizontal: 4,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.12,
    shadowRadius: 16,
    elevation: 8,
  },
  item: { paddingVertical: 14 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: '#EEEEEE' },
  icon: { width: 18, height: 18 },
  title: { fontWeight: '500', color: '#222222' },
})
