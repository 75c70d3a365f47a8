import { useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import type { VaccineRecord } from '@/services/rest/vaccines'
import { openAppSettings } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import {
  addRecordsToCalendar,
  type CalendarSyncResult,
  checkCalendarPermission,
  requestCalendarPermission,
} from '@/services/vaccines/vaccineCalendar'
import { CalendarFirstPromptDialog, CalendarPermissionDialog } from './CalendarDialogs'

/** `start` does what needs the phone's calendar, and asks for the permission before if it has to. */
export function useCalendarAccess(use: () => unknown, onCancel?: () => void) {
  const [isAsking, setAsking] = useState(false)
  const agree = async () => {
    const isAllowed = await requestCalendarPermission()
    setAsking(false)
    if (isAllowed) use()
    else openAppSettings()
  }
  const start = async () => {
    const isAllowed = (await checkCalendarPermission()) === 'authorized'
    if (isAllowed) use()
    else setAsking(true)
    return isAllowed
  }
  const cancel = () => {
    setAsking(false)
    onCancel?.()
  }
  const dialog = <CalendarPermissionDialog visible={isAsking} onConfirm={agree} onCancel={cancel} />
  return { start, dialog }
}

/**
 * Offers to put doses into the phone's calendar. `onEnd` gets what was written, or nothing after a "no"; while only the
 * phone's settings can help the offer stays open, to be made again.
 */
export function useCalendarOffer(babyName: string, onEnd: (result?: CalendarSyncResult) => void) {
  const [records, setRecords] = useState<VaccineRecord[]>([])
  const [isShown, setShown] = useState(false)
  const end = (result?: CalendarSyncResult) => {
    setShown(false)
    setRecords([])
    onEnd(result)
    if (result?.success) Toast.success(translate('已添加 {{count}} 条到日程', { count: result.success }))
    else if (result?.failed) Toast.error(translate('添加日程失败，请稍后重试'))
  }
  const [write, isWriting] = useTask(async () => end(await addRecordsToCalendar(records, babyName)))
  const decline = () => end()
  const access = useCalendarAccess(write, decline)
  const offer = (wanted: VaccineRecord[]) => {
    setRecords(wanted)
    setShown(true)
  }
  const dialogs = (
    <>
      <CalendarFirstPromptDialog
        visible={isShown}
        loading={isWriting}
        onConfirm={async () => (await access.start()) || setShown(false)}
        onCancel={decline}
      />
      {access.dialog}
    </>
  )
  return { offer, offered: records, dialogs }
}
