/*
 * Checks on a rendered TaskSettings that REMOVE reports the attributes without the one being
 * edited.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { settings } from '@/config/settings'
import { TaskSettings } from './TaskSettings'

test('a setting is taken out of the timer in its sheet; the others stay', () => {
  const onChange = jest.fn()
  const device = { productKey: settings.products.makerN75.productKey }
  render(<TaskSettings device={device} attrs={{ switch: true, temp_set: 40 }} onChange={onChange} />)
  // The row has to be tapped first, as that tap records which attribute REMOVE takes out.
  fireEvent.click(screen.getByTestId('switch'))
  fireEvent.click(screen.getByTestId('REMOVE'))
  expect(onChange.mock.calls).toEqual([[{ temp_set: 40 }]])
})
