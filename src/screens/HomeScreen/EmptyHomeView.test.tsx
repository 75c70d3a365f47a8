import { act, fireEvent, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { StoresContext } from '@/stores/context'
import { EmptyHomeView } from './EmptyHomeView'

jest.mock('@/config/utils/frame', () => ({ afterFrame: () => new Promise(() => {}) }))
jest.mock('./HomeBannerCarousel', () => ({ HomeBannerCarousel: () => null }))
jest.mock('./FeedingShortcutsCard', () => ({ FeedingShortcutsCard: () => null }))
jest.mock('./ExploreSection', () => ({ ExploreSection: () => null }))

test('homes that never answer are asked for again at a touch, whatever the devices do', async () => {
  jest.useFakeTimers()
  globals.isAnonymous = false
  const deviceList = { getDeviceList: jest.fn(() => new Promise(() => {})) }
  const quenmarSdk = { isInit: false, initWithCurrentLanguage: jest.fn(async () => {}) }
  const stores: any = { homes: { data: [], curHome: {} }, deviceList, quenmarSdk, language: { key: 'zh' } }
  const onRetry = jest.fn(async () => {})
  const page = (answered?: boolean) => (
    <StoresContext value={stores}>
      <EmptyHomeView answered={answered} onRetry={onRetry} />
    </StoresContext>
  )
  const { getByTestId, queryByTestId, rerender } = render(page())
  getByTestId('LOADING_CARDS')
  expect(queryByTestId('RETRY')).toBeNull()
  act(() => jest.advanceTimersByTime(12_000))
  await act(async () => fireEvent.click(getByTestId('RETRY')))
  expect(quenmarSdk.initWithCurrentLanguage).toHaveBeenCalled()
  expect(deviceList.getDeviceList).toHaveBeenCalled()
  expect(onRetry).toHaveBeenCalledTimes(1)

  rerender(page(true))
  getByTestId('ADD_DEVICE_BUTTON')
  jest.useRealTimers()
})
