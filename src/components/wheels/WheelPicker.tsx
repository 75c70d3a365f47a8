import {
  Children,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useCallback,
  useImperativeHandle,
  useRef,
} from 'react'
import type { StyleProp, TextStyle, ViewStyle } from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { Wheel } from './Wheel'

interface ItemProps {
  label: string | number
  value: any
}

interface WheelPickerHandle {
  getValue(): any
}

interface WheelPickerProps {
  selectedValue?: any
  onValueChange?: (value: any, index: number) => void
  /** `WheelPicker.Item` elements. */
  children?: ReactNode
  enabled?: boolean
  style?: StyleProp<ViewStyle>
  itemStyle?: StyleProp<TextStyle>
  accessibilityLabel?: string
  testID?: string
  ref?: Ref<WheelPickerHandle>
}

/** Carries a row of the wheel and draws nothing itself. */
const Item = (_row: ItemProps) => null

const isSame = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((label, index) => label === b[index])

/** A wheel of values. Downloaded panels use it: its properties keep their names and meanings. */
export const WheelPicker = Object.assign(
  function WheelPicker({ children, onValueChange, itemStyle, ref, ...props }: WheelPickerProps) {
    const items = Children.toArray(children)
      .filter((child) => isValidElement(child))
      .map((child) => (child as ReactElement<ItemProps>).props)
    const controlled = 'selectedValue' in props
    const { selectedValue, ...others } = props
    useImperativeHandle(ref, () => ({ getValue: () => (controlled ? selectedValue : items[0]?.value) }))

    // Keeps the array as long as its texts are the same, so that the memoised wheel doesn't rerender.
    const labels = useRef<string[]>([])
    const now = items.map(({ label }) => String(label))
    if (!isSame(labels.current, now)) labels.current = now

    const latest = useLatest((index: number) => onValueChange?.(items[index].value, index))
    const onChange = useCallback((index: number) => latest.current(index), [])
    return (
      <Wheel
        {...others}
        labels={labels.current}
        index={controlled ? items.findIndex(({ value }) => value === selectedValue) : undefined}
        onChange={onChange}
        textStyle={itemStyle}
      />
    )
  },
  { Item },
)
