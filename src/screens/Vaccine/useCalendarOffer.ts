import { translate } from '@/config/i18n/translate'
import type { VaccineRecord } from '@/services/rest/vaccines'
import { openAppSettings } from '@/services/serviceManager'
import { Toast, whileLoading } from '@/services/toast'
import {
  addRecordsToCalendar,
  checkCalendarPermission,
  requestCalendarPermission,
} from '@/services/vaccines/vaccineCalendar'
import { useStore } from '@/stores/context'
import { TINT_COLOR } from '@/theme/palettes'

type Access = 'granted' | 'declined' | 'settings'

/** Asks for access to the phone's calendar if needed. If the phone doesn't ask any more, its settings open. */
export function useCalendarAccess() {
  const { appState } = useStore()
  return async (): Promise<Access> => {
    if ((await checkCalendarPermission()) === 'authorized') return 'granted'
    const isWanted = await appState.ask({
      title: translate('开启日历权限'),
      text: translate('同步接种日程需要访问您的手机日历，请先开启日历权限。'),
      yes: translate('去开启'),
      color: TINT_COLOR,
      dismissible: true,
    })
    if (!isWanted) return 'declined'
    if (await requestCalendarPermission()) return 'granted'
    openAppSettings()
    return 'settings'
  }
}

/**
 * Offers to add doses to the phone's calendar, also over another page. Resolves to false if the phone's settings had to
 * be opened: then the offer can be made again.
 */
export function useCalendarOffer(babyName: string) {
  const { appState } = useStore()
  const mayWrite = useCalendarAccess()
  return async (records: VaccineRecord[]) => {
    const isWanted = await appState.ask({
      title: translate('温馨提示'),
      text: translate('已为宝宝整理好未来半年的接种计划，是否需要一键加入日程?'),
      no: translate('暂不'),
      yes: translate('加入日程'),
      color: TINT_COLOR,
      dismissible: true,
    })
    const access = isWanted ? await mayWrite() : 'declined'
    if (access === 'granted') {
      const { success: count, failed } = await whileLoading(
        addRecordsToCalendar(records, babyName),
        translate('正在同步'),
      )
      if (count)
        Toast.success(translate(count > 1 ? '已添加 {{count}} 条到日程' : '已添加 1 条到日程', { count }))
      else if (failed) Toast.error(translate('添加日程失败，请稍后重试'))
    }
    return access !== 'settings'
  }
}
