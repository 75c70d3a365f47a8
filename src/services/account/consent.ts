import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'

/** Kept from the moment on in which the user agrees to the terms. */
export const CONSENT_KEY = 'firstUseAppKey'

/** Whether the terms were ever agreed to on this phone; what can't be read is asked for again. */
export async function haveAgreeFirstTimeLicense() {
  return { haveUse: await keyValue.getItem(CONSENT_KEY).catch(() => null) }
}

/** Start-up found no consent and has begun to ask. */
let asking = false
appEvents.on('onCheckLicense', (asked) => {
  asking = asked
})

/** For pages that come to the front: whoever went off to read the terms is asked again. */
export const askConsentAgain = () => {
  if (asking) globals.LicenseModal?.checkLicense()
}
