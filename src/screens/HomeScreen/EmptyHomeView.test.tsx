/*
 * Follows the empty home through its three states with fake timers: placeholder cards while
 * loading, a retry button after the longest wait, and the add button once the homes have answered.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { StoresContext } from '@/stores/context'
import { EmptyHomeView } from './EmptyHomeView'

// This promise never resolves, so work that waits for a frame doesn't start during the test.
jest.mock('@/config/utils/frame', () => ({ afterFrame: () => new Promise(() => {}) }))
jest.mock('@/screens/HomeScreen/shortcuts/HomeBannerCarousel', () => ({ HomeBannerCarousel: () => null }))
jest.mock('@/screens/HomeScreen/shortcuts/FeedingShortcutsCard', () => ({ FeedingShortcutsCard: () => null }))
jest.mock('@/screens/HomeScreen/shortcuts/ExploreSection', () => ({ ExploreSection: () => null }))

test('when the homes don’t arrive, a button requests them again', async () => {
  jest.useFakeTimers()
  // Without a log-in the view would count as ready at once.
  globals.token = 'token'
  const homes = observable({ data: [], curHome: {}, answered: undefined as boolean | undefined })
  const onRefresh = jest.fn(async () => {})
  const { getByTestId, queryByTestId } = render(
    <StoresContext value={{ homes, language: { key: 'zh' } } as never}>
      <EmptyHomeView onRefresh={onRefresh} />
    </StoresContext>,
  )
  getByTestId('LOADING_CARDS')
  expect(queryByTestId('RETRY')).toBeNull()
  // Matches `LONGEST_WAIT` in the view.
  act(() => jest.advanceTimersByTime(12_000))
  await act(async () => fireEvent.click(getByTestId('RETRY')))
  expect(onRefresh).toHaveBeenCalledTimes(1)

  act(() =>
    runInAction(() => {
      // `data` is still empty: the answer alone makes the view ready.
      homes.answered = true
    }),
  )
  getByTestId('ADD_DEVICE_BUTTON')
  jest.useRealTimers()
})
