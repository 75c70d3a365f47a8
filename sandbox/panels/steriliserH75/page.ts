import { CONNECTED, membersOf, type Values } from '../members.ts'
import { demoAppliance } from '../parts/demoAppliance.ts'
import { callService, onApp, post } from './app.ts'
import { button, get, make } from './dom.ts'
import { openMenu } from './menu.ts'
import { type TextKey, textsIn } from './texts.ts'
import { showTimers } from './timers.ts'

/** In the order of the values of `work_mode`, with the data point that holds the minutes of each. */
const PROGRAMMES: [label: TextKey, time: string][] = [
  ['auto', 'auto_time'],
  ['disinfect', 'disinfection_time'],
  ['dry', 'dry_time'],
]
const STORING = 2
const STEP = 5
const LONGEST = 240
/** Milliseconds without taps after "start" has become "stop" or back: a double tap would undo itself. */
const DOUBLE_TAP_TIME = 300
/** Milliseconds that the steriliser has to report its state, which it is asked for at each return to the app. */
const REPORT_TIME = 400

let props: any = {}
let t = textsIn('zh')
/** As last reported. */
let data: Values = {}
/** Also true if the steriliser doesn't report its state, after a moment for that: it can only be stopped then. */
let isOn = false
let unknownSince = 0
/** The programme that is chosen while the steriliser is off. */
let chosen = 0
/** The simulated appliance of a demo. */
let demo: ReturnType<typeof demoAppliance> | undefined
let tapGuard: ReturnType<typeof setTimeout> | undefined

const send = (values: Values) => (demo ? demo.command(values) : callService('sendCmd', values))

// Created once, not at each redraw: a finger may rest on one of them.
const choices = PROGRAMMES.map((_, i) =>
  button('', () => {
    chosen = i
    // The command would restart a programme that is running.
    if (isOn && data.work_mode !== i) send({ work_mode: i })
    draw()
  }),
)
const rows = PROGRAMMES.map(([, name]) => {
  const change = (by: number) => () => send({ [name]: Math.min(LONGEST, Math.max(STEP, data[name] + by)) })
  return {
    title: make('span'),
    less: button('−', change(-STEP)),
    value: make('b'),
    more: button('+', change(STEP)),
  }
})

function stateText(isReached: boolean, minutes: number) {
  if (!isReached) return t('away')
  if (data.switch === undefined) return t('loading')
  if (minutes) return t('minutes')
  return t(isOn && data.status === STORING ? 'storing' : 'idle')
}

function draw() {
  const panelProps = demo ? demo.within(props) : props
  const members = membersOf({ ...panelProps, callService: () => false })
  const reached = members.filter(({ reach }) => reach === CONNECTED)
  const may = props.canCtrl && reached.length > 0
  data = (reached.find(({ shown }) => shown.switch !== false) ?? reached[0] ?? members[0])?.shown ?? {}
  const isKnown = reached.length > 0 && reached.every((member) => member.data.switch !== undefined)
  if (isKnown || !reached.length) unknownSince = 0
  else if (!unknownSince) {
    unknownSince = Date.now()
    setTimeout(draw, REPORT_TIME)
  }
  const isLate = unknownSince > 0 && Date.now() - unknownSince >= REPORT_TIME
  isOn = reached.length > 0 && (data.switch !== false || isLate)
  const minutes = isOn && data.status !== STORING ? (data.work_remain_time ?? 0) : 0
  const mode = isOn ? data.work_mode : chosen

  // Values that may be outdated are pale.
  get('figure').parentElement!.style.opacity = isKnown || !reached.length ? '' : '0.4'
  get('figure').textContent = minutes ? String(minutes) : ''
  get('state').textContent = stateText(reached.length > 0, minutes)
  const isFaulty = reached.some((member) => member.isFaulty)
  get('hint').textContent = isFaulty ? t('faulty') : props.canCtrl ? '' : t('viewOnly')
  const whole = data[PROGRAMMES[mode]?.[1]] || minutes
  // Without any time left, the line's round ends would still show as a dot.
  get('left').style.visibility = minutes ? 'visible' : 'hidden'
  get('left').style.strokeDasharray = `${Math.min(100, (100 * minutes) / whole)} 100`

  for (const [i, choice] of choices.entries()) {
    choice.textContent = t(PROGRAMMES[i][0])
    choice.disabled = !may || !isKnown
    choice.setAttribute('role', 'radio')
    choice.setAttribute('aria-checked', String(i === mode))
  }
  const start = get('start') as HTMLButtonElement
  const label = t(isOn ? 'stop' : 'start')
  if (start.textContent !== label) {
    clearTimeout(tapGuard)
    start.style.pointerEvents = 'none'
    tapGuard = setTimeout(() => {
      start.style.pointerEvents = ''
    }, DOUBLE_TAP_TIME)
  }
  start.textContent = label
  start.disabled = !may || (!isKnown && !isOn)
  get('toTimes').textContent = t('times')

  for (const [i, { title, less, value, more }] of rows.entries()) {
    const [label, name] = PROGRAMMES[i]
    title.textContent = t(label)
    value.textContent = `${data[name] ?? '–'} ${t('minute')}`
    less.setAttribute('aria-label', `${t(label)}: ${t('less')}`)
    more.setAttribute('aria-label', `${t(label)}: ${t('more')}`)
    // Also true while the value isn't known.
    less.disabled = !may || !isKnown || !(data[name] > STEP)
    more.disabled = !may || !isKnown || !(data[name] < LONGEST)
  }
}

/** Shows the page that the address names after "#": so the browser's history leads back from it. */
function show() {
  const pageId = location.hash.slice(1) || 'now'
  for (const page of document.querySelectorAll('main')) page.hidden = page.id !== pageId
  if (pageId === 'timers') void showTimers(props.localeLanguage)
  post('onNavigationStateChange', { canGoBack: pageId !== 'now' })
}

get('programmes').append(...choices)
get('times').append(...rows.map((row) => make('div', { className: 'row' }, ...Object.values(row))))
get('start').onclick = () => send(isOn ? { switch: false } : { switch: true, work_mode: chosen })
get('toTimes').onclick = () => {
  location.hash = 'times'
}
onApp({
  updateData(news) {
    props = news
    t = textsIn(news.localeLanguage)
    document.documentElement.lang = news.localeLanguage
    if (news.device?.isVirtual && !demo) {
      demo = demoAppliance('steriliserH75', draw)
      demo.live()
    }
    draw()
  },
  goBack: () => history.back(),
  onMore: () => openMenu(props),
})
window.addEventListener('hashchange', show)
show()
