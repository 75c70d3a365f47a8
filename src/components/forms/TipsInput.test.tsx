/*
 * Renders three fields at once and checks the sizes, styles and instance that callers depend on.
 */
import { render } from '@testing-library/react'
import { Text } from 'react-native'
import { TipsInput } from './TipsInput'

test('panels rely on the height of the row, on a style that replaces the field’s, and on its instance', () => {
  const getInstance = jest.fn()
  // The third field gets a `getInstance` that isn't a function; it must be ignored instead of
  // becoming the ref.
  const page = render(
    <>
      <TipsInput testID="line" getInstance={getInstance} addonBefore={<Text>+86</Text>} />
      <TipsInput testID="area" isTextarea height={100} TipsInputStyle={{ height: 1 }} />
      <TipsInput testID="styled" style={{ width: 50 }} getInstance={'none' as never} />
    </>,
  )
  const look = (id: string) => getComputedStyle(page.getByTestId(id))
  const row = (id: string) => getComputedStyle(page.getByTestId(id).parentElement!)
  expect([row('line').height, look('line').height]).toEqual(['40px', '40px'])
  // The row is 16 higher than its text area, 100 + 16 = 116, and this wins over the height of 1 in
  // `TipsInputStyle`.
  expect([row('area').height, page.getByTestId('area').tagName]).toEqual(['116px', 'TEXTAREA'])
  // A given `style` replaces the field's whole style, so its height of 40 is gone.
  expect([look('styled').width, look('styled').height]).toEqual(['50px', ''])
  expect(getInstance).toHaveBeenCalledWith(page.getByTestId('line'))
  expect(page.getByText('+86')).toBeTruthy()
})
