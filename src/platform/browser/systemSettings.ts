/*
 * Plays the phone's own part in permissions: the dialog that asks for one, and a settings page
 * that also has system-wide switches, Wi-Fi and the kind of phone. Decisions and switches live in
 * localStorage and are read anew on each call, so the dialog, the page and the status functions
 * share them without a cache. `ask` shows the dialog only while the status is "denied"; the
 * settings page writes decisions directly. Both are built on `openPage` and resolve a promise when
 * they close.
 */
import Constants from 'expo-constants'
import { allFeatures, chooseAllFeatures } from '../allFeatures/index.web'
import type { PermissionStatus, PhonePermission } from '../permissions/types'
import type { PhoneSwitch } from '../phoneSwitches/types'
import { becomeIPhone, isIPhone } from '../phoneSystem/index.web'
import { BLUE, element, openPage, pageButton, say } from './otherAppPage'
import { currentWifi, joinWifi, wifiChoices } from './wifi'

/** localStorage key of the permissions. This file simulates the phone's permission dialogs and its settings page. */
const KEY = 'phone.permissions'

/** The last two can only be granted on the settings page, which therefore lists them first. */
type Right = PhonePermission | 'overlay' | 'install'

/**
 * The English names are in lower case because the dialog puts them inside a sentence; the settings
 * page raises their first letter. The order here is also the order of the rows there.
 */
const NAMES: Record<Right, [string, string]> = {
  overlay: ['显示在其他应用上', 'display over other apps'],
  install: ['安装应用', 'install apps'],
  location: ['位置信息', 'location'],
  locationAlways: ['始终使用位置信息', 'location at all times'],
  camera: ['相机', 'camera'],
  photoLibrary: ['照片', 'photos'],
  microphone: ['麦克风', 'microphone'],
  contacts: ['通讯录', 'contacts'],
  calendar: ['日历', 'calendar'],
  bluetooth: ['附近的设备', 'nearby devices'],
  notifications: ['通知', 'notifications'],
  assistant: ['语音助手', 'voice assistant'],
}

/** localStorage key of the system-wide switches that are off. */
const SWITCHES = 'phone.switchedOff'

const SWITCH_NAMES: Record<PhoneSwitch, [string, string]> = {
  location: ['定位服务', 'Location services'],
  bluetooth: ['蓝牙', 'Bluetooth'],
}

/**
 * Splitting an empty text gives one empty name, which the filter drops.
 */
const switchedOff = () => (localStorage.getItem(SWITCHES) ?? '').split(',').filter(Boolean)
export const isSwitchedOn = (name: PhoneSwitch) => !switchedOff().includes(name)

function turn(name: PhoneSwitch, on: boolean) {
  // Taking the name out first avoids duplicates: with "location" stored, turning Bluetooth off
  // gives "location,bluetooth", and turning location on again leaves "bluetooth".
  const others = switchedOff().filter((other) => other !== name)
  localStorage.setItem(SWITCHES, (on ? others : [...others, name]).join())
  // The storage key also serves as the name of this event. It is needed because the browser's own
  // `storage` event doesn't reach the window that made the change. It comes after the write, so
  // listeners already read the new value.
  window.dispatchEvent(new Event(SWITCHES))
}

/**
 * The returned function removes the listener again. Listeners aren't told which switch changed and
 * have to ask `isSwitchedOn`.
 */
export function onSwitch(listener: () => void) {
  window.addEventListener(SWITCHES, listener)
  return () => window.removeEventListener(SWITCHES, listener)
}

/** After "refused" the app may ask once more; after "blocked" only the settings page helps. */
type Decision = 'granted' | 'limited' | 'refused' | 'blocked'

const nameOf = (permission: Right) => say(...NAMES[permission])

/**
 * A missing, unreadable or null entry counts as no decisions at all; the next `decide` then
 * replaces it.
 */
function decisions(): Partial<Record<Right, Decision>> {
  try {
    return JSON.parse(localStorage.getItem(KEY) ?? '{}') ?? {}
  } catch {
    return {}
  }
}

const decide = (permission: Right, decision: Decision) =>
  localStorage.setItem(KEY, JSON.stringify({ ...decisions(), [permission]: decision }))

/**
 * "denied" means that the app may still ask: nothing was decided yet, or the user refused once.
 * The other decisions are passed on as they are.
 */
export function statusOf(permission: Right): PermissionStatus {
  const decision = decisions()[permission]
  return !decision || decision === 'refused' ? 'denied' : decision
}

export async function ask(permission: PhonePermission): Promise<PermissionStatus> {
  const status = statusOf(permission)
  if (status !== 'denied') return status
  const allowed = await question(permission)
  // The first no is stored as "refused", so the status stays "denied" and the next call asks
  // again. The second no finds "refused" and stores "blocked", after which `ask` returns at once
  // without a dialog.
  decide(permission, allowed ? 'granted' : decisions()[permission] === 'refused' ? 'blocked' : 'refused')
  return statusOf(permission)
}

