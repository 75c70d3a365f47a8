/*
 * Plays touches on a child of the gesture's wrapper, which they reach by bubbling, and counts the
 * calls of `onDrawn` after the last finger is lifted.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { LogGesture } from './LogGesture'

const fingers = (...heights: number[]) => {
  const touches = heights.map((pageY, identifier) => ({ identifier, pageX: 100 * identifier, pageY }))
  return { touches, changedTouches: touches }
}

/** Only three fingers that are drawn down the screen open the log. */
test.each([
  ['three fingers drawn down', [100, 110, 120], [320, 330, 340], 1],
  ['three fingers drawn a little', [100, 110, 120], [200, 210, 220], 0],
  ['three fingers drawn up', [400, 410, 420], [100, 110, 120], 0],
  ['two fingers drawn down', [100, 110], [400, 410], 0],
])('%s', (_which, from, to, times) => {
  const onDrawn = jest.fn()
  render(
    <LogGesture enabled={() => true} onDrawn={onDrawn}>
      <Text>page</Text>
    </LogGesture>,
  )
  const page = screen.getByText('page')
  fireEvent.touchStart(page, fingers(...from))
  // In the first case the mean height goes from 110 to 330, and 220 is beyond the 200 needed; in
  // the second it only moves by 100.
  fireEvent.touchMove(page, fingers(...to))
  // The fingers aren't all lifted at once.
  fireEvent.touchMove(page, fingers(to[0]))
  fireEvent.touchEnd(page, { ...fingers(to[0]), touches: [] })
  expect(onDrawn).toHaveBeenCalledTimes(times)
})
