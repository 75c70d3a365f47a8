/*
 * Provides the cards and rows from which settings pages are built: rows that open something,
 * switches, and amounts with minus and plus buttons. The rows show the values they are given and
 * report a wish for change through callbacks, so a new value appears once the parent passes it
 * back. Only the amount row keeps state of its own, for a button held down and for the picker
 * wheel.
 */
import type { ReactNode } from 'react'
import { React, Screen } from '../published.ts'
import { Button, useJustChanged } from './Button.tsx'
import { usePanel } from './context.ts'
import { Icon } from './Icon.tsx'
import { words } from './words.ts'

const { StyleSheet, Text, View } = Screen

export const Card = ({ children }: { children: ReactNode }) => (
  <View style={[styles.card, { backgroundColor: usePanel().look.surface }]}>{children}</View>
)

interface RowProps {
  label: string
  value?: string
  /**
   * Colour of the label. A row that has one is drawn without the arrow at its end.
   */
  colour?: string
  onPress: () => unknown
}

/** A row that opens something; `value` shows its present setting. */
export function Row({ label, value, colour, onPress }: RowProps) {
  // The value is part of what screen readers say, but the test ID is the bare label, so it stays
  // the same when the setting changes.
  const { look } = usePanel()
  return (
    <Button label={value ? `${label}: ${value}` : label} testID={label} onPress={onPress} style={styles.row}>
      <Text style={[styles.label, { color: colour ?? look.text }]}>{label}</Text>
      <Text numberOfLines={1} style={[styles.value, { color: look.soft }]}>
        {value}
      </Text>
      {!colour && <Icon name="next" colour={look.soft} />}
    </Button>
  )
}

interface SwitchRowProps {
  label: string
  /** Undefined until the appliance has reported it: the switch is disabled then. */
  value?: boolean
  disabled?: boolean
  onValueChange: (on: boolean) => void
}

/**
 * An unknown value is drawn as off, but disabled. Its first arrival counts as a change too, so the
 * switch takes touches only about 300 ms after that.
 */
export function SwitchRow({ label, value, disabled, onValueChange }: SwitchRowProps) {
  const { look, templateComponents } = usePanel()
  return (
    // After a change the switch ignores touches for a moment: an impatient second tap would undo it.
    <View pointerEvents={useJustChanged(String(value)) ? 'none' : 'auto'} style={styles.row}>
      <Text style={[styles.label, styles.switchTask, { color: look.text }]}>{label}</Text>
      <templateComponents.Switch
        accessibilityLabel={label}
        value={value === true}
        disabled={disabled || value === undefined}
        onValueChange={onValueChange}
      />
    </View>
  )
}

/** The values that an amount may have. */
export interface Range {
  min: number
  max: number
  step: number
  unit: string
}

interface StepRowProps {
  label: string
  /** The value of each appliance in a group; while it is empty, the buttons are disabled. */
  values: number[]
  range: Range
  disabled?: boolean
  onChange: (value: number) => void
}

/** Milliseconds between two steps while a button is held down. */
const PACE = 90

/**
 * An amount between the buttons that change it. Holding one down changes it step by step, and releasing the button
 * takes the value over. A tap on the figure opens a picker wheel.
 */
export function StepRow({ label, values, range, onChange, ...props }: StepRowProps) {
  const { look, localeLanguage, templateComponents } = usePanel()
  const t = words(localeLanguage)
  const { min, max, step, unit } = range
  // Set only while a button is held down: the amount reached so far and the signed step. It is
  // shown in place of `values`, and the parent hears nothing of it before the release.
  const [running, setRunning] = React.useState<{ value: number; by: number }>()
  const [isWheel, setWheel] = React.useState(false)
  const disabled = props.disabled || !values.length
  // Keeps an amount within the range: with a maximum of 60, a step of 5 from 58 gives 60, not 63.
  const within = (value: number) => Math.min(max, Math.max(min, value))
  React.useEffect(() => {
    if (!running) return
    // If the row becomes disabled during a hold, the run is dropped. The release then finds
    // nothing running and reports no value.
    if (disabled) return setRunning(undefined)
    const { value, by } = running
    // Each step stores a new object, which runs this effect again and so sets the next timer. At a
    // limit the amount stays the same while the timers go on until the release.
    const timer = setTimeout(() => setRunning({ value: within(value + by), by }), PACE)
    return () => clearTimeout(timer)
  }, [running, disabled])

  // Without values these are Infinity and -Infinity. The checks of `values.length` keep them off
  // the screen and disable the buttons.
  const [lowest, highest] = [Math.min(...values), Math.max(...values)]
  const valueText = lowest < highest ? `${lowest}–${highest}` : lowest
  const figure = values.length ? `${running?.value ?? valueText}${unit}` : '–'
  const button = (name: 'less' | 'more', by: number) => {
    // A group gets one common value, one step beyond its outermost one: for 20 and 25 with a step
    // of 5, less sets all to 15 and more to 30. Starting there makes sure that no appliance moves
    // against the button's direction.
    const from = by < 0 ? lowest : highest
    return (
      <Button
        label={`${label}: ${t(name)}`}
        value={figure}
        disabled={disabled || within(from + by) === from}
        onPress={() => onChange(within(from + by))}
        onLongPress={() => setRunning({ value: from, by })}
        onPressOut={() => {
          // This runs at the end of a short tap as well, when nothing is running and `onPress`
          // does the work.
          if (running) onChange(running.value)
          setRunning(undefined)
        }}
        style={[styles.round, { backgroundColor: look.raised }]}
      >
        <Icon name={by < 0 ? 'minus' : 'plus'} colour={look.accent} width={2} />
      </Button>
    )
  }
  // Both ends count, hence the 1: from 10 to 60 by 5 there are 50 / 5 + 1 = 11 options. The
  // picker's value is rounded to the same grid, since it may lie between two options: with a
  // minimum of 20 and a step of 5, 37 becomes 20 + 3 * 5 = 35.
  const options = Array.from({ length: Math.floor((max - min) / step) + 1 }, (_, i) => min + i * step)
  return (
    <View style={[styles.steps, { backgroundColor: look.surface }]}>
      <Text style={[styles.name, { color: look.text }]}>{label}</Text>
      {button('less', -step)}
      <Button
        label={`${label}: ${figure}`}
        testID={label}
        disabled={disabled || !templateComponents}
        onPress={() => setWheel(true)}
        style={styles.figure}
      >
        <Text style={[styles.amount, { color: look.text }]}>{figure}</Text>
      </Button>
      {button('more', step)}
      {templateComponents && (
        <templateComponents.BottomPicker
          visible={isWheel}
          title={label}
          options={options}
          unit={unit.trim()}
          value={min + Math.round((within(lowest) - min) / step) * step}
          onClose={() => setWheel(false)}
          onConfirm={([value]: number[]) => {
            // The picker hands over a list of chosen values; there is one column here, so the
            // first is the amount.
            setWheel(false)
            onChange(value)
          }}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, overflow: 'hidden' },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20, gap: 12 },
  label: { fontSize: 16, lineHeight: 24 },
  value: { flex: 1, minWidth: 0, textAlign: 'right', fontSize: 15, lineHeight: 22 },
  switchTask: { flex: 1, minWidth: 0 },
  steps: { flexDirection: 'row', alignItems: 'center', padding: 12, gap: 8, borderRadius: 20 },
  name: { flex: 1, minWidth: 0, paddingHorizontal: 8, fontSize: 16 },
  round: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  figure: { minWidth: 64, height: 44, justifyContent: 'center' },
  amount: { textAlign: 'center', fontSize: 18, fontWeight: '600' },
})
