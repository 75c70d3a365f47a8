/*
 * Tests the row of a found appliance and the view of the search the way a user meets them: by
 * role, accessible name and visible text. Tables run the row through the states of `ConfigState`;
 * the last test drives the view's timer with a fake clock.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { translate } from '@/config/i18n/translate'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { FoundDeviceRow } from './FoundDeviceRow'
import { ScanRippleView } from './ScanRippleView'

const { Idle, Waiting, Processing, Success, Failure } = ConfigState

/**
 * The first two share a name and differ in their last four digits, 1075 and 2075. The third has a
 * name of its own and therefore shows no digits.
 */
const [pump, twin, other] = ['A4C138001075', 'A4C138002075', 'A4C138003064']
const names = { [pump]: 'Pump', [twin]: 'Pump', [other]: 'Maker' }

test.each([
  ['an idle one is picked', Idle, {}, 'onConfig'],
  ['a waiting one stays', Waiting, {}, undefined],
  ['a waiting one is cancelled', Waiting, { canCancel: true }, 'onCancel'],
  ['a running one is cancelled', Processing, { canCancel: true }, 'onCancel'],
  ['a failed one is tried again', Failure, {}, 'onConfig'],
  ['a finished one stays', Success, { canCancel: true }, undefined],
])('a tap on the icon of a found appliance: %s', (_, configState, settings, called) => {
  const data = { productKey: 'a', mac: pump, name: 'Pump', configState, configPercent: 0 }
  const handlers = { onConfig: jest.fn(), onCancel: jest.fn() }
  render(<FoundDeviceRow data={data} {...settings} {...handlers} />)
  fireEvent.click(screen.getByRole('button'))
  // Looks at both handlers in each case: the expected one was called once, with the entry as its
  // sole argument, and the other not at all. With `undefined` neither may be called.
  for (const [name, handler] of Object.entries(handlers))
    expect(handler.mock.calls).toEqual(name === called ? [[data]] : [])
})

test.each([
  ['Pump', Idle, undefined],
  ['Pump Adding…', Processing, undefined],
  ['Pump Added', Success, undefined],
  ['Pump Couldn’t add the device', Failure, undefined],
  ['Pump Too busy', Failure, { text: 'Too busy' }],
])('a screen reader says "%s"', (name, configState, reason) => {
  const data = { productKey: 'a', mac: pump, name: 'Pump', configState, configPercent: 0, reason }
  render(<FoundDeviceRow data={data} />)
  expect(screen.getByRole('button', { name })).toBeTruthy()
})

test('appliances with the same name also show the end of their MAC address', () => {
  const among = Object.entries(names).map(
    ([mac, name]): ConfigQueueItem => ({ mac, name, productKey: 'a', configState: Idle, configPercent: 0 }),
  )
  const { container } = render(
    among.map((data) => <FoundDeviceRow key={data.mac} data={data} among={among} />),
  )
  expect(container.textContent).toBe('Pump1075Pump2075Maker')
})

test('after ten seconds the search says that nothing was found, until there is something', async () => {
  jest.useFakeTimers()
  // Moves the fake clock within `act`, so that the state changes caused by timers are rendered
  // before the next check.
  const pass = (time: number) => act(async () => void (await jest.advanceTimersByTimeAsync(time)))
  const { rerender } = render(<ScanRippleView />)
  const state = () => (screen.queryByText(translate('未搜索到设备')) ? 'nothing' : 'searching')
  await pass(9900)
  expect(state()).toBe('searching')
  // This makes 10,900 ms in all. The text changes only after the fade that follows the timeout, at
  // about 10,300 ms, so stopping at exactly ten seconds would be too early.
  await pass(1000)
  expect(state()).toBe('nothing')
  rerender(<ScanRippleView hasDevices />)
  expect(state()).toBe('searching')
  // A minute without a change shows that the timer is off, not merely restarted.
  await pass(60_000)
  expect(state()).toBe('searching')
  rerender(<ScanRippleView />)
  await pass(11_000)
  expect(state()).toBe('nothing')
})
