import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'

interface Home {
  name?: string
  owner?: boolean
  homeNickName?: string
  homeUserMobile?: string
  homeUserEmail?: string
}

export const getHomeName = (home: Home) => home.name

/** Text that tells who has shared this home; undefined for the user's own. */
export function getShareSubName(home: Home): string | undefined {
  if (home.owner || !isLoggedIn()) return undefined
  const name = home.homeNickName || home.homeUserMobile || home.homeUserEmail || ''
  return translate('SHARE_HOME_NAME', { name })
}
