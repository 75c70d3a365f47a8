import { CONNECTED, membersOf, type Values } from '../members.ts'
import { callApp, callService, onApp, tell } from './app.ts'
import { type TextKey, textsIn } from './texts.ts'

/** In the order of the values of `work_mode`, with the data point that holds the minutes of each. */
const PROGRAMMES: [label: TextKey, time: string][] = [
  ['auto', 'auto_time'],
  ['disinfect', 'disinfection_time'],
  ['dry', 'dry_time'],
]
const STORING = 2
const STEP = 5
const LONGEST = 240

let props: any = {}
let texts = textsIn()
let data: Values = {}
let isOn = false
/** What is chosen while it stands still. */
let chosen = 0

const get = (id: string) => document.getElementById(id)!
const send = (values: Values) => callService('sendCmd', values)

function make<Name extends 'button' | 'div' | 'span' | 'b'>(name: Name, onClick?: () => void) {
  const element = document.createElement(name)
  if (onClick) element.onclick = onClick
  return element
}

// Made once: a finger may rest on them while the appliance tells something new.
const choices = PROGRAMMES.map((_, i) =>
  make('button', () => {
    chosen = i
    if (isOn) send({ work_mode: i })
    draw()
  }),
)
const rows = PROGRAMMES.map(([, name]) => {
  const change = (by: number) => () =>
    send({ [name]: Math.min(LONGEST, Math.max(STEP, (data[name] ?? 0) + by)) })
  const row = {
    title: make('span'),
    less: make('button', change(-STEP)),
    value: make('b'),
    more: make('button', change(STEP)),
  }
  row.less.textContent = '−'
  row.more.textContent = '+'
  return row
})

function stateNow(isReached: boolean, minutes: number) {
  if (!isReached) return texts.away
  if (minutes) return texts.minutes
  return isOn && data.status === STORING ? texts.storing : texts.idle
}

function draw() {
  const members = membersOf({ ...props, callService: () => false })
  const reached = members.filter(({ reach }) => reach === CONNECTED)
  const may = props.canCtrl && reached.length > 0
  data = (reached.find((member) => member.data.switch) ?? reached[0] ?? members[0])?.data ?? {}
  isOn = reached.length > 0 && Boolean(data.switch)
  const minutes = isOn && data.status !== STORING ? (data.work_remain_time ?? 0) : 0
  const mode = isOn ? data.work_mode : chosen

  get('figure').textContent = minutes ? String(minutes) : ''
  get('state').textContent = stateNow(reached.length > 0, minutes)
  const isFaulty = reached.some((member) => member.isFaulty)
  get('hint').textContent = isFaulty ? texts.faulty : props.canCtrl ? '' : texts.viewOnly
  const whole = data[PROGRAMMES[mode]?.[1]] || minutes
  get('left').style.strokeDasharray = `${minutes && Math.min(100, (100 * minutes) / whole)} 100`

  for (const [i, choice] of choices.entries()) {
    choice.textContent = texts[PROGRAMMES[i][0]]
    choice.disabled = !may
    choice.setAttribute('role', 'radio')
    choice.setAttribute('aria-checked', String(i === mode))
  }
  const start = get('start') as HTMLButtonElement
  start.textContent = isOn ? texts.stop : texts.start
  start.disabled = !may
  get('toTimes').textContent = texts.times

  for (const [i, { title, less, value, more }] of rows.entries()) {
    const [label, name] = PROGRAMMES[i]
    title.textContent = texts[label]
    value.textContent = `${data[name] ?? '–'} ${texts.minute}`
    less.setAttribute('aria-label', `${texts[label]}: ${texts.less}`)
    more.setAttribute('aria-label', `${texts[label]}: ${texts.more}`)
    less.disabled = !may || data[name] <= STEP
    more.disabled = !may || data[name] >= LONGEST
  }
}

/** The second page lies behind a "#", so that the history leads back from it. */
function show() {
  const isTimes = location.hash === '#times'
  get('now').hidden = isTimes
  get('times').hidden = !isTimes
  tell('onNavigationStateChange', { canGoBack: isTimes })
}

async function openMenu() {
  const groups: { title: string; onPress: unknown }[][] = await callService('getUniversalMenu')
  const menu = get('menu')
  const close = () => {
    menu.hidden = true
  }
  const item = (title: string, onPress?: unknown) => {
    const button = make('button', () => {
      close()
      if (onPress) callApp(onPress)
    })
    button.textContent = title
    return button
  }
  const lists = groups.map((items) => {
    const list = make('div')
    list.append(...items.map(({ title, onPress }) => item(title, onPress)))
    return list
  })
  menu.replaceChildren(...lists, item(texts.cancel))
  menu.onclick = ({ target }) => target === menu && close()
  menu.hidden = false
}

get('programmes').append(...choices)
get('times').append(
  ...rows.map((row) => {
    const element = make('div')
    element.className = 'row'
    element.append(...Object.values(row))
    return element
  }),
)
get('start').onclick = () => send(isOn ? { switch: false } : { switch: true, work_mode: chosen })
get('toTimes').onclick = () => {
  location.hash = 'times'
}
onApp({
  updateData(news) {
    props = news
    texts = textsIn(news.localeLanguage)
    document.documentElement.lang = news.localeLanguage
    draw()
  },
  goBack: () => history.back(),
  onMore: openMenu,
})
window.addEventListener('hashchange', show)
show()
