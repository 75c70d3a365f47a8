import { dayWheels, today, withinWheels } from './dateWheels'
import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'
import type { Selection } from './WheelSheet'

const columns = (date: Selection) => {
  const now = new Date()
  return dayWheels(new Date(now.getFullYear() - 100, 0, 1), now)(date)
}

/** A sheet for a day of the last hundred years: its value is the texts of year, month and day. */
export const BirthdayBottomDatePicker = (props: Omit<OptionWheelSheetProps, 'options'>) => (
  <OptionWheelSheet
    {...props}
    value={props.value ?? today()}
    columns={columns}
    correct={withinWheels(columns)}
  />
)
