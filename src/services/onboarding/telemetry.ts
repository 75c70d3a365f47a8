/*
 * Builds and sends the statistics about the start and end of a setup. A report first gathers facts
 * from the phone and the app, then adds the user, the time and a target that describes the setup.
 * `send` adds the `eventID` and posts the result, and callers needn't wait for it. Start and end
 * share path and format, so `eventType` tells them apart and a common `eventID` links them.
 */
import { globals } from '@/config/globals'
import type { IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import { getAppIDInfo } from '@/config/templateAccess'
import { type PhoneQuestions, phoneFacts } from '@/platform/phoneFacts'
import { debugLog } from '../debugLog'
import type { SdkResult } from '../device/types'
import { ports } from '../ports'
import { fetchJson, type SendOptions } from '../request/fetchJson'
import type { RequestResult } from '../request/types'

interface Ending {
  /** The appliances that were bound. */
  devices: unknown[]
  paasRes?: RequestResult
  saasRes?: RequestResult
  sdkRes?: Partial<SdkResult>
  eventID: string
  productKey?: IProduct['productKey']
}

export const getAppId = () => getAppIDInfo().appId

/** Asks the phone all questions at once; those that it can't answer are left out. */
async function answers(questions: PhoneQuestions) {
  const entries = await Promise.all(
    Object.entries(questions).map(async ([name, ask]) => {
      try {
        // Turns null into `undefined`, which `JSON.stringify` leaves out; 0, false and '' are
        // kept. The call stands inside the `try`, so a question that throws at once is caught like
        // one that rejects.
        return [name, (await ask()) ?? undefined]
      } catch {
        return [name, undefined]
      }
    }),
  )
  return Object.fromEntries(entries) as Record<string, unknown>
}

async function reportOf(eventType: string, monitorTarget: object) {
  const mobileInfo = await answers(phoneFacts.phone)
  const appInfo = { ...(await answers(phoneFacts.app)), appID: getAppId() }
  // Taken after the answers have arrived, so it's the time of the finished report. Both time
  // fields come from this one instant, the second in whole seconds: 1500 ms gives 1.
  const now = new Date()
  return {
    mobileInfo,
    userInfo: ports.userInfo(),
    appInfo,
    origin: 'APP',
    eventType,
    monitorTarget,
    time: now.toISOString(),
    timeStamp: Math.floor(now.getTime() / 1000),
  }
}

/**
 * Sends the options as they are, so the caller must leave out the Wi-Fi password. Of several
 * prefixes only the first is reported, `['A-', 'B-']` as 'A-', in a copy that leaves the caller's
 * object unchanged.
 */
export function getStartReportData(options: Record<string, unknown>) {
  const { softAPSSIDPrefix: prefix } = options
  const target = Array.isArray(prefix) ? { ...options, softAPSSIDPrefix: prefix[0] } : options
  return reportOf('ConfigNetWorkInfoStart', target)
}

export const getEndReportData = ({ devices, paasRes, saasRes, sdkRes }: Omit<Ending, 'eventID'>) =>
  reportOf('ConfigNetWorkInfoEnd', { devices, sdkResult: sdkRes, paasResult: paasRes, saasResult: saasRes })

/**
 * The caller's headers come last and so replace the ones set here.
 */
export const statisticRequest = (path: string, options: SendOptions, withUserToken = true) =>
  fetchJson(settings.platformPublicApi + path, {
    ...options,
    headers: {
      'X-Quenmar-Application-Id': getAppId(),
      ...(withUserToken && { 'X-Quenmar-User-token': globals.token ?? '' }),
      ...options.headers,
    },
  })

async function send(
  productKey: IProduct['productKey'] | undefined,
  report: Promise<object>,
  eventID: string,
) {
  // A product may have one key or a list, of which the first is used: `['a', 'b']` gives 'a'.
  // Without a key the path contains the word `productKey` itself.
  const path = `/v2/products/${[productKey].flat()[0] || 'productKey'}/devices/dist-net`
  const body = JSON.stringify({ ...(await report), eventID })
  void statisticRequest(path, { method: 'POST', headers: { 'Content-Type': 'application/json' }, body })
}

/** Only logs a failure: nobody waits for a report, and it isn't sent again. */
const logFailure = (name: string, sending: Promise<void>) =>
  sending.catch((error) => debugLog.debug(name, error))

export const reportStartConfigWifiEvent = (
  options: Record<string, unknown>,
  productKey: IProduct['productKey'] | undefined,
  eventID: string,
) => logFailure('reportStartConfigWifiEvent', send(productKey, getStartReportData(options), eventID))

/**
 * `productKey` only shapes the path; `getEndReportData` doesn't copy it into the report.
 */
export const reportStopConfigWifiEvent = ({ eventID, ...ending }: Ending) =>
  logFailure('reportStopConfigWifiEvent', send(ending.productKey, getEndReportData(ending), eventID))
