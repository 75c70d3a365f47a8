import { translate } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import { Toast } from '../toast'
import { type AccountPattern, AccountPatterns } from './patterns'

/** Addresses of the terms as they were last fetched. */
interface LicenseUrls {
  private?: string
  user?: string
}

export async function getLicenseUrls(): Promise<LicenseUrls> {
  try {
    return JSON.parse((await keyValue.getItem('licenseUrls')) || '{}')
  } catch {
    return {}
  }
}

export const isPassword = (text: string) => AccountPatterns.password.test(text)
export const isEmail = (text: string) => AccountPatterns.email.test(text)

export const valideteInput = (account: string, code: string, kind: AccountPattern = 'phoneAndEmail') => ({
  phoneAndEmailError: !AccountPatterns[kind].test(account),
  codeError: code.length !== 4,
  /** Whether to show the phone prefix beside the field: until something other than digits is typed. */
  showAreaCode: !account || AccountPatterns.phone.test(account),
})

/** Checks a new password and its repetition; a message says what is wrong first. */
export function checkPassword(password: string, repeat: string) {
  const fault =
    password !== repeat ? 'PASSWORD_NOT_MATCH' : isPassword(password) ? '' : 'PASSWORD_MUST_BE_FORMAT'
  if (fault) Toast.error(translate(fault))
  return !fault
}
