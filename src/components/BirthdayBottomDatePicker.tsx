import { daysOf, digits, withinWheels } from './dateWheels'
import { OptionWheelSheet, type OptionWheelSheetProps } from './OptionWheelSheet'
import type { Selection } from './WheelSheet'

const columns = ([year, month]: Selection) => {
  const today = new Date()
  const thisYear = today.getFullYear()
  const thisMonth = today.getMonth() + 1
  const isOver = +year < thisYear
  return [
    digits(thisYear - 100, thisYear),
    digits(1, isOver ? 12 : thisMonth),
    !isOver && +month === thisMonth ? digits(1, today.getDate()) : daysOf(year, month),
  ]
}

/** A sheet for a day of the last hundred years: its value is the texts of year, month and day. */
export const BirthdayBottomDatePicker = (props: Omit<OptionWheelSheetProps, 'options'>) => (
  <OptionWheelSheet {...props} columns={columns} correct={withinWheels(columns)} />
)
