/*
 * Draws a floating window for controlling a pump, and a notification with one button, as plain
 * elements over the page. The window is built once, kept in `open` and refilled by later calls of
 * `drawWindow`. A press only reports an event with the wanted values through `press`; the display
 * changes when the caller draws again with a new state. The notification has no such variable: it
 * is found by its element id and rebuilt on each call.
 */
import type { PumpIslandState } from '../pumpIsland/types'
import { returnToApp } from './homeScreen'
import { BLUE, element, say } from './otherAppPage'

/**
 * The shown level is `levelRaw` in whole hundreds: 250 shows as 2, and 1299 is the highest value
 * that still shows as 12.
 */
const LEVEL_STEP = 100
const MAX_LEVEL = 1299
const MAX_LEVEL_IN_MODE_4 = 900

interface ShownPump {
  name: string
  state: PumpIslandState
  press: (event: string, values: object) => void
}

/**
 * The z-index is above the 2147483000 of `openPage`, so that the window and the notification can
 * still be seen and pressed over the simulated home screen.
 */
const box: Partial<CSSStyleDeclaration> = {
  position: 'fixed',
  zIndex: '2147483600',
  top: '12px',
  left: '12px',
  right: '12px',
  maxWidth: '420px',
  margin: '0 auto',
  boxSizing: 'border-box',
  padding: '12px',
  borderRadius: '20px',
  font: '16px/1.4 system-ui, sans-serif',
  boxShadow: '0 8px 24px rgba(0,0,0,.3)',
}

const row = { display: 'flex', alignItems: 'center', gap: '6px' }
/**
 * Without a `minWidth` of 0, a flex item won't shrink below the width of its text, and a long name
 * would squeeze its neighbours instead of ending in an ellipsis.
 */
const oneLine = {
  flex: '1',
  minWidth: '0',
  overflow: 'hidden',
  whiteSpace: 'nowrap',
  textOverflow: 'ellipsis',
}

const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

function button(colours: Partial<CSSStyleDeclaration>) {
  const node = element('button', {
    minWidth: '48px',
    minHeight: '48px',
    padding: '0 9px',
    border: '0',
    borderRadius: '24px',
    whiteSpace: 'nowrap',
    font: 'inherit',
    cursor: 'pointer',
    ...colours,
  })
  node.type = 'button'
  return node
}

const dark = { background: '#3a3340', color: '#f5e9e2' }

/** Creates the floating window, which `fill` then updates: replacing its buttons would lose a press on them. */
function makeWindow() {
  // Set by `fill` and read at the time of a press, so that the handlers act on the latest state.
  // `drawWindow` fills a new window at once, before a press can come.
  let pump: ShownPump
  const name = element('strong', oneLine)
  const time = element('span', { fontVariantNumeric: 'tabular-nums' })
  const power = button(dark)
  const start = button({ background: '#f08a57', color: '#2a1a12', fontWeight: '600', flex: '1' })
  const mode = button(dark)
  const softer = button(dark)
  const level = element('span', { minWidth: '44px', textAlign: 'center' })
  const stronger = button(dark)

  const change = (step: number) => {
    const { workMode, sxhStatus, levelRaw } = pump.state
    const top = workMode === 4 && !sxhStatus ? MAX_LEVEL_IN_MODE_4 : MAX_LEVEL
    // Goes to whole levels: from 250, a step down gives 100 and a step up 300. From 1200, a step
    // up gives 1300, which is cut to 1299 and still shows as 12. Below 100, both buttons give 100.
    const next = (Math.floor(levelRaw / LEVEL_STEP) + step) * LEVEL_STEP
    pump.press('Level', { workMode, levelRaw: Math.max(LEVEL_STEP, Math.min(next, top)) })
  }
  power.onclick = () => pump.press('Power', { powerStatus: !pump.state.powerStatus })
  start.onclick = () => pump.press('Start', { startStatus: !pump.state.startStatus })
  // Goes round from 1 to 2, 3 and 1 again. This button never chooses mode 4, and leads from it to
  // 2.
  mode.onclick = () => pump.press('Mode', { workMode: (pump.state.workMode % 3) + 1 })
  softer.onclick = () => change(-1)
  stronger.onclick = () => change(1)

  const label = (target: HTMLElement, text: string, spoken: string) => {
    target.textContent = text
    target.setAttribute('aria-label', spoken)
  }
  label(softer, '−', say('轻一点', 'Softer'))
  label(stronger, '+', say('强一点', 'Stronger'))

  const card = element('section', { ...box, background: '#221d27', color: '#f5e9e2' }, [
    element('div', row, [name, time, power]),
    element('div', { ...row, marginTop: '8px' }, [start, mode, softer, level, stronger]),
  ])
  card.setAttribute('aria-label', say('吸奶器悬浮窗', 'Pump window'))

  return {
    card,
    fill(next: ShownPump) {
      pump = next
      const { startStatus, workTimeSeconds, workMode, levelRaw } = next.state
      name.textContent = next.name
      // 3725 seconds become 62:05: there are no hours, so long sessions just show more minutes.
      time.textContent = `${twoDigits(workTimeSeconds / 60)}:${twoDigits(workTimeSeconds % 60)}`
      power.textContent = next.state.powerStatus ? say('关机', 'Turn off') : say('开机', 'Turn on')
      start.textContent = startStatus ? say('暂停', 'Pause') : say('开始', 'Start')
      mode.textContent = `${say('模式', 'Mode')} ${workMode}`
      level.textContent =
        levelRaw < LEVEL_STEP ? '–' : `${Math.floor(levelRaw / LEVEL_STEP)} ${say('档', 'lv')}`
    },
  }
}

let open: ReturnType<typeof makeWindow> | undefined

/** Shows or updates the pump's floating window; removes it when called without a pump. */
export function drawWindow(pump?: ShownPump) {
  if (!pump) {
    open?.card.remove()
    open = undefined
    return
  }
  if (!open) {
    open = makeWindow()
    document.body.append(open.card)
  }
  open.fill(pump)
}

interface Notification {
  title: string
  body: string
  button: string
  press: () => void
}

const NOTIFICATION = 'phone-notification'

/** Replaces the notification; removes it when called without one. Its button also opens the app. */
export function drawNotification(notification?: Notification) {
  document.getElementById(NOTIFICATION)?.remove()
  if (!notification) return
  const action = button({ background: '#eef1f6', color: BLUE, fontWeight: '600' })
  action.textContent = notification.button
  // The notification stays after a press until the caller draws again. Without an open home
  // screen, `returnToApp` changes nothing.
  action.onclick = () => {
    notification.press()
    returnToApp()
  }
  const text = element('div', { flex: '1', minWidth: '0' }, [
    element('strong', {}, notification.title),
    element('div', { fontSize: '14px', color: '#555' }, notification.body),
  ])
  const card = element('section', { ...box, ...row, background: '#fff', color: '#222' }, [text, action])
  card.id = NOTIFICATION
  card.setAttribute('aria-label', say('通知', 'Notification'))
  document.body.append(card)
}
