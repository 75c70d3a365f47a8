import { sharePKMap } from '@/config/products/keyTables'
import { sandbox, settings } from '@/config/settings'
import { getAllAppIDInfos, getAppIDInfo } from '@/config/templateAccess'
import { ServiceManager } from '@/services/serviceManager'

interface AppInfo {
  appId: string
}

/** Address of the web page that share links open. */
export const getDeviceShareUrlByAppInfo = async ({ appId }: AppInfo) =>
  `${await ServiceManager.getAepApiUrl()}app/${appId}/shareDevice/index.html`

export const getDeviceShareLinkByAppInfo = async ({
  appInfo,
  shareId,
}: {
  appInfo: AppInfo
  shareId: string
}) => `${await getDeviceShareUrlByAppInfo(appInfo)}?shareId=${shareId}`

export const getDeviceShareUrl = () => getDeviceShareUrlByAppInfo(getAppIDInfo())
export const getDeviceShareLink = (shareId: string) =>
  getDeviceShareLinkByAppInfo({ appInfo: getAppIDInfo(), shareId })

/** The share id in a share link, whichever app made it; null without an id, undefined for any other text. */
export async function parseDeviceShareId(text: string) {
  const pages = await Promise.all(getAllAppIDInfos().map(getDeviceShareUrlByAppInfo))
  const page = pages.find((address) => text.startsWith(address))
  if (!page) return undefined
  const values = text
    .slice(page.length)
    .replace(/^\?/, '')
    .split('&')
    .map((piece) => piece.split('=') as [string, string])
  return new Map(values).get('shareId') || null
}

/** Address of the app's download page, which passes the code on if the app is installed. */
export function getDownloadLink(code: string | number, productKey: string) {
  const { downloadHost, packageCode } = settings
  const origin = downloadHost === sandbox.host ? sandbox.origin : `https://${downloadHost}`
  const product = Object.keys(sharePKMap).find((number) => sharePKMap[number] === productKey) ?? ''
  return `${origin}/${packageCode}?a=ds&code=${code}&p=${product}`
}
