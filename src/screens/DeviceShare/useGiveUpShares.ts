import type { DeviceIdentity } from '@/services/device/types'
import { removeReceiveShareDevices } from '@/services/rest/deviceShare'
import { showServerMessage, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { stopQuestion } from './useShareUsers'

/** Gives up appliances that others share with the user, who is asked first. False if the user declines. */
export function useGiveUpShares() {
  const { appState, deviceList, deviceShare } = useStore()
  return async (devices: Pick<DeviceIdentity, 'mac' | 'productKey'>[]) => {
    if (!(await appState.ask(stopQuestion()))) return false
    const work = removeReceiveShareDevices(devices).then(async (answer) => {
      void deviceList.getDeviceList()
      if (answer.success) await deviceShare.init()
      return answer
    })
    const answer = await whileLoading(work)
    if (!answer.success) showServerMessage(answer, 'GET_SHARE_USERS_FAIL')
    return true
  }
}
