import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { wait } from '@/config/utils/wait'
import type { RootStores } from '@/stores/registry'
import { serviceMap } from './regions'
import { acceptHomeShare } from './rest/homes'
import { scanCode } from './scanner'
import { ServiceManager } from './serviceManager'
import { StatisticsUtil } from './statistics'
import { showRefusal, Toast, whileLoading } from './toast'

interface Scan {
  stores: RootStores
  /** The place that asked, for the usage events. */
  from?: string
  success?(): void
  fail?(): void
}

interface CodeKind {
  fits(text: string): boolean
  /** How the usage events call it. */
  name: string
  run(text: string, scan: Scan): Promise<unknown>
}

const HOME_INVITATION = 'homeShare:'
const ALREADY_IN = 1300004
const OVER = 1300005
/** So long the servers may need until the joined home is in every list. */
const SETTLING = 1700

/** What the app does with a code; the first kind that fits counts. */
const kinds: CodeKind[] = [{ fits: (text) => text.includes(HOME_INVITATION), name: 'AddHome', run: joinHome }]

/** Lets the person scan a code and does what it is for. */
export async function scanQrCode(scan: Scan) {
  const text = await scanCode()
  if (text === undefined) return
  if (!text) return scan.fail?.()
  const kind = kinds.find(({ fits }) => fits(text))
  if (!kind) return Toast.error(translate('INVALID_QRCODE'))
  const extra = { from: scan.from, function: kind.name }
  void StatisticsUtil.postCalculateEvent({ id: 'ScanQRCodeCount', extra })
  await kind.run(text, scan)
}

/** An invitation is its token, then "?" and the country of whoever invites. */
async function joinHome(text: string, { stores, success, fail }: Scan) {
  const [invitation, country] = text.split('?')
  const name = getFirstAreaName()
  if (country && !(await isInOurRegion(country))) {
    return Toast.error(translate('CAN_NOT_SHARE_ACROSS_THE_REGIONS', { name }))
  }
  const answer = await whileLoading(join(invitation.replace(HOME_INVITATION, '')), translate('LOADING'))
  if (!answer.success) {
    if (answer.code === ALREADY_IN) Toast.info(translate('ALREADY_IN_FAMILY', { name }))
    else showRefusal(answer, 'ACCEPT_SHARE_FAILD', { [OVER]: 'SHARE_FAILURE' })
    return fail?.()
  }
  Toast.success(translate('ADD_SUCCESS'))
  void stores.deviceList.getDeviceList(true)
  await stores.homes.enterHome(answer.data ?? 0)
  void stores.scenes.query()
  success?.()
}

async function join(token: string) {
  const answer = await acceptHomeShare(token)
  if (answer.success) await wait(SETTLING)
  return answer
}

/** Homes live on the servers of one region. */
async function isInOurRegion(country: string) {
  const { countryCode } = await ServiceManager.getCurrentCountry()
  return serviceMap[country.toUpperCase()] === serviceMap[countryCode.toUpperCase()]
}
