import type { Appliance } from './appliance.ts'
import { SdkFailure, STILL_WAITING, UNREACHABLE } from './failures.ts'
import type { Phone } from './phone.ts'
import { type Stage, troubleAt } from './stages.ts'

/** The app names one appliance found over Bluetooth, or leaves it to the SDK to find one by `mode`. */
interface Order {
  ssid: string
  /** Seconds. */
  timeout: number
  id?: string
  password?: string
  key?: string
  mode?: number
  qagentTypes?: number[]
  softAPSSIDPrefix?: string
  isBind?: boolean
}

const HOTSPOT = 0
const BROADCAST = 2
const NFC = 5

/** Milliseconds that each step takes. */
const STEPS = { connect: 400, send: 300, receive: 300, router: 900, cloud: 300 }
/** Milliseconds until an appliance has understood a broadcast. */
const LISTENING = 8000

/**
 * Whether a password is right for a network. If the app hasn't named any networks, every password of at least eight
 * characters is, and so is an empty one.
 */
const fits = ({ routers }: Phone, ssid: string, password: string) =>
  routers.size ? routers.get(ssid) === password : password === '' || password.length >= 8

/** An appliance that waits for a network and can be found in the way that the app has chosen. */
const waiting = (phone: Phone, { mode, softAPSSIDPrefix, qagentTypes = [] }: Order) =>
  [...phone.appliances.all.values()].find((appliance) => {
    const { model, gateway, hotspot } = appliance
    if (!model.wifi || appliance.ssid || !phone.isNear(appliance)) return false
    if (!phone.products.has(appliance.productKey)) return false
    if (mode === HOTSPOT) return hotspot && hotspot === phone.wifi && model.hotspotPrefix === softAPSSIDPrefix
    // An appliance behind a gateway is found by the gateway's module type.
    const isSupported = qagentTypes.includes((gateway ?? appliance).model.moduleType)
    return (
      isSupported &&
      (mode !== BROADCAST || gateway?.users.has(phone.uid) || model.ways?.includes('broadcast'))
    )
  })

/** Brings an appliance onto a Wi-Fi network, telling the app of each step. */
export async function provideWiFiCredentials(phone: Phone, args: Record<string, any>) {
  const order = args as Order
  const { ssid, password = order.key ?? '', mode } = order
  const { clock } = phone.appliances
  const end = clock.elapsed + (order.timeout || 100) * 1000
  const stops = phone.stops
  let appliance: Appliance | undefined

  const pause = async (delay: number) => {
    await phone.wait(delay)
    if (phone.stops !== stops) throw new SdkFailure(STILL_WAITING, 'Stopped by the app')
    if (appliance && !appliance.reachable) throw new SdkFailure(UNREACHABLE, 'The appliance was lost')
  }
  const sendEvent = (event: string, message = '', code = 0) =>
    phone.send('QenProvideWiFiCredentialsEvent', { data: { event, message, code } })

  /** Runs one step, with the trouble that was ordered for it; stops when the time is over or the app ends the try. */
  const stage = async (name: Stage) => {
    const trouble = troubleAt(phone.world, appliance!, name)
    await pause(STEPS[name as keyof typeof STEPS] + (trouble?.delay ?? 0))
    await trouble?.until
    while (trouble?.silent) {
      if (clock.elapsed > end) throw new SdkFailure(STILL_WAITING, 'The appliance has not answered')
      await pause(500)
    }
    if (!trouble?.code) return
    if (name === 'router') sendEvent('QEN_ROUTER_CONNECT_RESULT', trouble.message ?? '设备连接路由器失败', 1)
    throw new SdkFailure(UNREACHABLE, trouble.message ?? 'Failed, as a test has ordered')
  }

  appliance = order.id ? phone.getToChange(order.id) : waiting(phone, order)
  while (!appliance) {
    if (clock.elapsed > end) throw new SdkFailure(STILL_WAITING, 'No appliance has shown up')
    await pause(500)
    appliance = waiting(phone, order)
  }
  if (mode === BROADCAST) await pause(LISTENING)
  await stage('connect')
  sendEvent('QEN_CONNECT_SUCCESS')
  await stage('send')
  sendEvent('QEN_CONFIG_SEND_SUCCESS')
  await stage('receive')
  sendEvent('QEN_CONFIG_RECV_SUCCESS')
  if (mode === NFC) phone.send('DeviceOnboardingProcess', { process: 1 })
  phone.appliances.tryToJoin(appliance, true)
  try {
    await stage('router')
    if (!appliance.gateway && !fits(phone, ssid, password)) {
      sendEvent('QEN_ROUTER_CONNECT_RESULT', 'Wi-Fi密码错误', 1)
      throw new SdkFailure(UNREACHABLE, 'The router refused the password')
    }
    sendEvent('QEN_ROUTER_CONNECT_RESULT', '设备已连接路由器')
    await stage('cloud')
    phone.appliances.join(appliance, appliance.gateway?.ssid ?? ssid)
  } finally {
    phone.appliances.tryToJoin(appliance, false)
  }
  if (order.isBind && phone.uid && !appliance.owner) phone.appliances.grant(appliance, phone.uid, 'owner')
  sendEvent('QEN_CONFIG_SUCCESS')
  const device = phone.record(appliance)
  return { ...device, device }
}
