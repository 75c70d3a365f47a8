import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { afterBluetoothPanels } from '../device/openPanels'
import { ports } from '../ports'
import { Toast } from '../toast'
import { isSessionOver } from './refreshToken'

/** Codes of the device SDK and the platform that end a session. */
export const TokenErrorCodes = {
  QEN_SDK_TOKEN_INVALID: 8011,
  QEN_SDK_USER_NOT_LOGIN: 8012,
  TOKEN_INVALID: 9004,
  TOKEN_INVALID_USER_NOT_EXIST: 9005,
  TOKEN_INVALID_TOKEN_EXPIRED: 9006,
} as const

/** The token of the session that is about to end. */
let ending: string | undefined

/**
 * Ends the session after a server has refused its token, but not while the panel of a Bluetooth appliance is open. A
 * late refusal of an older token is ignored. Resolves when it is clear whether the session ends.
 */
export async function endSession(token?: string) {
  const isCurrent = () => token === globals.token
  if (!token || token === ending || !isCurrent() || !(await isSessionOver(token))) return
  ending = token
  afterBluetoothPanels(() => {
    ending = undefined
    if (!isCurrent()) return
    void ports.logout()
    Toast.error(translate('LOGIN_EXPIRED'))
  })
}

/** Logs out on a token-invalid code. `token` is the session token that was current when the call began. */
export function handleTokenInvalid(code: number, token = globals.token) {
  if ((Object.values(TokenErrorCodes) as number[]).includes(code)) void endSession(token)
}
