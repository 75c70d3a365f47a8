import { act, render } from '@testing-library/react'
import { Animated, Text } from 'react-native'
import { Toast } from '@/services/toast'
import { Messages } from './Messages'
import { QModal } from './QModal'

/** In tests movements end at once; the banner's lasts as long as it is to be read. */
function stays() {
  let timer: ReturnType<typeof setTimeout>
  const start: Animated.CompositeAnimation['start'] = (done) => {
    timer = setTimeout(() => done?.({ finished: true }), 2000)
  }
  return { start, stop: () => clearTimeout(timer), reset() {} }
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.spyOn(Animated, 'sequence').mockImplementation(stays)
})
afterEach(() => {
  act(Toast.hide)
  jest.useRealTimers()
})

const later = (time: number) => act(() => jest.advanceTimersByTime(time))

/** The texts of the page and of each window over it, from below. */
const seen = () => [...document.querySelectorAll('body > div')].map(({ textContent }) => textContent)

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

test('a banner is read above all that is open, also when that changes meanwhile', () => {
  const page = render(screen(''))
  Toast.error('No such name', '')
  later(100)
  const steps = ['', 'sheet', 'sheet dialog', 'sheet', ''].map((open) => {
    page.rerender(screen(open))
    later(300)
    return seen()
  })
  expect(steps).toEqual([
    ['No such name'],
    ['', 'sheet No such name'],
    ['', 'sheet ', 'dialog No such name'],
    ['', 'sheet No such name'],
    ['No such name'],
  ])
  later(3000)
  expect(seen()).toEqual([''])
})

test('the loading box covers what was open, and nobody who is asked something after it', () => {
  const page = render(screen('sheet'))
  act(() => Toast.loading('1 %'))
  page.rerender(screen('sheet dialog'))
  act(() => Toast.loading('2 %'))
  later(300)
  expect(seen()).toEqual(['', 'sheet 2 %', 'dialog '])
  page.rerender(screen('dialog'))
  later(300)
  expect(seen()).toEqual(['2 %', 'dialog '])
  act(Toast.hide)
  expect(page.queryByRole('progressbar')).toBeNull()
})

test('a banner that is said again is read out again', () => {
  const page = render(<Messages />)
  Toast.error('No such code')
  later(100)
  const banner = page.getByRole('alert')
  Toast.error('No such code')
  later(100)
  expect(page.getByRole('alert')).not.toBe(banner)
})
