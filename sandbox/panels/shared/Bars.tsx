/*
 * Draws a row of equally wide columns, each with its amount, a bar scaled to the highest amount
 * and a label beneath. It keeps no state and takes its colours from the panel's look.
 */
import { usePanel } from '../parts/context.ts'
import { Screen } from '../published.ts'

const { StyleSheet, Text, View } = Screen

/**
 * Labels must differ within a chart, since they are also the React keys.
 */
interface Props {
  /** `spokenLabel` is what screen readers say for a short label. */
  bars: { label: string; spokenLabel?: string; value: number; isNow?: boolean }[]
  /**
   * Spoken by screen readers, but not drawn.
   */
  unit: string
  /**
   * Room for a bar and the amount above it; the label comes on top of that.
   */
  height: number
}

/** A small bar chart of amounts over time. */
export function Bars({ bars, unit, height }: Props) {
  const { look } = usePanel()
  // The floor of 1 avoids dividing zero by zero when all amounts are 0.
  const highest = Math.max(1, ...bars.map(({ value }) => value))
  // 20 of the height is kept for the amount's line: at a height of 120 and a highest amount of
  // 200, 100 gives a bar of 50. A zero still gets a dim stub of 4.
  return (
    <View style={styles.bars}>
      {bars.map(({ label, spokenLabel = label, value, isNow }) => (
        <View
          key={label}
          accessible
          accessibilityLabel={`${spokenLabel}: ${value} ${unit}`}
          style={styles.column}
        >
          <View style={[styles.space, { height }]}>
            {value > 0 && (
              <Text numberOfLines={1} style={[styles.value, { color: look.soft }]}>
                {value}
              </Text>
            )}
            <View
              style={{
                height: Math.max(4, Math.round(((height - 20) * value) / highest)),
                borderRadius: 6,
                backgroundColor: !value ? look.dim : isNow ? look.accent : look.ember,
              }}
            />
          </View>
          <Text numberOfLines={1} style={[styles.label, { color: look.soft }]}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  bars: { flexDirection: 'row', gap: 6 },
  column: { flex: 1, minWidth: 0 },
  space: { justifyContent: 'flex-end' },
  value: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  label: { marginTop: 4, fontSize: 12, lineHeight: 16, textAlign: 'center' },
})
