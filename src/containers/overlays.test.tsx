import { act, fireEvent, render } from '@testing-library/react'
import { Animated } from 'react-native'
import { globals } from '@/config/globals'
import { wechat } from '@/platform/wechat'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'
import { DropdownToast } from './DropdownToast'
import { LoadingOverlay } from './LoadingOverlay'
import { MiniProgramShopPrompt } from './MiniProgramShopPrompt'
import { SelectConfigModal } from './SelectConfigModal'
import { TavemiToast } from './TavemiToast'

beforeEach(() => jest.useFakeTimers())
afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
})

const later = (time: number) => act(() => jest.advanceTimersByTime(time))

test('the loading box keeps nothing of its last text', () => {
  const page = render(<LoadingOverlay />)
  act(() => Toast.loading('Sending'))
  page.getByText('Sending')
  act(() => Toast.loading())
  expect(page.getByRole('progressbar').textContent).toBe('')
  act(() => Toast.hide())
  expect(page.queryByRole('progressbar')).toBeNull()
})

test('a banner stays, though what was hidden just before only goes when a slow phone gets to it', () => {
  const ends: jest.Mock[] = []
  const slowly = () => {
    const end = jest.fn()
    ends.push(end)
    return { start: end.mockImplementation, stop: end.mockReset, reset() {} } as Animated.CompositeAnimation
  }
  jest.spyOn(Animated, 'timing').mockImplementation(slowly)
  jest.spyOn(Animated, 'sequence').mockImplementation(slowly)
  const page = render(<DropdownToast />)
  Toast.error('No such code')
  Toast.hide()
  act(() => {
    jest.advanceTimersByTime(100)
    ends[0]({ finished: true })
  })
  const banner = page.getByRole('alert')
  // Said again, it is read out again.
  Toast.error('No such code')
  later(100)
  expect(page.getByRole('alert')).not.toBe(banner)
  act(() => ends.at(-1)!({ finished: true }))
  expect(page.queryByText('No such code')).toBeNull()
})

test('an older message’s time doesn’t end a newer one; a tap does', () => {
  const page = render(<TavemiToast />)
  const show = (message: string, delay?: number) =>
    act(() => globals.TavemiToastInstance!.show({ message, delay }))
  show('first')
  later(1500)
  show('second')
  later(1500)
  page.getByText('second')
  later(1000)
  expect(page.queryByText('second')).toBeNull()
  show('third', 60_000)
  fireEvent.click(page.getByText('third'))
  later(10)
  expect(page.queryByText('third')).toBeNull()
})

test('a chooser gives back the whole item; hidden or asked anew it answers with nothing', async () => {
  const page = render(<SelectConfigModal />)
  const items = ['A', 'B', 'C'].map((text) => ({
    text,
    icon: { uri: 'blob:1' },
    productConfig: `{"${text}":1}`,
  }))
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

test('the way to the shop is asked for each time, and opens only after a yes', () => {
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
