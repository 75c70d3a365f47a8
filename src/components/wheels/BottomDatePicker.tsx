import { type Columns, dayWheels, today, withinWheels } from './dateWheels'
import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'

/** A sheet to choose a day. Its value is a list of texts: year, month and day. */
const daySheet = (columns: Columns) => (props: Omit<OptionWheelSheetProps, 'options'>) => (
  <OptionWheelSheet
    {...props}
    value={props.value ?? today()}
    columns={columns}
    correct={withinWheels(columns)}
  />
)

/** For a day from today to the end of the year after next. */
export const BottomDatePicker = daySheet((date) => {
  const now = new Date()
  return dayWheels(now, new Date(now.getFullYear() + 2, 11, 31))(date)
})

/** For a day of the last hundred years. */
export const BirthdayBottomDatePicker = daySheet((date) => {
  const now = new Date()
  return dayWheels(new Date(now.getFullYear() - 100, 0, 1), now)(date)
})
