// The simulated phone: the app in a frame, and the phone's own calendar, album and other apps.
import { element, input, place, press, select, text, ticked } from './elements.js'

// --- The app, where the window has room for it

const desk = matchMedia('(min-width: 700px) and (min-height: 500px)')
const frame = Object.assign(element('iframe'), {
  name: 'app',
  title: 'The app',
  allow: 'autoplay; camera; clipboard-read; clipboard-write; fullscreen; geolocation; microphone',
})
const start = (address = '/') => frame.contentWindow.location.replace(address)
const startAgain = () => press('Start the app again', () => start())

frame.addEventListener('load', () => {
  const page = frame.contentDocument
  // When the app closes itself, `exit` of src/platform/appLife leaves an empty page in browsers.
  place('closed').hidden = page?.URL !== 'about:blank'
  // In a scaled frame some browsers draw mirrored parts of the page instead of a blur.
  page?.head.append(element('style', '', '* { backdrop-filter: none !important }'))
})
place('closed').append(startAgain())

function showApp() {
  if (!desk.matches || frame.isConnected) return
  frame.src = location.hash.slice(1) || '/'
  place('phone').append(frame)
}
showApp()
desk.addEventListener('change', showApp)

place('alone').onclick = (event) => {
  event.preventDefault()
  open('/?alone', '_blank', 'noopener,width=390,height=844')
}

place('phoneKeys').append(
  press('Home button', () => {
    frame.contentWindow.location.hash = 'home'
  }),
  startAgain(),
)

/** Closes the app and deletes its data; the settings of the phone itself stay. */
async function empty() {
  // A running app would store its data again.
  if (frame.isConnected) {
    const left = new Promise((done) => frame.addEventListener('load', done, { once: true }))
    start('about:blank')
    await left
  }
  await new Promise((done) => {
    const request = indexedDB.deleteDatabase('app')
    request.onsuccess = request.onerror = request.onblocked = done
  })
  const stays = (key) => key.startsWith('phone.') || ['languageKey', 'firstUseAppKey'].includes(key)
  for (const key of Object.keys(localStorage)) if (!stays(key)) localStorage.removeItem(key)
}

/** Starts the app with these entries in its storage. */
function startWith(stored) {
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value)
  if (frame.isConnected) start()
  else location.href = '/'
}

/** Starts the app on its log-in page with this number and country: `lastLogIn` has them as the app stores them. */
export async function fillLogIn(lastLogIn) {
  await empty()
  startWith(lastLogIn)
}

/** Starts the app with somebody logged in. */
export async function openFor(uid, lastLogIn) {
  await empty()
  const session = await fetch(`/sandbox/sessions/${uid}`, { method: 'POST' })
  startWith({ ...lastLogIn, ...(await session.json()) })
}

/** The phone number that the app in this browser last logged in with, or was to log in with. */
export const ownNumber = () => localStorage.getItem('phoneCode') + localStorage.getItem('account')

