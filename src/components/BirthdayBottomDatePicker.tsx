import { dayWheels, withinWheels } from './dateWheels'
import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'
import type { Selection } from './WheelSheet'

const columns = (date: Selection) => {
  const today = new Date()
  return dayWheels(new Date(today.getFullYear() - 100, 0, 1), today)(date)
}

/** A sheet for a day of the last hundred years: its value is the texts of year, month and day. */
export const BirthdayBottomDatePicker = (props: Omit<OptionWheelSheetProps, 'options'>) => (
  <OptionWheelSheet {...props} columns={columns} correct={withinWheels(columns)} />
)
