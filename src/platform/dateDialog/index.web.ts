/*
 * Shows a page with a date field and resolves once, with the chosen day or with undefined on
 * cancelling. Both buttons finish through `end`, which removes the page first.
 */
import { BLUE, element, openPage, pageButton, say } from '../browser/otherAppPage'
import type { AskDate } from './types'

/**
 * Uses the local day, since `toISOString` would give the one in UTC. 5 March 2027 becomes
 * "2027-03-05", the form that date fields take.
 */
const dayText = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-')

/** Simulates Android's calendar dialog with the browser's date field. */
export const openAndroidDatePicker: AskDate = ({ date, maximumDate }) =>
  new Promise((resolve) => {
    const title = say('选择日期', 'Choose a day')
    const input = element('input', {
      font: 'inherit',
      width: '100%',
      boxSizing: 'border-box',
      padding: '10px',
    })
    Object.assign(input, { type: 'date', value: dayText(date), ariaLabel: title })
    if (maximumDate) input.max = dayText(maximumDate)
    const end = (chosen?: Date) => {
      page.remove()
      resolve(chosen)
    }
    const take = () => {
      const [year, month, day] = input.value.split('-').map(Number)
      // An empty field gives year 0, and a day after `max` fails the validity check; either way
      // the dialog stays open. Months count from 0 in `Date`, hence `month - 1`.
      if (year && input.checkValidity()) end(new Date(year, month - 1, day))
    }
    const colours = { background: 'none', color: BLUE }
    const card = element(
      'div',
      { background: '#fff', borderRadius: '20px', padding: '24px', width: '300px', boxSizing: 'border-box' },
      [
        element('p', { margin: '0 0 16px', fontSize: '17px' }, title),
        input,
        element('div', { display: 'flex', marginTop: '16px' }, [
          pageButton(say('取消', 'Cancel'), colours, () => end()),
          pageButton(say('确定', 'OK'), colours, take),
        ]),
      ],
    )
    const page = openPage(
      title,
      { background: 'rgba(0,0,0,.4)', alignItems: 'center', justifyContent: 'center' },
      [card],
    )
    page.style.display = 'flex'
  })
