/*
 * Renders the real root with a component that throws, first as an overlay and then as the
 * navigator, to check that error boundaries contain both failures.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { restartApp } from '@/services/restartApp'
import { AppRoot } from './AppRoot'
import { rootState } from './rootState'

jest.mock('./startUp', () => ({ startUp() {} }))
jest.mock('@/services/restartApp', () => ({ restartApp: jest.fn() }))

function Broken(): never {
  throw new Error('no data')
}

test('a failing overlay doesn’t affect the pages; a failing page offers to restart the app', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  rootState.setNavigator(() => <Text>Home</Text>)
  // Overlays draw nothing before this is set, so the broken one would not be tried yet.
  rootState.setFirstPageDrawn()
  render(<AppRoot />)
  act(() => rootState.addOverlays({ Broken }))
  screen.getByText('Home')

  // The confirmation comes from an overlay, so this also shows that the others outlived the broken
  // one.
  act(() => rootState.setNavigator(Broken))
  fireEvent.click(screen.getByTestId('RESTART_RETRY'))
  await act(async () => fireEvent.click(await screen.findByText('Confirm')))
  expect(restartApp).toHaveBeenCalledTimes(1)
})
