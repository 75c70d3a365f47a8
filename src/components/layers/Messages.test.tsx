/*
 * Checks on which layer the banner and the loading box appear while modals open and close, and how
 * long the banner stays. The animations are replaced by plain timers, so that advancing the fake
 * clock moves a banner through its life. Each layer is read as a separate child of the body, which
 * shows where a message sits.
 */
import { act, render } from '@testing-library/react'
import { Animated, Text } from 'react-native'
import { Toast } from '@/services/toast'
import { Messages } from './Messages'
import { QModal } from './QModal'

/** An animation that takes its time, unlike the real ones, which end at once in tests. */
function lasting(duration = 0) {
  // Belongs to this one animation, so stopping it cannot end another. The duration is returned as
  // well, because the mocked sequence adds up those of its steps.
  let timer: ReturnType<typeof setTimeout>
  const start: Animated.CompositeAnimation['start'] = (done) => {
    timer = setTimeout(() => done?.({ finished: true }), duration)
  }
  return { start, stop: () => clearTimeout(timer), reset() {}, duration }
}

// A sequence becomes a single timer of the summed length; its steps are never started themselves.
beforeEach(() => {
  jest.useFakeTimers()
  jest.spyOn(Animated, 'delay').mockImplementation(lasting)
  jest.spyOn(Animated, 'timing').mockImplementation((_value, { duration }) => lasting(duration))
  jest
    .spyOn(Animated, 'sequence')
    .mockImplementation((steps) =>
      lasting((steps as ReturnType<typeof lasting>[]).reduce((sum, { duration }) => sum + duration, 0)),
    )
})
afterEach(() => {
  act(Toast.hide)
  jest.useRealTimers()
})

const later = (time: number) => act(() => jest.advanceTimersByTime(time))

/** The texts of the page and of each layer over it, the lowest first. */
const layerTexts = () => [...document.querySelectorAll('body > div')].map(({ textContent }) => textContent)

/**
 * Opens each modal whose name occurs in the string, so "sheet dialog" opens both, with the dialog
 * on top.
 */
const screen = (open: string) => (
  <>
    <Messages />
    {['sheet', 'dialog'].map((name) => (
      <QModal key={name} visible={open.includes(name)}>
        <Text>{`${name} `}</Text>
      </QModal>
    ))}
  </>
)

// The banner lives 250 + 500 + 1500 = 2250 ms from its first appearance. The last takeover comes
// at 1300 and must run only the remaining 950.
test('the topmost layer shows the banner, also when layers open and close meanwhile, and no longer for that', () => {
  const page = render(screen(''))
  Toast.error('No such name', '')
  later(100)
  const steps = ['', 'sheet', 'sheet dialog', 'sheet', ''].map((open) => {
    page.rerender(screen(open))
    later(300)
    return layerTexts()
  })
  expect(steps).toEqual([
    ['No such name'],
    ['', 'sheet No such name'],
    ['', 'sheet ', 'dialog No such name'],
    ['', 'sheet No such name'],
    ['No such name'],
  ])
  // The clock now stands at 1600 + 1000 = 2600, past 2250. Had the last takeover begun the time
  // anew, the banner would last until 3550.
  later(1000)
  expect(layerTexts()).toEqual([''])
})

// The new text must not lift the box above the dialog, which opened after loading began. When the
// sheet closes, the box falls back to the page.
test('the loading box covers the layers that were open, but no dialog that opens later', () => {
  const page = render(screen('sheet'))
  act(() => Toast.loading('1 %'))
  page.rerender(screen('sheet dialog'))
  act(() => Toast.loading('2 %'))
  later(300)
  expect(layerTexts()).toEqual(['', 'sheet 2 %', 'dialog '])
  page.rerender(screen('dialog'))
  later(300)
  expect(layerTexts()).toEqual(['2 %', 'dialog '])
  act(Toast.hide)
  expect(page.queryByRole('progressbar')).toBeNull()
})

test('screen readers read out a repeated banner again', () => {
  const page = render(<Messages />)
  Toast.error('No such code')
  later(100)
  const banner = page.getByRole('alert')
  Toast.error('No such code')
  later(100)
  // A new element is needed, not just the same text again: an unchanged alert gives a browser's
  // screen reader nothing to announce.
  expect(page.getByRole('alert')).not.toBe(banner)
})
