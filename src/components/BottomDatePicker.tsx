import { daysOf, digits, withinWheels } from './dateWheels'
import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'
import type { Selection } from './WheelSheet'

const columns = ([year, month]: Selection) => {
  const current = new Date().getFullYear()
  const years = digits(current, current + 2)
  return [years, digits(1, 12), years.includes(year) ? daysOf(year, month) : []]
}

/** A sheet for a day of this year or the next two: its value is the texts of year, month and day. */
export const BottomDatePicker = (props: Omit<OptionWheelSheetProps, 'options'>) => (
  <OptionWheelSheet {...props} columns={columns} correct={withinWheels(columns)} />
)
