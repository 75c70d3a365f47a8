import { act, render } from '@testing-library/react'
import { observable } from 'mobx'
import { globals } from '@/config/globals'
import { network } from '@/platform/network'
import { StoresContext } from '@/stores/context'
import { ManualConfig } from './ManualConfig'

let page: { focus: () => undefined | (() => void) }
jest.mock('@react-navigation/native', () => ({
  useFocusEffect(focus: typeof page.focus) {
    page = { focus }
  },
}))

const HOTSPOT = 'TAVEMI-31F2'
const home = { NETWORKED_SSID: 'My TAVEMI-home' }
const configModel = { type: 'SOFT_AP', productConfig: { softAPSSIDPrefix: 'TAVEMI-' } } as any
const onJoin = jest.fn()
const dialog = { pause: jest.fn(), start: jest.fn(), checkNetwork: jest.fn() }

beforeEach(() => {
  jest.useFakeTimers()
  globals.NetworkModal = dialog
})
afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
  globals.NetworkModal = undefined
})

/** Opens the page for three seconds with the phone in a Wi-Fi, and returns how often `onJoin` was called. */
async function visit(ssid: string) {
  onJoin.mockClear()
  dialog.start.mockClear()
  jest.spyOn(network, 'wifiName').mockResolvedValue(ssid)
  const leave = page.focus()
  await act(() => jest.advanceTimersByTimeAsync(3000))
  leave?.()
  expect(dialog.start).toHaveBeenCalledTimes(onJoin.mock.calls.length ? 0 : 1)
  return onJoin.mock.calls.length
}

test('a hotspot counts once, until the phone joins it anew or somebody tries again', async () => {
  const stores = { language: observable({ key: 'en' }), configWifi: home }
  const draw = (isRetry: boolean) => (
    <StoresContext.Provider value={stores as never}>
      <ManualConfig configModel={configModel} isRetry={isRetry} onJoin={onJoin} />
    </StoresContext.Provider>
  )
  const { rerender } = render(draw(false))
  const visits = [home.NETWORKED_SSID, 'Grandma', HOTSPOT, HOTSPOT, 'Grandma', HOTSPOT]
  const counts: number[] = []
  for (const ssid of visits) counts.push(await visit(ssid))
  expect(counts).toEqual([0, 0, 1, 0, 0, 1])
  rerender(draw(true))
  expect(await visit(HOTSPOT)).toBe(1)

  // After the page is left, the Wi-Fi isn't polled any more.
  const looks = jest.mocked(network.wifiName).mock.calls.length
  await jest.advanceTimersByTimeAsync(5000)
  expect(network.wifiName).toHaveBeenCalledTimes(looks)
})
