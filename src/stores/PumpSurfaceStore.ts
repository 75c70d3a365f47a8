import { compareStructural, reaction } from 'mobx'
import { appLife } from '@/platform/appLife'
import type { AppLifeState } from '@/platform/appLife/types'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { PumpChannels } from '@/services/pump/channels'
import { listenToPresses } from '@/services/pump/presses'
import { isSamePump, patched, reported } from '@/services/pump/session'
import type { PumpIds, PumpIslandSession, PumpPressHandlers, PumpSurface } from '@/services/pump/surface'
import type { RootStores } from './registry'

type Patch = Partial<PumpIslandSession>

/** The one pump that can be controlled from outside the app, and whether that shows just now. */
export class PumpSurfaceStore implements PumpSurface {
  private readonly stores: RootStores
  private readonly channels = new PumpChannels()
  private session: PumpIslandSession | null = null
  /** The phone takes its time: what is to be shown is decided again and again, one after the other. */
  private last: Promise<unknown> = Promise.resolve()
  private watched = ''
  private stopData = () => {}
  private stops: (() => void)[] = []

  constructor(stores: RootStores) {
    this.stores = stores
  }

  // --- The session

  getCurrentPumpIslandSession = () => this.session

  getPumpState = (pump: PumpIds) =>
    this.session && isSamePump(this.session, pump) ? this.session : this.latest(pump)

  updatePumpIslandSession = (patch: Patch | null) => {
    if (!patch) return this.take(null)
    // Nothing outside the app may show a pump that is not the user's, or not any more.
    const former = this.getPumpState(patch)
    if (!former) return
    if (former === this.session) return this.take(patched(patch, former))
    // The first pump goes by its product's name until its panel says otherwise; a second one must be told apart.
    const deviceName = patch.deviceName || (this.session ? former.deviceName : '')
    const sdkDeviceId = patch.sdkDeviceId || former.sdkDeviceId
    this.take(patched({ ...patch, sdkDeviceId, deviceName }, { ...former, deviceName }))
  }

  clearPumpIslandSession = () => {
    this.session = null
    this.watch()
    this.inTurn(() => this.channels.hide())
  }

  private take(session: PumpIslandSession | null) {
    this.session = session
    this.watch()
    this.decide()
  }

  private find({ deviceId, sdkDeviceId, mac, productKey }: PumpIds): DeviceRecord | undefined {
    const { data } = this.stores.deviceList
    if (mac && productKey) return data.find((device) => isSameDevice(device, { mac, productKey }))
    const ids = [deviceId, sdkDeviceId].filter(Boolean)
    return data.find((device) => ids.includes(getDeviceId(device)) || ids.includes(device.id))
  }

  /** A pump as it last told of itself. */
  private latest(pump: PumpIds) {
    const device = this.find(pump)
    if (!device) return null
    const { id: sdkDeviceId, mac, productKey, name: deviceName } = device
    const blank = patched({ sdkDeviceId, mac, productKey, deviceName })
    return reported(blank, this.stores.deviceData.getEntry(device)?.data ?? {})
  }

  // --- What the pump tells

  private change(session: PumpIslandSession) {
    if (compareStructural(session, this.session)) return
    this.session = session
    this.decide()
  }

  private watch() {
    const deviceId = this.session?.deviceId ?? ''
    if (deviceId === this.watched) return
    this.stopData()
    this.watched = deviceId
    const { deviceData } = this.stores
    this.stopData = deviceId
      ? reaction(
          () => deviceData.data.get(deviceId),
          (entry) => {
            if (this.session && entry?.data) this.change(reported(this.session, entry.data))
          },
        )
      : () => {}
  }

  // --- What shows

  onAppStateChangeForPumpIsland = (state: string) => this.decide(state as AppLifeState)

  private inTurn(step: () => unknown) {
    this.last = this.last.then(step).catch(console.warn)
  }

  private decide(state?: AppLifeState) {
    this.inTurn(async () => {
      const { session, channels } = this
      const isAway = (state ?? appLife.state()) !== 'active'
      if (session?.powerStatus && isAway) {
        if (channels.isShown) await channels.update(session)
        // Nobody could do anything with a pump that is out of reach, nor put it away.
        else if (this.stores.quenmarSdk.getCurrentConnectType(session.deviceId)) await channels.show(session)
      } else if (channels.isShown) {
        await channels.hide()
      } else if (session) {
        void channels.prepare(session)
        void channels.giveControl(session)
      }
    })
  }

  // --- From the app's start to its end

  initPumpIslandListeners = (handlers: PumpPressHandlers) => {
    for (const stop of this.stops.splice(0)) stop()
    // An earlier run that was ended from outside has left behind what it showed.
    this.inTurn(async () => {
      await this.channels.hide()
      await this.channels.dismissNotification()
    })
    const stopList = reaction(
      () => this.stores.deviceList.data,
      () => {
        if (this.session && !this.find(this.session)) this.clearPumpIslandSession()
      },
    )
    this.stops.push(stopList, ...listenToPresses(this, handlers))
  }

  destroyPumpIslandListeners = () => {
    for (const stop of this.stops.splice(0)) stop()
    this.clearPumpIslandSession()
  }
}
