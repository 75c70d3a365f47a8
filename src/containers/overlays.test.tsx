/*
 * Tests three overlays by rendering them and driving them through `globals` or the stores, the way
 * other code reaches them. Fake timers make the delays exact.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { wechat } from '@/platform/wechat'
import { stores } from '@/stores/registry'
import { MiniProgramShopPrompt } from './MiniProgramShopPrompt'
import { SelectConfigModal } from './SelectConfigModal'
import { TavemiToast } from './TavemiToast'

beforeEach(() => jest.useFakeTimers())
afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
})

/**
 * `act` makes React apply the state changes of the timers that fire before the next line looks at
 * the page.
 */
const later = (time: number) => act(() => jest.advanceTimersByTime(time))

test('a newer message stays for its own time, unless it is tapped', () => {
  const page = render(<TavemiToast />)
  const show = (message: string, delay?: number) =>
    act(() => globals.TavemiToastInstance!.show({ message, delay }))
  // Shown at 1500 ms, this message ends at 3500. It must still be there at 3000, where `getByText`
  // throws if it is missing, and be gone at 4000.
  show('first')
  later(1500)
  show('second')
  later(1500)
  page.getByText('second')
  later(1000)
  expect(page.queryByText('second')).toBeNull()
  // With a delay of a minute, only the tap can be what hides this message 10 ms later.
  show({ code: 500, message: 'third' } as never, 60_000)
  fireEvent.click(page.getByText('third'))
  later(10)
  expect(page.queryByText('third')).toBeNull()
})

test('the chooser returns the whole item, or undefined when it is hidden or opened again', async () => {
  const page = render(<SelectConfigModal />)
  const items = ['A', 'B', 'C'].map((text) => ({
    text,
    icon: { uri: 'blob:1' },
    productConfig: `{"${text}":1}`,
  }))
  // The promise is wrapped in an object because awaiting it directly would wait for an answer
  // before any row is tapped.
  const ask = () => act(async () => ({ answer: globals.selectAppModal!.show(items) }))
  const [first, second] = [await ask(), await ask()]
  fireEvent.click(page.getByText('C'))
  const third = await ask()
  act(() => globals.selectAppModal!.hide())
  expect(await Promise.all([first.answer, second.answer, third.answer])).toEqual([
    undefined,
    items[2],
    undefined,
  ])
})

test('the shop in WeChat only opens after a "yes", which is asked for each time', () => {
  // The launch rejects, so the "Yes" round also checks that the prompt closes when WeChat can't be
  // started.
  const launch = jest.spyOn(wechat, 'launchMiniProgram').mockRejectedValue(new Error('no WeChat'))
  const page = render(<MiniProgramShopPrompt />)
  for (const answer of ['No', 'Yes']) {
    act(() => stores.launchMini.showLaunchAlert())
    fireEvent.click(page.getByText(answer))
    later(300)
    expect(page.queryByText(answer)).toBeNull()
    expect(stores.launchMini.launchAlertVisible).toBe(false)
    expect(launch).toHaveBeenCalledTimes(answer === 'Yes' ? 1 : 0)
  }
})
