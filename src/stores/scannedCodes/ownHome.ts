import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { Toast } from '@/services/toast'
import type { Scan } from './qrDispatcher'

/** Whether the user owns the current home, and so may add something to it. If not, a message says so. */
export async function isInOwnHome({ stores: { homes }, fail }: Pick<Scan, 'stores' | 'fail'>) {
  const isKnown = await homes.ensureHomeLoaded()
  if (homes.curHome.owner) return true
  if (isKnown) Toast.error(translate('IS_NOT_ADMIN_PLEASE_CHANGE_HOME', { name: getFirstAreaName() }))
  fail?.()
  return false
}
