import { keyValue } from '@/platform/keyValue'

/** Kept from the moment on in which the user agrees to the terms. */
export const CONSENT_KEY = 'firstUseAppKey'

/** Whether the terms were ever agreed to on this phone; what can't be read is asked for again. */
export async function haveAgreeFirstTimeLicense() {
  return { haveUse: await keyValue.getItem(CONSENT_KEY).catch(() => null) }
}