const question = (permission: PhonePermission) =>
  new Promise<boolean>((resolve) => {
    const app = Constants.expoConfig?.name ?? ''
    const text =
      permission === 'notifications'
        ? say(`允许“${app}”给您发送通知？`, `Allow “${app}” to send you notifications?`)
        : say(`允许“${app}”使用${nameOf(permission)}？`, `Allow “${app}” to use your ${nameOf(permission)}?`)
    const end = (allowed: boolean) => {
      page.remove()
      resolve(allowed)
    }
    const card = element(
      'div',
      { background: '#fff', borderRadius: '20px', padding: '24px', width: '280px', boxSizing: 'border-box' },
      [
        element('p', { margin: '0 0 20px', textAlign: 'center', fontSize: '17px' }, text),
        pageButton(say('允许', 'Allow'), { background: '#eef1f6', color: BLUE }, () => end(true)),
        pageButton(say('不允许', 'Don’t allow'), { background: 'none', color: BLUE, marginTop: '4px' }, () =>
          end(false),
        ),
      ],
    )
    const page = openPage(
      text,
      { background: 'rgba(0,0,0,.4)', alignItems: 'center', justifyContent: 'center' },
      [card],
    )
    page.style.display = 'flex'
  })

function settingsRow(
  text: string | HTMLElement[],
  mark: { type: 'checkbox' | 'radio'; checked: boolean; name?: string },
  change: (on: boolean) => void,
) {
  const box = element('input', { width: '22px', height: '22px', accentColor: BLUE })
  Object.assign(box, mark)
  box.onchange = () => change(box.checked)
  return element(
    'label',
    {
      display: 'flex',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: '52px',
      padding: '0 16px',
      background: '#fff',
      borderBottom: '1px solid #eceef2',
      cursor: 'pointer',
    },
    [element('span', {}, text), box],
  )
}

let close: (() => void) | undefined
/** Closes the settings page; returns whether it was open. */
export function closeSettingsPage() {
  // Must be read before the call, since closing sets `close` to undefined.
  const isOpen = close !== undefined
  close?.()
  return isOpen
}

/** Shows the settings page. Resolves when the user returns to the app. */
export const openSettingsPage = () =>
  new Promise<void>((resolve) => {
    const row = (name: string, checked: boolean, change: (on: boolean) => void) =>
      settingsRow(name, { type: 'checkbox', checked }, change)
    // The shared name makes the radio buttons one group. Only the newly chosen one fires a change
    // event, so `joinWifi` runs once per choice.
    const wifi = wifiChoices().map(({ ssid, name, note }) =>
      settingsRow(
        [element('span', {}, name), element('small', { color: '#666', marginLeft: '10px' }, note)],
        { type: 'radio', name: 'wifi', checked: ssid === currentWifi() },
        () => joinWifi(ssid),
      ),
    )
    const switches = (Object.keys(SWITCH_NAMES) as PhoneSwitch[]).map((name) =>
      row(say(...SWITCH_NAMES[name]), isSwitchedOn(name), (on) => turn(name, on)),
    )
    const system = row(
      say('iPhone（否则为安卓手机）', 'An iPhone, not an Android phone'),
      isIPhone(),
      becomeIPhone,
    )
    const features = row(
      say('应用的全部功能（重新打开后）', 'All features of the app, from its next start on'),
      allFeatures(),
      chooseAllFeatures,
    )
    // Refused permissions come first: people mostly open this page to grant them.
    const wanted = (permission: Right) => Number(statusOf(permission) === 'blocked')
    // Only "blocked" counts here, not a first refusal. The sort is stable, so the rest keep the
    // order of `NAMES`: with the camera blocked, the list starts with camera, overlay, install,
    // location.
    const rights = (Object.keys(NAMES) as Right[]).sort((one, other) => wanted(other) - wanted(one))
    // Switching a permission off stores "blocked" rather than "refused", so the app can't ask for
    // it by dialog afterwards. The rows don't move until the page is opened again.
    const rightRows = rights.map((permission) =>
      row(
        nameOf(permission).replace(/^./, (letter) => letter.toUpperCase()),
        ['granted', 'limited'].includes(statusOf(permission)),
        (on) => decide(permission, on ? 'granted' : 'blocked'),
      ),
    )
    // The hidden overflow cuts the rows to the rounded corners, but would also let the flex column
    // squash the list and hide rows; `flexShrink` prevents that.
    const list = { borderRadius: '14px', overflow: 'hidden', flexShrink: '0' }
    const title = say('手机设置', 'Phone settings')
    const page = openPage(title, { background: '#f3f4f7', padding: '24px 16px' }, [
      element('h1', { fontSize: '22px', margin: '16px 0' }, title),
      element('div', { ...list, marginBottom: '20px' }, [...switches, ...rightRows]),
      element('h2', { fontSize: '15px', margin: '0 16px 6px', color: '#555' }, 'Wi-Fi'),
      element('div', { ...list, marginBottom: '20px' }, wifi),
      element('div', { ...list, marginBottom: '24px' }, [system, features]),
      pageButton(
        say('返回应用', 'Back to the app'),
        { background: BLUE, color: '#fff', position: 'sticky', bottom: '0', flexShrink: '0' },
        () => close?.(),
      ),
    ])
    // Set only now because it needs the finished page. The button above looks `close` up when it
    // is pressed.
    close = () => {
      close = undefined
      page.remove()
      resolve()
    }
  })
