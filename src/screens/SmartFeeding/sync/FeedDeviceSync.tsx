/*
 * Sets up `DeviceSync` for milk makers: where their list comes from, the type sent on saving, and
 * the tip.
 */
import { fetchFoamDevices } from '@/services/rest/feeding'
import { SYNC_DEVICE_TYPE_MILK_MAKER } from '@/services/rest/pumping'
import { DeviceSync } from './DeviceSync'

const TIP = '小提示：开启同步后，泡奶机记录的冲奶量数据将自动汇总到喂养记录，方便您更科学地管理喂养计划。'

export default function FeedDeviceSync() {
  return <DeviceSync fetch={fetchFoamDevices} type={SYNC_DEVICE_TYPE_MILK_MAKER} tip={TIP} />
}
