import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'
import type { WheelValue } from './WheelColumns'

interface Props extends Omit<OptionWheelSheetProps, 'options' | 'value' | 'unit' | 'onChange'> {
  options?: readonly WheelValue[]
  value?: WheelValue
  unit?: string
  onChange?: (value: any) => void
}

/**
 * A sheet with one wheel. `onChange` gets the value, `onConfirm` a list with it.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const BottomOptionPicker = ({ options = [], value, unit, onChange, ...props }: Props) => (
  <OptionWheelSheet
    {...props}
    options={[options]}
    value={[value]}
    unit={[unit]}
    onChange={([chosen]) => onChange?.(chosen)}
  />
)
