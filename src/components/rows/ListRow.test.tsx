/*
 * Checks how a list row looks and reacts with and without `onPress`, and when it is disabled.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { ListRow } from './ListRow'

// `Version {2}` arrives as two children, a string and a number; finding "Version 2" shows that the
// row joins them into one text.
test('a row without `onPress` isn’t dimmed when it is disabled, and shows no end icon', () => {
  render(
    <ListRow testID="row" disabled arrow rightIcon={<Text>end</Text>}>
      Version {2}
    </ListRow>,
  )
  expect(screen.getByText('Version 2')).toBeTruthy()
  expect(screen.queryByText('end')).toBeNull()
  expect(getComputedStyle(screen.getByTestId('row')).opacity).toBe('')
})

// The same row is drawn again enabled, so the single call counted at the end comes from the second
// click.
test('a disabled row is dim and can’t be pressed', () => {
  const press = jest.fn()
  const row = (disabled: boolean) => (
    <ListRow testID="row" onPress={press} disabled={disabled} rightIcon={<Text>end</Text>}>
      Rooms
    </ListRow>
  )
  const { rerender } = render(row(true))
  fireEvent.click(screen.getByText('Rooms'))
  expect(press).not.toHaveBeenCalled()
  expect(getComputedStyle(screen.getByTestId('row')).opacity).toBe('0.6')
  rerender(row(false))
  fireEvent.click(screen.getByText('Rooms'))
  expect(press).toHaveBeenCalledTimes(1)
  expect(screen.getByText('end')).toBeTruthy()
})