/** Types a code into the app's field for it; without one it is copied. */
export function typeCode(code) {
  const field = frame.contentDocument?.querySelector('input[autocomplete="one-time-code"]')
  if (!field) return navigator.clipboard?.writeText(code)
  // React ignores a value that is set in the ordinary way.
  const { set } = Object.getOwnPropertyDescriptor(frame.contentWindow.HTMLInputElement.prototype, 'value')
  set.call(field, code)
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/** Starts the app on another day, with somebody logged in. */
export async function travel(day, uid) {
  await empty()
  const session = await fetch(`/sandbox/days/${day}/${uid}`, { method: 'POST' })
  startWith(await session.json())
}

// --- Its calendar and album

const stored = (key, otherwise) => JSON.parse(localStorage.getItem(key)) ?? otherwise
function store(key, value) {
  localStorage.setItem(key, JSON.stringify(value))
  drawCalendar()
}
const changeEvents = (change) => store('phone.calendar', change(stored('phone.calendar', [])))

/** A moment in the format of `datetime-local` fields. */
const local = (moment) =>
  new Date(moment - new Date(moment).getTimezoneOffset() * 60000).toISOString().slice(0, 16)
const moved = (event, to) => ({
  ...event,
  start: to.toISOString(),
  end: new Date(+to + (new Date(event.end) - new Date(event.start))).toISOString(),
})

function eventCard(event) {
  const when = input('datetime-local', local(+new Date(event.start)), `When: ${event.title}`)
  when.onchange = () =>
    when.value &&
    changeEvents((all) => all.map((one) => (one.id === event.id ? moved(one, new Date(when.value)) : one)))
  const remove = press('Delete', () => changeEvents((all) => all.filter(({ id }) => id !== event.id)))
  return element(
    'div',
    'card',
    element('b', '', event.title),
    text(event.notes),
    element('div', 'row', when, remove),
  )
}

function rightTo(permission, name, ways) {
  const choices = [['', `The app has to ask for ${name}`], ...ways]
  const choose = (value) =>
    store('phone.permissions', { ...stored('phone.permissions', {}), [permission]: value || undefined })
  const node = select(`Whether the app may use ${name}`, choices, '', choose)
  const draw = () => {
    const status = stored('phone.permissions', {})[permission]
    node.value = ways.some(([value]) => value === status) ? status : ''
  }
  return { node, draw }
}
const rights = [
  rightTo('calendar', 'the calendar', [
    ['granted', 'The app may use the calendar'],
    ['blocked', 'The app may not use the calendar'],
  ]),
  rightTo('photoLibrary', 'the album', [
    ['granted', 'The app may use the album'],
    ['limited', 'The app may see some pictures of the album'],
    ['blocked', 'The app may not use the album'],
  ]),
]

function addEvent() {
  const title = prompt('What is it?', 'Lunch with grandma')
  const begin = new Date(new Date().setHours(12, 0, 0, 0) + 86400000)
  const event = { id: `own-${Date.now()}`, title, notes: '', start: begin, end: new Date(+begin + 3600000) }
  if (title) changeEvents((all) => [...all, event])
}
place('calendarTools').append(rights[0].node, press('Add an event of your own', addEvent))

let shownCalendar
function drawCalendar() {
  for (const { draw } of rights) draw()
  const now = localStorage.getItem('phone.calendar')
  if (now === shownCalendar) return
  shownCalendar = now
  const events = stored('phone.calendar', []).sort((a, b) => new Date(a.start) - new Date(b.start))
  place('calendar').replaceChildren(
    ...(events.length ? events.map(eventCard) : [element('p', '', 'Nothing is planned.')]),
  )
}
drawCalendar()
window.addEventListener('storage', drawCalendar)

const keep = (key, value) => (value ? localStorage.setItem(key, value) : localStorage.removeItem(key))
const room = input('checkbox', !localStorage.getItem('phone.albumFull'))
room.onchange = () => keep('phone.albumFull', !room.checked && '1')
place('phoneAlbum').append(rights[1].node, ticked(room, 'The album has room for more pictures'))

// --- Newer versions of the app, and the shops that have them

function releaseCard({ channel, title, ...release }) {
  const { version = '', upgrade_tips = '', force_update = false, popup = true, popup_frequency = 0 } = release
  const fields = {
    version: input('text', version, `${title}: version`),
    upgrade_tips: input('text', upgrade_tips, `${title}: what is new`),
    force_update: input('checkbox', force_update),
    popup: input('checkbox', popup),
    popup_frequency: input('number', popup_frequency, `${title}: hours between two windows`),
  }
  fields.version.placeholder = 'Nothing newer, or such as 9.0.0'
  fields.upgrade_tips.placeholder = 'What is new'
  const read = ({ type, checked, value }) =>
    type === 'checkbox' ? checked : type === 'number' ? Number(value) : value.trim()
  const publish = () => {
    const values = Object.entries(fields).map(([name, field]) => [name, read(field)])
    const body = JSON.stringify(Object.fromEntries(values))
    loadReleases(`/sandbox/releases/${channel}`, { method: 'POST', body })
  }
  const node = element(
    'div',
    'card',
    element('b', '', title),
    fields.version,
    fields.upgrade_tips,
    ticked(fields.force_update, 'Required update'),
    ticked(fields.popup, 'Its window comes up by itself'),
    element('p', '', 'At most once in so many hours:'),
    fields.popup_frequency,
    element('div', 'row', press('Publish', publish, 'own')),
  )
  return Object.assign(node, { id: `release-${channel}` })
}

async function loadReleases(address, options) {
  const { channels, delivery } = await fetch(address, options).then((answer) => answer.json())
  place('releases').replaceChildren(...channels.map(releaseCard))
  const choose = (value) => loadReleases(`/sandbox/deliveries/${value}`, { method: 'POST' })
  place('deliveries').replaceChildren(
    select('How the package comes', delivery.choices, delivery.chosen, choose),
  )
}
loadReleases('/sandbox/releases')

const SHOPS = [
  ['browser', 'The app came from Google Play'],
  ['default', 'The app came from the phone’s app market'],
  ['ios', 'It is an iPhone: the app came from the App Store'],
]
const shop =
  localStorage.getItem('phone.system') === 'ios'
    ? 'ios'
    : (localStorage.getItem('phone.storeChannel') ?? 'browser')
place('phoneShop').append(
  select('Where the app came from', SHOPS, shop, (value) => {
    keep('phone.system', value === 'ios' && 'ios')
    keep('phone.storeChannel', value === 'default' && 'default')
  }),
)

const APPS = {
  play: 'Google Play',
  market: 'App market',
  appStore: 'App Store',
  'com.amazon.dee.app': 'Alexa',
  'com.google.android.apps.chromecast.app': 'Google Home',
  'com.xiaomi.smarthome': 'Mi Home',
  'com.alibaba.ailabs.tg': 'Tmall Genie',
  'com.xiaodu.smartspeaker': 'Xiaodu',
  'com.tencent.mm': 'WeChat',
  'com.ss.android.ugc.aweme': 'Douyin',
}
const missing = () => (localStorage.getItem('phone.missingApps') ?? '').split(',').filter(Boolean)
function appBox([name, label]) {
  const box = input('checkbox', !missing().includes(name))
  box.onchange = () =>
    keep(
      'phone.missingApps',
      [...missing().filter((one) => one !== name), ...(box.checked ? [] : [name])].join(),
    )
  return ticked(box, `Has ${label}`)
}
place('phoneApps').append(
  ...Object.entries(APPS).map(appBox),
  press('Install the built version again', () => keep('phone.appVersion')),
)
