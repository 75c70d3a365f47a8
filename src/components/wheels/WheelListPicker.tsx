import { type ReactNode, type Ref, useImperativeHandle, useMemo, useState } from 'react'
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { Wheel } from './Wheel'

interface Props {
  data?: readonly { label: string | number; value: any }[]
  /** Value of the row that is chosen at first; if none has it, that is the first one. */
  initSelectValue?: any
  rowHeight?: number
  style?: StyleProp<ViewStyle>
  /** Gets the row that a turn has ended on. */
  onValueChange?: (value: any, index: number) => void
  itemTextStyle?: StyleProp<TextStyle>
  selectTextStyle?: StyleProp<TextStyle>
  selectBackgroundViewStyle?: StyleProp<ViewStyle>
  /** Content of the band behind the chosen row, such as a unit. */
  selectBackgroundView?: ReactNode
  accessibilityLabel?: string
  onListScrollStart?: () => void
  onListScrollEnd?: () => void
  ref?: Ref<{ selValue(value: any): void }>
}

const CHOSEN = { fontSize: 18, color: '#f00' }

/** A wheel of three rows. Downloaded panels use it: its properties keep their names and meanings. */
export function WheelListPicker({ data = [], rowHeight = 40, ref, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  const rowOf = (value: any) => data.findIndex((row) => row.value === value)
  const [index, setIndex] = useState(() => Math.max(rowOf(props.initSelectValue), 0))
  const [turning, setTurning] = useState(false)
  useImperativeHandle(ref, () => ({
    selValue: (value) => setIndex((before) => (rowOf(value) < 0 ? before : rowOf(value))),
  }))
  const labels = useMemo(() => data.map(({ label }) => String(label)), [data])
  return (
    <Wheel
      labels={labels}
      accessibilityLabel={props.accessibilityLabel}
      index={index}
      rowHeight={rowHeight}
      style={[props.style, { height: 3 * rowHeight }]}
      textStyle={props.itemTextStyle}
      chosenStyle={turning ? undefined : [CHOSEN, props.selectTextStyle]}
      bandStyle={[styles.band, props.selectBackgroundViewStyle]}
      band={props.selectBackgroundView}
      onTurn={() => {
        setTurning(true)
        props.onListScrollStart?.()
      }}
      onRest={(row) => {
        setIndex(row)
        setTurning(false)
        props.onValueChange?.(data[row].value, row)
        props.onListScrollEnd?.()
      }}
    />
  )
}

const sheet = QStyleSheet.create({
  band: {
    left: 0,
    right: 0,
    borderRadius: 0,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: new QDynamicValue('rgba(0,0,0,0.05)', 'rgba(125,125,125,1)'),
    backgroundColor: 'transparent',
  },
})
