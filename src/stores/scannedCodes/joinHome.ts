import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { wait } from '@/config/utils/wait'
import { serviceMap } from '@/services/regions'
import { acceptHomeShare } from '@/services/rest/homes'
import { ServiceManager } from '@/services/serviceManager'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import type { Scan } from './qrDispatcher'

const ALREADY_MEMBER = 1300004
const INVITATION_EXPIRED = 1300005
/** Milliseconds until all of the server's lists have the joined home. */
const LISTS_DELAY = 1700

/** Accepts an invitation. Its text is a token, then "?" and the country of the person who invites. */
export async function joinHome(text: string, { stores, success, fail }: Scan) {
  const [invitation, country] = text.split('?')
  const name = getFirstAreaName()
  if (country && !(await isInOurRegion(country))) {
    return Toast.error(translate('CAN_NOT_SHARE_ACROSS_THE_REGIONS', { name }))
  }
  const answer = await whileLoading(join(invitation.replace('homeShare:', '')), translate('LOADING'))
  if (!answer.success) {
    if (answer.code === ALREADY_MEMBER) Toast.info(translate('ALREADY_IN_FAMILY', { name }))
    else showRefusal(answer, 'ACCEPT_SHARE_FAILD', { [INVITATION_EXPIRED]: 'SHARE_FAILURE' })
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
  if (answer.success) await wait(LISTS_DELAY)
  return answer
}

/** Each region has its own servers: a home can only be joined from its own region. */
async function isInOurRegion(country: string) {
  const { countryCode } = await ServiceManager.getCurrentCountry()
  return serviceMap[country.toUpperCase()] === serviceMap[countryCode.toUpperCase()]
}
