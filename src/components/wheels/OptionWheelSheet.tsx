import type { StyleProp, TextStyle } from 'react-native'
import type { Selection, WheelValue } from './WheelColumns'
import { WheelSheet, type WheelSheetProps } from './WheelSheet'

export interface OptionWheelSheetProps {
  visible?: boolean
  /** The values of every wheel. */
  options?: readonly (readonly WheelValue[])[]
  /** What the wheels show each time the sheet opens. */
  value?: Selection | null
  /** The text beside each wheel. */
  unit?: readonly (string | undefined)[]
  /** Without it the sheet has no buttons. */
  title?: string
  titleStyle?: StyleProp<TextStyle>
  height?: number
  onChange?: (selection: Selection) => void
  onConfirm?: (selection: Selection) => void
  onClose?: () => void
}

/** A sheet with any number of wheels. */
export const OptionWheelSheet = ({
  options = [[]],
  unit,
  height = 308,
  ...props
}: OptionWheelSheetProps & Pick<Partial<WheelSheetProps>, 'columns' | 'correct'>) => (
  <WheelSheet
    columns={() => options}
    {...props}
    height={height}
    hasBar={!!props.title}
    unit={(column) => unit?.[column]}
  />
)
