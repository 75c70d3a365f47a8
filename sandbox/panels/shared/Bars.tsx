import { Screen } from '../names.ts'

const { StyleSheet, Text, View } = Screen

interface Props {
  /** `told` says what a short label leaves open. */
  bars: { label: string; told?: string; value: number; isNow?: boolean }[]
  unit: string
  height: number
  colours: { bar: string; now: string; ground: string; text: string }
}

/** A small chart: a bar for each part of a time, with its amount above. */
export function Bars({ bars, unit, height, colours }: Props) {
  const highest = Math.max(1, ...bars.map(({ value }) => value))
  return (
    <View style={styles.bars}>
      {bars.map(({ label, told = label, value, isNow }) => (
        <View key={label} accessible accessibilityLabel={`${told}: ${value} ${unit}`} style={styles.column}>
          <View style={[styles.space, { height }]}>
            {value > 0 && (
              <Text numberOfLines={1} style={[styles.value, { color: colours.text }]}>
                {value}
              </Text>
            )}
            <View
              style={{
                height: Math.max(4, Math.round(((height - 20) * value) / highest)),
                borderRadius: 6,
                backgroundColor: !value ? colours.ground : isNow ? colours.now : colours.bar,
              }}
            />
          </View>
          <Text numberOfLines={1} style={[styles.label, { color: colours.text }]}>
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
