import { appEvents } from '@/config/events'
import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'

/** Key of the entry that is stored once the user has agreed to the terms. */
export const CONSENT_KEY = 'firstUseAppKey'

/** Whether the terms were ever agreed to on this phone. If that can't be read, the person is asked again. */
export async function haveAgreeFirstTimeLicense() {
  return { haveUse: await keyValue.getItem(CONSENT_KEY).catch(() => null) }
}

/** True once the start has found no consent and begun to ask for it. */
let asking = false
appEvents.on('onCheckLicense', (asked) => {
  asking = asked
})

/** Called when a page comes to the front: the question shows again after somebody has left it to read the terms. */
export const askConsentAgain = () => {
  if (asking) globals.LicenseModal?.checkLicense()
}
