import { useRefocus } from '@/components/hooks/useRefocus'
import { useLoad } from '@/components/loading/useLoad'
import { translate } from '@/config/i18n/translate'
import type { DeviceIdentity } from '@/services/device/types'
import {
  cancelDeviceShareToUsers,
  type DeviceShareRecord,
  fetchDeviceShareUsers,
} from '@/services/rest/deviceShare'
import { showRefusal, showServerMessage, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

type UserId = DeviceShareRecord['userId']

const noUsers = async () => ({ success: true, data: [] as DeviceShareRecord[] })

/** The people with whom an appliance is shared, or who shares it with the user. Reloaded at each return to the page. */
export function useShareUsers({ mac, productKey }: Partial<DeviceIdentity> = {}) {
  const { deviceShare, appState } = useStore()
  const users = useLoad(
    () => (mac && productKey ? fetchDeviceShareUsers(mac, productKey) : noUsers()),
    `${mac} ${productKey}`,
  )
  const reload = async () => {
    const answer = await users.load()
    if (!answer.success) showRefusal(answer, 'GET_SHARE_USERS_FAIL')
  }
  useRefocus(reload)

  /**
   * Stops sharing with these people, after asking the user. Returns whether it worked; undefined if the user declines.
   */
  const end = async (userIds: UserId[], question: { title: string; text: string }) => {
    if (!mac || !productKey || !(await appState.ask(question))) return undefined
    const answer = await whileLoading(cancelDeviceShareToUsers({ mac, productKey, userIds }))
    if (!answer.success) {
      showServerMessage(answer, 'GET_SHARE_USERS_FAIL')
      return false
    }
    users.set((users.data ?? []).filter(({ userId }) => !userIds.includes(userId)))
    void reload()
    void deviceShare.fetchList()
    return true
  }
  return { ...users, reload, end }
}

export const stopQuestion = () => ({
  title: translate('SURE_STOP_SHATE'),
  text: translate('SURE_STOP_SHATE_TIPS'),
})
