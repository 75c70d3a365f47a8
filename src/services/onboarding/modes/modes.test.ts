/*
 * Runs each setup mode against a fake SDK and a fake `fetch`, and checks what reaches the SDK, the
 * statistics, the log and the user. Both fakes append to `log`: an SDK call as its method and
 * arguments, a report as its path and parsed body, so one list shows their order. `beforeEach`
 * empties that list and installs the fakes. The modes don't wait for their reports, so a test
 * calls `settled` before it looks for one. The tests of the pump run on fake timers instead,
 * because its retries take seconds.
 */
import type { IProduct } from '@/config/products/types'
import { deviceSdk } from '@/platform/deviceSdk'
import type { SdkModule } from '@/platform/deviceSdk/types'
import { phoneFacts } from '@/platform/phoneFacts'
import { getConfig } from '@/services/products/productService'
import { debugLog } from '../../debugLog'
import { ports } from '../../ports'
import { Toast } from '../../toast'
import * as modes from '.'

/** Calls of the SDK and reports to the statistics, in order. */
let log: [string, any][] = []
/**
 * The router's answer that the fake SDK sends out during the next `SEND`; any code but 0 is a
 * refusal. It isn't reset between tests, so one that depends on it sets its own.
 */
let result = { message: 'refused', code: 1 }
let emit: (event: object) => void = () => {}

const sdk: SdkModule = {
  // Keeps just the latest listener, whatever event it asked for, so `emit` reaches the mode that
  // subscribed last.
  on(_event, listener) {
    emit = listener
    return () => {}
  },
  async call(method, args, done) {
    if (method === SEND) {
      emit({ data: { event: 'QEN_ROUTER_CONNECT_RESULT', ...result } })
      // Leaves time for a report that goes out at the same moment.
      await new Promise((resolve) => setTimeout(resolve, 50))
    }
    // Logged only after the pause, so a report begun before the SDK call comes first in `log`, and
    // one begun after the answer comes second.
    log.push([method, args])
    done(null, answer)
  },
}

const SEND = 'provideWiFiCredentials'
const START = '/products/pk/devices/dist-net'
const PASSWORD = 'sleep-tight'
const maker = { productKey: 'pk', productSecret: '', moduleType: [4], softAPSSIDPrefix: 'AP-' } as IProduct
/**
 * Differs from `maker` in `m2mProtoc` alone, which makes the mode connect over Bluetooth without
 * asking for a Wi-Fi.
 */
const pump = { ...maker, m2mProtoc: 'BLE' } as IProduct
const device = { id: 'A1pk', mac: 'A1', productKey: 'pk' }
const answer = { success: true, data: device }
/**
 * A timeout of 0 counts as not given, so a mode that deploys falls back to its own: `0 || 60`
 * gives 60 for NFC. The LAN mode reports the 0 as it is.
 */
const options = { wifiName: 'Home', password: PASSWORD, timeout: 0 }

beforeEach(() => {
  log = []
  jest.spyOn(deviceSdk, 'module').mockReturnValue(sdk)
  jest.spyOn(Toast, 'info').mockImplementation()
  window.fetch = jest.fn(async (url: string, { body }: RequestInit) => {
    // Cuts everything up to `/v2`, which leaves a path that can be compared with `START`.
    log.push([url.replace(/.*\/v2/, ''), JSON.parse(String(body))])
    return { ok: true, json: async () => ({}) }
  }) as never
})
afterEach(() => {
  jest.restoreAllMocks()
  // Without this, `settled` in a later test would wait on a fake clock that nobody advances.
  jest.useRealTimers()
})

const settled = () => new Promise((resolve) => setTimeout(resolve, 100))
const deployed = { ssid: 'Home', qagentTypes: [4], softAPSSIDPrefix: 'AP-' }

const overBluetooth = { id: 'A1pk', type: 'BLE', ssid: 'Home', password: PASSWORD, timeout: 100 }

// Each row holds the model, the expected order of steps and the target of the start report. Only
// the SoftAP mode reports after the SDK call, since the phone is offline until then; the LAN mode
// calls no SDK method at the start.
test.each([
  [modes.WaveCastConfigModel, [START, SEND], { ...deployed, mode: 2, timeout: 100, isBind: false }],
  [modes.SoftApConfigModel, [SEND, START], { ...deployed, mode: 0, timeout: 100, isBind: true }],
  [modes.NFCConfigModel, [START, SEND], { ...deployed, mode: 5, timeout: 60, isBind: false }],
  [modes.BTWifiConfigModel, [START, SEND], { ssid: 'Home', mode: 4, timeout: 100, isBind: true }],
  [modes.LanConfigModel, [START], { wifiName: 'Home', timeout: 0, device }],
])('%p gives the password to the SDK and to no report or log', async (Model, order, reported) => {
  debugLog.setDev(true)
  const rows: unknown[] = []
  const stop = debugLog.connect((all) => rows.push(all))
  const mode = new Model({ productConfig: maker })
  const outcome = await mode.startConfig({ ...options, device })
  await settled()
  expect(log.map(([step]) => step)).toEqual(order)

  const start = log.find(([step]) => step === START)![1]
  expect(start).toMatchObject({ eventType: 'ConfigNetWorkInfoStart', eventID: mode.eventID })
  expect(start.monitorTarget).toEqual(reported)
  if (order.includes(SEND)) {
    // A deployed mode hands the SDK exactly what it reports plus `key`; the Bluetooth mode uses
    // field names of its own.
    expect(log.find(([step]) => step === SEND)![1]).toEqual(
      mode.type === 'BT_WIFI' ? overBluetooth : { ...reported, key: PASSWORD },
    )
    expect([outcome, mode.sdkRes]).toEqual([answer, answer])
  } else expect(outcome).toEqual({})

  // Both reports go to the same path, so the log is emptied to let the next search find the end
  // report and not the start.
  log = []
  const bound = { success: true, data: { sno: '1' } }
  // The results of binding are set from outside before the end, as `endConfig` reports what the
  // mode holds by then. Both carry the same appliance, yet `devices` must list it once.
  Object.assign(mode, { paasRes: bound, saasRes: bound })
  mode.endConfig()
  await settled()
  const end = log.find(([step]) => step === START)![1]
  expect(end).toMatchObject({ eventType: 'ConfigNetWorkInfoEnd', eventID: mode.eventID })
  expect(end.monitorTarget).toMatchObject({ devices: [bound.data], paasResult: bound })
  expect(log.some(([step]) => step === 'stopProvideWiFiCredentials')).toBe(order.includes(SEND))
  // The mode itself is searched too, so a password kept in one of its serialised fields would fail
  // the test.
  expect(JSON.stringify([start, end, rows, mode])).not.toContain(PASSWORD)
  stop()
  debugLog.setDev(false)
})

