import { useRefocus } from '@/components/hooks/useRefocus'
import { useTask } from '@/components/hooks/useTask'
import { useLoad } from '@/components/loading/useLoad'
import { whileLoading } from '@/services/toast'
import type { AlarmPushStore } from '@/stores/AlarmPushStore'
import { useStore } from '@/stores/context'

export const quietHours = ({ beginHour, endHour }: Pick<AlarmPushStore, 'beginHour' | 'endHour'>) =>
  `${beginHour}:00-${endHour}:00`

/** Loads what both pages of alarm settings show, again at each return to the page, and makes changes one at a time. */
export function useAlarmPush() {
  const { alarmPush } = useStore()
  const loaded = useLoad(async () => {
    const contacts = await alarmPush.getContacts()
    const setting = await alarmPush.getAlarmSetting()
    return { ...setting, success: contacts.success && setting.success }
  })
  useRefocus(loaded.load)
  const [run] = useTask(async (work: () => Promise<unknown>) => {
    await whileLoading(work())
    await loaded.load()
  })
  const change = (changes: Parameters<typeof alarmPush.editNotiSwitch>[0]) =>
    run(() => alarmPush.editNotiSwitch(changes))
  return { loaded, run, change }
}
