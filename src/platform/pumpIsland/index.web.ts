/*
 * Simulates Android's floating window and notification in the page. `prepareSession` and
 * `updateState` set what the window shows, `showOverlayNow` and `hide` whether it is open, and
 * `draw` brings the page in line with both. Presses go back to the listeners that were added
 * through `on` and `onPress`. The drawing code is loaded only when it is first needed.
 */
import { appLife } from '../appLife'
import { statusOf } from '../browser/systemSettings'
import type { PreparedSession, PumpIsland, PumpIslandState, PumpNotificationData } from './types'

/** Listeners for presses on the simulated floating window, by the event's name. */
const listeners = new Map<string, Set<(payload: any) => void>>()
const notificationListeners = new Set<(data: PumpNotificationData) => void>()

const loadSurface = () => import('../browser/pumpSurface')

/** The pump that is shown. The session's other values, such as the log-in token, aren't needed here. */
let pump = { deviceId: '', deviceName: '' }
let state: PumpIslandState | undefined
let isWindowOpen = false
let notificationButton = ''

/**
 * With the name "Power", this calls the listeners of "PumpIslandPowerPress". `values` come last
 * and would replace a `deviceId` of the same name.
 */
function press(name: string, values: object) {
  const payload = { deviceId: pump.deviceId, ...values }
  // Loops over a copy, so that listeners may remove themselves or add others meanwhile.
  for (const listener of [...(listeners.get(`PumpIsland${name}Press`) ?? [])]) listener(payload)
}

async function draw() {
  const { drawWindow } = await loadSurface()
  // Read after the loading, so a window that was hidden in the meantime isn't drawn.
  drawWindow(isWindowOpen && state ? { name: pump.deviceName, state, press } : undefined)
}

export const pumpIsland: PumpIsland = {
  system: 'android',
  module: {
    // Only stores the values; the window appears with `showOverlayNow`.
    prepareSession(...session: PreparedSession) {
      const [, deviceId, deviceName, powerStatus, startStatus] = session
      // The last three of the fifteen values: a session ending in 600, 2, 5 has 600 seconds, mode
      // 2 and level 5.
      const [workTimeSeconds, workMode, levelRaw] = session.slice(-3) as number[]
      pump = { deviceId, deviceName }
      const programme = { sxhKey: '', sxhStatus: 0, sxhModeStatus: 1 }
      state = { ...programme, powerStatus, startStatus, workTimeSeconds, workMode, levelRaw }
    },
    hasOverlayPermission: async () => statusOf('overlay') === 'granted',
    openOverlaySettings: () => void appLife.openSettings(),
    async showOverlayNow() {
      isWindowOpen = true
      await draw()
    },
    async updateState(next) {
      state = next
      await draw()
    },
    async hide() {
      // Spares loading the drawing code when no window is open.
      if (!isWindowOpen) return
      isWindowOpen = false
      await draw()
    },
  },
  on(event, listener) {
    const group = listeners.get(event) ?? new Set()
    // `add` returns the set itself, so this also stores a new group. A listener added twice to one
    // event is called once, and one removal ends it.
    listeners.set(event, group.add(listener))
    return () => void group.delete(listener)
  },
  notification: {
    async prepare({ button }) {
      notificationButton = button
    },
    async show({ title, body, data }) {
      // Without the permission nothing appears and the caller gets no error.
      if (statusOf('notifications') !== 'granted') return
      const { drawNotification } = await loadSurface()
      drawNotification({
        title,
        body,
        button: notificationButton,
        press: () => {
          for (const listener of [...notificationListeners]) listener(data)
        },
      })
    },
    async dismiss() {
      // Looks for the element first, so that nothing is loaded just to remove a notification that
      // isn't there.
      if (document.getElementById('phone-notification')) (await loadSurface()).drawNotification()
    },
    onPress(listener) {
      notificationListeners.add(listener)
      return () => void notificationListeners.delete(listener)
    },
  },
}