// The fourth answer of the second row is a success that must not be reached: the mode gives up
// after three tries.
test.each([
  ['connects at the second try', [false, true], 2, true],
  ['never connects', [false, false, false, true], 3, false],
])('a pump that %s', async (_case, answers, tries, success) => {
  jest.useFakeTimers()
  const connect = jest.spyOn(ports, 'connectBleDevice')
  for (const answer of answers) connect.mockResolvedValueOnce({ success: answer })
  const onBleConnected = jest.fn()
  const mode = modes.modelFor(pump, { onBleConnected })
  expect([mode.needWifiName(), mode.needWifiPassword()]).toEqual([false, false])
  const start = mode.startConfig({ device })
  // Allows four seconds for each expected try, 8000 or 12000 ms in all, and lets pending promises
  // run between the timers.
  await jest.advanceTimersByTimeAsync(4000 * tries)
  expect(await start).toEqual({ success, data: device })
  expect([connect.mock.calls.length, onBleConnected.mock.calls.length]).toEqual([tries, Number(success)])
  expect(log).toEqual([])
})

// Setup ends while the first try is still open. The 20 seconds exceed the 12 that three tries need
// above, so a further try would be counted.
test('after `endConfig` a pump isn’t tried again', async () => {
  jest.useFakeTimers()
  const connect = jest.spyOn(ports, 'connectBleDevice').mockResolvedValue({ success: false })
  const mode = modes.modelFor(pump)
  const start = mode.startConfig({ device })
  mode.endConfig()
  await jest.advanceTimersByTimeAsync(20_000)
  expect([await start, connect.mock.calls.length]).toEqual([{ success: false, data: device }, 1])
})

// Rows hold message, code and the texts shown. Known Chinese failures are translated and readable
// messages appear unchanged, while a Chinese message of success shows nothing.
test.each<[string, number, string[]]>([
  ['refused', 1, ['refused']],
  ['密码错误', 1, ['The Wi-Fi password is wrong']],
  ['设备连接路由器失败', 1, ['Wi-Fi connection failed']],
  ['connected', 0, ['connected']],
  ['设备已连接路由器', 0, []],
])(
  'the router’s message "%s" is shown in words, and every step is passed on',
  async (message, code, shown) => {
    result = { message, code }
    const steps: string[] = []
    const onWifiProvisioningProgress = ({ data }: { data: { event: string } }) => void steps.push(data.event)
    const mode = modes.modelFor(maker, { onWifiProvisioningProgress })
    await mode.startConfig({ ...options, device })
    expect(steps).toEqual(['QEN_ROUTER_CONNECT_RESULT'])
    expect(jest.mocked(Toast.info).mock.calls).toEqual(shown.map((text) => [text]))
    expect(mode.refusal).toEqual(code ? { text: shown[0], isWifi: true } : undefined)
  },
)

test('a family lists each module type once, and facts that the phone can’t give are left out of the report', async () => {
  const family = getConfig().filter(({ gid }) => gid)
  jest.spyOn(phoneFacts.phone, 'brand').mockImplementation(() => Promise.reject(new Error('no answer')))
  const [member] = family
  // Members of a family may share module types, so the expected list drops duplicates and keeps
  // the order of first appearance.
  const kinds = family.filter(({ gid }) => gid === member.gid).flatMap(({ moduleType }) => moduleType ?? [])
  await new modes.WaveCastConfigModel({ productConfig: member }).startConfig(options)
  await settled()
  const sent = log.find(([step]) => step === SEND)![1]
  expect(sent.qagentTypes).toEqual([...new Set(kinds)])
  const report = log.find(([step]) => step.endsWith('dist-net'))![1]
  // The rejected question becomes `undefined`, which JSON leaves out, so the key itself is
  // missing.
  expect(report.mobileInfo).not.toHaveProperty('brand')
  expect(report.timeStamp).toBe(Math.floor(Date.parse(report.time) / 1000))
})
