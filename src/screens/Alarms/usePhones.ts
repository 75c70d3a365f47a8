import { useRef } from 'react'
import { translate } from '@/config/i18n/translate'
import { AccountPatterns } from '@/services/account/patterns'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStores } from '@/stores/context'
import { lightColors } from '@/theme/palettes'
import { CONTACT_REFUSALS } from './refusals'

const DIGITS = 11

export function isAlarmPhone(mobile: string) {
  const isRight = AccountPatterns.phone.test(mobile) && mobile.length === DIGITS
  if (!isRight) Toast.info(translate('PLEASE_INPUT_RIGHT_ALARM_PHONE'))
  return isRight
}

/** Changes the numbers that get alarms, one at a time; each tells whether it was done. */
export function usePhones() {
  const { alarmPush, appState } = useStores()
  const isBusy = useRef(false)

  async function run(work: () => ReturnType<typeof alarmPush.delete>, failure: string) {
    if (isBusy.current) return false
    isBusy.current = true
    const answer = await whileLoading(
      (async () => {
        const done = await work()
        if (done.success) await alarmPush.getContacts()
        return done
      })(),
    )
    isBusy.current = false
    if (!answer.success) showRefusal(answer, answer.message || failure, CONTACT_REFUSALS)
    return answer.success
  }

  return {
    save: async (mobile: string, id?: number) =>
      isAlarmPhone(mobile) &&
      run(() => alarmPush.editOrAddContact({ id, mobile, areaCode: '+86', name: '' }), 'SAVE_FAIL'),
    async remove(id: number) {
      const isSure = await appState.ask({
        title: translate('SURE_TO_DELETE'),
        yesColor: lightColors.deleteButton,
      })
      return isSure && run(() => alarmPush.delete(id), 'DELETE_FAILED')
    },
  }
}
