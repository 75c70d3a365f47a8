/*
 * Checks when a menu entry's action runs, by opening and closing the menu through clicks and
 * letting fake timers finish each transition.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { Text } from 'react-native'
import { PopoverMenuCard } from './PopoverMenuCard'

jest.useFakeTimers()

test('the chosen action runs once, after the menu has closed; leaving the menu runs none', () => {
  const scan = jest.fn()
  const page = render(
    <PopoverMenuCard items={[{ title: 'Scan', icon: { uri: 'scan.png' }, onPress: scan }]}>
      <Text>Add</Text>
    </PopoverMenuCard>,
  )
  // The control's press may take effect after a delay, so the timers have to run before entries
  // can be found.
  const open = () => {
    fireEvent.click(page.getByText('Add'))
    act(() => jest.runAllTimers())
  }
  open()
  fireEvent.click(page.getByLabelText('Close'))
  act(() => jest.runAllTimers())
  expect(scan).not.toHaveBeenCalled()
  open()
  const entry = page.getByText('Scan')
  fireEvent.click(entry)
  // The second click stands for a double tap, which must not run the action twice.
  fireEvent.click(entry)
  expect(scan).not.toHaveBeenCalled()
  act(() => jest.runAllTimers())
  // Opening and leaving the menu once more shows that the earlier choice isn't kept and repeated.
  open()
  fireEvent.click(page.getByLabelText('Close'))
  act(() => jest.runAllTimers())
  expect(scan).toHaveBeenCalledTimes(1)
})
