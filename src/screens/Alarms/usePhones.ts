/*
 * Checks typed numbers, asks before a deletion and sends both kinds of change through `run`. That
 * lets one change through at a time, renews the caller's data after a success and shows a message
 * after a refusal.
 */
import { useRef } from 'react'
import { type TextKey, translate } from '@/config/i18n/translate'
import { parsePhoneNumber } from '@/services/account/phoneNumber'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { typedPhone } from './people'
import { CONTACT_REFUSALS } from './refusals'

const CHINA = { areaCode: '+86', digits: 11 }

/** Saves and deletes the phone numbers that get alarms, one at a time. Both functions return whether it worked. */
export function usePhones(renew: () => Promise<unknown>) {
  const { alarmPush, appState, language } = useStore()
  // A ref changes at once, without waiting for a render, so a second quick press is already turned
  // away.
  const isBusy = useRef(false)

  async function run(change: () => ReturnType<typeof alarmPush.delete>, failure: TextKey) {
    if (isBusy.current) return false
    isBusy.current = true
    const answer = await whileLoading(change())
    // The lock is held until the renewal ends, so the next change starts from the new list.
    if (answer.success) await whileLoading(renew())
    isBusy.current = false
    if (!answer.success) showServerMessage(answer, failure, CONTACT_REFUSALS)
    return answer.success
  }

  return {
    async save(typed: string, id?: number) {
      const { areaCode, mobile } = parsePhoneNumber(typed, language)
      // A +86 number with, say, ten digits gets this hint of its own; others are left to
      // typedPhone.
      if (areaCode === CHINA.areaCode && mobile.length !== CHINA.digits) {
        Toast.info(translate('PLEASE_INPUT_RIGHT_ALARM_PHONE'))
        return false
      }
      const phone = typedPhone(typed, language)
      if (!phone) return false
      return run(() => alarmPush.editOrAddContact({ ...phone, id, name: '' }), 'SAVE_FAIL')
    },
    async remove(id: number) {
      const isSure = await appState.ask({
        title: translate('SURE_TO_DELETE'),
        danger: true,
      })
      return isSure && run(() => alarmPush.delete(id), 'DELETE_FAILED')
    },
  }
}
