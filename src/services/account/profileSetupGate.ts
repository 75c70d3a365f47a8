import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { navigation } from '../navigation'
import { checkProfile } from '../rest/account'
import { SecureStore } from '../secureStore'

const SKIPPED = '1'

/** Key of the flag that this person has skipped the wizard on this phone. It is kept over log-outs and restarts. */
async function flagKey() {
  const uid = globals.uid || (await SecureStore.getItem('uid')) || ''
  return `PROFILE_SETUP_SKIPPED_${uid}`
}

export async function isProfileSetupSkipped() {
  try {
    return (await keyValue.getItem(await flagKey())) === SKIPPED
  } catch {
    return false
  }
}

export async function markProfileSetupSkipped() {
  try {
    await keyValue.setItem(await flagKey(), SKIPPED)
  } catch {
    // If the flag can't be stored, the wizard shows again at the next log-in.
  }
}

/** Whether the person still has a profile to fill in and hasn't declined to; any failure means no. */
export async function shouldEnterProfileSetup() {
  if (await isProfileSetupSkipped()) return false
  try {
    const { success, data } = await checkProfile()
    return success && data?.needComplete === true
  } catch {
    return false
  }
}

export const resetToMain = () => navigation.reset({ name: 'Main' })

export async function skipProfileSetup() {
  await markProfileSetupSkipped()
  resetToMain()
}
