import { isLoggedIn } from '@/config/globals'
import { sandbox, settings } from '@/config/settings'
import { rawTemplateConfig, type ServiceInfo } from '@/config/templateConfig'
import { appLife } from '@/platform/appLife'
import { keyValue } from '@/platform/keyValue'
import { packageInfo } from '@/platform/packageInfo'
import { isIPhone } from '@/platform/phoneSystem'
import { ports } from './ports'
import { isCountry, phoneCountry, regionOf, type ServiceKey, serviceMap } from './regions'

export { serviceMap }

export const isProd = settings.production

const serve: Record<ServiceKey | `${ServiceKey}QA`, ServiceInfo> = settings.servers

// 10.0.2.2 is the Android emulator's name for the loopback of its machine.
const LOOPBACK = /^(localhost|127\.[\d.]+|\[::1\]|10\.0\.2\.2)(:\d+)?$/

/**
 * The address of a host: https, except on this machine and for a sandbox in the local network, which has no
 * certificate.
 */
export const addressOf = (host: string) =>
  !isProd && host === sandbox.host
    ? `${sandbox.origin}/`
    : `${LOOPBACK.test(host) ? 'http' : 'https'}://${host}/`

/** Whether nobody on the way can change what is fetched from this address. */
export function isSafeAddress(address: string) {
  const host = address.match(/^http:\/\/([^/?#\\]+)/)?.[1]
  return address.startsWith('https://') || (host !== undefined && addressOf(host) === `http://${host}/`)
}

async function phoneCodeOf(country: string) {
  const { getCountryForCode } = await import('@/config/reference/countries')
  return getCountryForCode(ports.languageKey(), country)?.phoneCode || '+86'
}

async function getCurrentCountry() {
  const stored = await keyValue.multiGet(['countryCode', 'phoneCode'])
  const { countryCode } = stored
  const country = phoneCountry()
  // Earlier versions stored "" or "419" as the country of a phone whose language names none, and used the European
  // servers. People who are logged in there stay there until they log out.
  const isWrong = countryCode !== null && !isCountry(countryCode)
  if (isWrong && !isLoggedIn()) await keyValue.setItem('countryCode', country)
  return {
    countryCode: countryCode !== null && (!isWrong || isLoggedIn()) ? countryCode : country,
    phoneCode: stored.phoneCode || (await phoneCodeOf(country)),
  }
}

async function getServiceInfo(country?: string): Promise<ServiceInfo> {
  const override = rawTemplateConfig.app?.cloudServiceInfo
  if (override && typeof override === 'object') return override as ServiceInfo
  // Read before the first `await`: switching to the test servers logs out, and that request still has to reach the old
  // servers.
  const isQA = ports.isQAMode()
  const region = regionOf((country || (await getCurrentCountry()).countryCode).toUpperCase())
  return serve[isQA ? (`${region}QA` as const) : region]
}

const address = (read: (info: ServiceInfo) => string) => async (country?: string) =>
  read(await getServiceInfo(country))

/**
 * Addresses of the servers for the user's country. Nothing is cached: a change of country counts from the next call.
 */
export const ServiceManager = {
  getServiceInfo,
  getCurrentCountry,

  /** Stores the country and phone code where none is stored yet. */
  async initCountry() {
    const stored = await keyValue.multiGet(['countryCode', 'phoneCode'])
    if (stored.phoneCode && stored.countryCode) return
    const current = await getCurrentCountry()
    if (!stored.phoneCode) await keyValue.setItem('phoneCode', current.phoneCode)
    if (!stored.countryCode) await keyValue.setItem('countryCode', current.countryCode)
  },

  getServiceKey: async () => regionOf((await getCurrentCountry()).countryCode.toUpperCase()),
  getServiceCloudKey: regionOf,
  isInCN: async () => (await ServiceManager.getServiceKey()) === 'cn',
  getServiceMap: () => serviceMap,

  getOpenApiUrl: address((info) => addressOf(info.openAPIInfo)),
  getAepApiUrl: address((info) => info.aepInfo),
  uploadApiUrl: address((info) => `${info.uploadApiUrl}tavemi/file/singleUpload?repo=aep`),
  getGatewayURl: address((info) => info.gatewayInfo),
  getOAuthUrl: address((info) => info.oAuthInfo),
  getQmApplicationUrl: address((info) => info.qmApplicationUrl),
  getSiteApiUrl: address((info) => addressOf(info.siteInfo)),
  getFepApiUrl: address((info) => addressOf(info.fepInfo)),
  getFepUrl: address((info) => addressOf(info.fepApiInfo)),
  getM2mUrl: () => settings.websockets.m2m,
  getM2mStageUrl: () => settings.websockets.m2mStage,
}

/** Opens the app's page in the phone's settings. */
export const openAppSettings = () => {
  Promise.resolve(appLife.openSettings()).catch(() => {})
}

export const getAppMetaData = (name: string) => packageInfo.metaData(name)

/** The store that the installed package came from. */
export async function getAppPackageStore(): Promise<{
  success: boolean
  platform?: 'ios' | 'android' | 'google'
}> {
  if (isIPhone()) return { platform: 'ios', success: true }
  try {
    const channel = await getAppMetaData('STORE_CHANNEL')
    return { platform: channel === 'default' ? 'android' : 'google', success: true }
  } catch {
    return { success: false }
  }
}
