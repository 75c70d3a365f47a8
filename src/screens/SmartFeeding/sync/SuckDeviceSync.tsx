/*
 * Sets up `DeviceSync` for breast pumps, with their list, their type and their tip.
 */
import { fetchSuckDevices, SYNC_DEVICE_TYPE_BREAST_PUMP } from '@/services/rest/pumping'
import { DeviceSync } from './DeviceSync'

const TIP = '小提示：开启同步后，设备记录的吸奶时长、奶量数据将自动生成趋势报表，方便您更科学地管理哺乳计划。'

export default function SuckDeviceSync() {
  return <DeviceSync fetch={fetchSuckDevices} type={SYNC_DEVICE_TYPE_BREAST_PUMP} tip={TIP} />
}
