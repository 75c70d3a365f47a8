import { filled, flag, number, or, type Read, record, text } from '../request/readers'
import type { DeviceRecord } from './types'

const identity = { mac: filled, productKey: filled }
const cloudFields = {
  sno: text,
  did: text,
  name: text,
  alias: text,
  remark: text,
  roomId: number,
  deviceSourceType: number,
  manufacturer: text,
  gid: text,
  onlineStatus: number,
}
/** A device as the cloud lists it. */
export const ownedDevice: Read<DeviceRecord> = record(identity, cloudFields)

const transport = record({ netStatus: number, isLogin: or(flag, false) })
/** A device as the app has stored it, with the states that the SDK last reported. */
export const knownDevice: Read<DeviceRecord> = record(identity, {
  ...cloudFields,
  id: text,
  deviceId: text,
  bleCapability: transport,
  lanCapability: transport,
  mqttCapability: transport,
})
