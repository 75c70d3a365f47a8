import { fireEvent, render, screen } from '@testing-library/react'
import { Row } from './Card'
import { ThemedSwitch } from './ThemedSwitch'

test('a tap on the switch in a row doesn’t press the row', () => {
  const [open, turn] = [jest.fn(), jest.fn()]
  render(
    <Row label="Morning" onPress={open}>
      <ThemedSwitch value={false} onValueChange={turn} />
    </Row>,
  )
  fireEvent.click(screen.getByRole('switch'))
  expect(turn).toHaveBeenCalledWith(true)
  expect(open).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('Morning'))
  expect(open).toHaveBeenCalledTimes(1)
})
