/*
 * Checks the standard button and two buttons with rules of their own through what a user would
 * notice: presses that arrive, computed colours and opacity. The tests share one mock for presses
 * and the app-wide theme mode, so both have to be put back between tests.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { ThemeManager } from '@/theme/ThemeManager'
import { DeleteButton } from './DeleteButton'
import { QButton } from './QButton'

const onPress = jest.fn()
// Without this, presses from an earlier test would add to the counts of the next.
beforeEach(() => jest.clearAllMocks())

test('a button takes presses only while it is enabled, and shows an element in place of a text', () => {
  const page = render(<QButton testId="GO" text="Go" onPress={onPress} disabled />)
  // A function, so that the style is read anew after the button is rendered again.
  const opacity = () => getComputedStyle(page.getByTestId('GO')).opacity
  fireEvent.click(page.getByText('Go'))
  expect([onPress.mock.calls.length, opacity()]).toEqual([0, '0.5'])
  page.rerender(<QButton testId="GO" text={<View testID="icon" />} onPress={onPress} />)
  fireEvent.click(page.getByTestId('icon'))
  // One call with an empty argument list: the button keeps the press event to itself.
  expect([onPress.mock.calls, opacity()]).toEqual([[[]], '1'])
})

test('the delete button is red whatever colour the caller gives, and readable in dark mode', () => {
  const page = render(<DeleteButton testId="DELETE" text="Delete" style={{ backgroundColor: 'green' }} />)
  // `act` lets the rendering that follows the change of mode finish before the colours are read.
  act(() => ThemeManager.selectMode('dark'))
  expect(getComputedStyle(page.getByTestId('DELETE')).backgroundColor).toBe('rgb(249, 78, 81)')
  expect(getComputedStyle(page.getByText('Delete')).color).toBe('rgb(25, 25, 25)')
  act(() => ThemeManager.selectMode('light'))
})

test('the form button ignores presses while it loads; the text above it still reports them', () => {
  const onSelectPress = jest.fn()
  const form = (isLoading: boolean) => (
    <FormSubmitButton
      title="Send"
      testId="SEND"
      radioText="I agree"
      onSelectPress={onSelectPress}
      onPress={onPress}
      isLoading={isLoading}
    />
  )
  const page = render(form(true))
  fireEvent.click(page.getByTestId('SEND'))
  // Serves as a check, since `getByRole` throws when there is no progress indicator.
  page.getByRole('progressbar')
  fireEvent.click(page.getByText('I agree'))
  expect([onPress.mock.calls.length, onSelectPress.mock.calls.length]).toEqual([0, 1])
  page.rerender(form(false))
  fireEvent.click(page.getByText('Send'))
  expect(onPress).toHaveBeenCalledTimes(1)
})
