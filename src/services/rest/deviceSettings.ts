import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'

const call = callsTo('app/smart_home/')

const preset = (sno: string) => `devices/${at(sno)}/preset`
export const getDevicePreset = (sno: string) => call('GET', preset(sno))
export const setDevicePreset = (fields: { sno: string; [field: string]: unknown }) =>
  call('POST', preset(fields.sno), fields)

// Infrared commands that a device has learnt
const infrared = (mac: string, productKey: string) => `device/infraredConfig/${at(productKey)}/${at(mac)}`
export const getConfig = (mac: string, productKey: string) => call('GET', infrared(mac, productKey))
/** The configuration travels as JSON text inside the envelope. */
export const setConfig = (mac: string, productKey: string, config: unknown) =>
  call('POST', infrared(mac, productKey), JSON.stringify(config))
