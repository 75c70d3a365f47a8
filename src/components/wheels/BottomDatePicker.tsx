import { dayWheels, today, withinWheels } from './dateWheels'
import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'
import type { Selection } from './WheelSheet'

const columns = (date: Selection) => {
  const thisYear = new Date().getFullYear()
  const [years, months, days] = dayWheels(new Date(thisYear, 0, 1), new Date(thisYear + 2, 11, 31))(date)
  return [years, months, years.includes(date[0]) ? days : []]
}

/** A sheet for a day of this year or the next two: its value is the texts of year, month and day. */
export const BottomDatePicker = (props: Omit<OptionWheelSheetProps, 'options'>) => (
  <OptionWheelSheet
    {...props}
    value={props.value ?? today()}
    columns={columns}
    correct={withinWheels(columns)}
  />
)
