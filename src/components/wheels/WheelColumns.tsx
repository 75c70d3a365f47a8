import { useRef, useState } from 'react'
import { View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { settleWheels } from './WheelMotion'
import { WheelPicker } from './WheelPicker'

export type WheelValue = string | number
/** One value for each wheel, in their order. */
export type Selection = any[]

/** The values of several wheels. These may turn at the same time: each change builds on the latest selection. */
export function useWheels<T extends Selection>(start: () => T) {
  const [selection, setSelection] = useState(start)
  const latest = useRef(selection)
  const select = (next: T) => {
    latest.current = next
    setSelection(next)
  }
  return {
    selection,
    select,
    /** The selection with another value for one wheel. */
    withValue: (column: number, value: WheelValue) =>
      latest.current.map((other, at) => (at === column ? value : other)) as T,
    /** The selection, after wheels that still turn have reported their rows. */
    finalSelection() {
      settleWheels()
      return latest.current
    },
  }
}

interface Props {
  selection: Selection
  /** The values of every wheel. */
  columns: readonly (readonly WheelValue[])[]
  height: number
  onChange: (column: number, value: WheelValue) => void
  /** What a wheel shows for a value, by default the value itself. */
  textOf?: (value: WheelValue, column: number) => WheelValue
  /** The text beside a wheel. */
  unit?: (column: number) => string | undefined
  /** The character between the wheels, such as ":". */
  between?: string
  /** Name of each wheel for screen readers; by default its unit or the title. */
  names?: readonly string[]
  title?: string
  /** Prefix of the wheels' test ids. */
  name?: string
}

/** Wheels side by side. */
export function WheelColumns(props: Props) {
  const { selection, columns, height, onChange, textOf = (value) => value, name = 'WHEEL' } = props
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.wheels}>
      {columns.map((values, column) => {
        const unit = props.unit?.(column)
        return (
          <View key={column} style={styles.column}>
            <WheelPicker
              testID={`${name}_${column}`}
              accessibilityLabel={props.names?.[column] || unit || props.title}
              selectedValue={selection[column]}
              onValueChange={(value) => onChange(column, value)}
              style={{ height }}
            >
              {values.map((value) => (
                <WheelPicker.Item key={value} label={textOf(value, column)} value={value} />
              ))}
            </WheelPicker>
            {!!props.between && column > 0 && (
              <View pointerEvents="none" style={styles.between}>
                <FontText style={styles.unitText}>{props.between}</FontText>
              </View>
            )}
            {!!unit && (
              <View pointerEvents="none" style={styles.unit}>
                <FontText style={styles.unitText}>{unit}</FontText>
              </View>
            )}
          </View>
        )
      })}
    </View>
  )
}

/** Colour of the texts beside the wheels. */
export const captionColour = new QDynamicValue('#606060', '#A7A8A9')

const sheet = QStyleSheet.create({
  wheels: { flex: 1, flexDirection: 'row', paddingHorizontal: 10 },
  column: { flex: 1 },
  // Beside the middle row.
  unit: { position: 'absolute', top: 0, bottom: 0, left: '50%', marginLeft: 30, justifyContent: 'center' },
  between: { position: 'absolute', top: 0, bottom: 0, left: -10, width: 20, justifyContent: 'center' },
  unitText: { fontSize: 20, lineHeight: 40, color: captionColour, textAlign: 'center' },
})
