import { globals } from '@/config/globals'
import { appLife } from '@/platform/appLife'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord, TransportName } from '@/services/device/types'
import { adjustPumpLevelByDelta, buildPumpLevelCommand } from '@/services/pump/levelCodec'
import { nextMode } from '@/services/pump/presses'
import type { PumpPress, PumpPressHandlers, PumpSurface } from '@/services/pump/surface'
import { stores } from '@/stores/registry'

type Command = Record<string, unknown>

const MODES = [1, 2, 3]
/** One step of the raw level. */
const STEP = 100

/** A copy of a device's record that surely holds both of its ids. */
type Target = DeviceRecord & { id: string; deviceId: string }

function asTarget(device: DeviceRecord, sdkId?: string): Target {
  const deviceId = getDeviceId(device)
  return { ...device, deviceId, id: device.id || sdkId || deviceId }
}

function findPumpIslandDevice(...ids: (string | undefined)[]): DeviceRecord | undefined {
  const known = ids.filter(Boolean)
  return stores.deviceList.data.find(
    (device: DeviceRecord) => known.includes(getDeviceId(device)) || known.includes(device.id),
  )
}

/** Over Bluetooth, else over the cloud; true when one of them took it. */
async function sendPumpIslandOverlayCmd(device: Target, data: Command) {
  for (const type of ['BLE', 'MQTT'] satisfies TransportName[]) {
    const result = await stores.quenmarSdk.sendCmdToDevice({ device, data, type }).catch(() => undefined)
    if (result && result.success !== false && result.data !== false) return true
  }
  return false
}

async function send(device: Target, data: Command, fromOverlay?: boolean) {
  if (!stores.quenmarSdk.checkCanWrite({ device })) return false
  if (fromOverlay) return sendPumpIslandOverlayCmd(device, data)
  stores.quenmarSdk.sendCmd({ device, data })
  return true
}

/** What the buttons of the pump's control surface do. Nobody hears of a press that fails. */
export function pumpPressHandlers(surface: PumpSurface): PumpPressHandlers {
  const session = () => surface.getCurrentPumpIslandSession()

  function target(by: PumpPress): Target | undefined {
    const state = surface.getPumpState(by)
    const sdkId = by.sdkDeviceId || state?.sdkDeviceId || by.deviceId
    const device =
      findPumpIslandDevice(by.deviceId, sdkId) ??
      (state?.mac && state.productKey
        ? stores.deviceList.data.find((entry) => isSameDevice(entry, state))
        : undefined)
    return device && asTarget(device, sdkId)
  }

  /** Sends what a press asks for. The pump that took it is the one at hand from then on. */
  async function press(by: PumpPress, device: Target | undefined, data: Command) {
    const { token } = stores.loginState
    if (!device || !token) return
    const shown = session()?.deviceId
    try {
      const sent = await send(device, data, by.fromOverlay)
      // Meanwhile the surface may have gone, or have passed to another pump.
      if (!sent || token !== stores.loginState.token || shown !== session()?.deviceId) return
      const { deviceId, id, mac, productKey } = device
      surface.updatePumpIslandSession({ deviceId, sdkDeviceId: id, mac, productKey })
    } catch (error) {
      console.warn('A press on the pump surface failed.', error)
    }
  }

  return {
    async onPowerToggle(by) {
      const device = findPumpIslandDevice(by.deviceId, by.sdkDeviceId)
      await press(by, device && asTarget(device), { power_status: by.powerStatus })
    },

    async onStartToggle(by) {
      await press(by, target(by), { start_status: by.startStatus })
    },

    async onModeChange(by) {
      // The mode belongs to the running programme.
      if ((surface.getPumpState(by)?.sxhStatus ?? 0) > 0) return
      const workMode = MODES.includes(by.workMode as number) ? by.workMode : 1
      await press(by, target(by), { work_mode: workMode })
    },

    async onLevelChange(by) {
      const shown = surface.getPumpState(by)
      // Without the programme's own bytes the command would take its rhythm and time away.
      if (shown?.sxhStatus && !shown.sxhModeRaw?.length) return
      const workMode = by.workMode || shown?.workMode
      await press(by, target(by), buildPumpLevelCommand({ ...shown, workMode }, by.levelRaw))
    },
  }
}

/** Nothing of a link that is broken anywhere. */
function queryOf(link: string): Record<string, string | undefined> {
  const begin = link.indexOf('?') + 1
  const pairs = begin ? link.slice(begin).split('&') : []
  try {
    return Object.fromEntries(
      pairs.map((pair) => pair.split('=')).map(([name, value = '']) => [name, decodeURIComponent(value)]),
    )
  } catch {
    return {}
  }
}

/**
 * Does what a link such as "tavemi://pump-island/power?deviceId=…&power=true" asks for. It may come from any page, and
 * somebody may wear the pump: it counts only for the one that is at hand, and changes its level by one step at most.
 */
export function openPumpLink(link: string, handlers: PumpPressHandlers, surface: PumpSurface) {
  if (!link.includes('pump-island/') || !stores.loginState.token) return
  const { deviceId, power, start, delta = '0' } = queryOf(link)
  const shown = surface.getCurrentPumpIslandSession()
  if (!deviceId || !shown || ![shown.deviceId, shown.sdkDeviceId].includes(deviceId)) return
  const by = { deviceId, fromOverlay: true }
  if (link.includes('pump-island/power')) {
    void handlers.onPowerToggle({ ...by, powerStatus: power === 'true' })
  } else if (link.includes('pump-island/start')) {
    void handlers.onStartToggle({ ...by, startStatus: start === 'true' })
  } else if (link.includes('pump-island/level')) {
    const amount = Number(delta)
    if (Number.isNaN(amount)) return
    const step = Math.max(-STEP, Math.min(amount, STEP))
    const workMode = shown.workMode || 1
    const levelRaw = adjustPumpLevelByDelta(shown.levelRaw ?? 0, step, workMode, shown.sxhStatus)
    void handlers.onLevelChange({ ...by, workMode, levelRaw })
  } else if (link.includes('pump-island/mode')) {
    void handlers.onModeChange({ ...by, workMode: nextMode(shown.workMode) })
  }
}

/** Listens to the surface and to links; returns the function that ends it. */
export function initPumpIsland(surface: PumpSurface) {
  const handlers = pumpPressHandlers(surface)
  const open = (link: string | null) => {
    if (link) openPumpLink(link, handlers, surface)
  }
  surface.initPumpIslandListeners(handlers)
  globals.clearPumpIslandSession = surface.clearPumpIslandSession
  const stops = [appLife.onStateChange(surface.onAppStateChangeForPumpIsland), appLife.onLink(open)]
  appLife.initialLink().then(open, () => {})
  return () => {
    for (const stop of stops) stop()
    surface.destroyPumpIslandListeners()
  }
}
