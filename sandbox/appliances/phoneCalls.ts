import settings from '../../settings/sandbox.json' with { type: 'json' }
import type { TransportName } from '../../src/services/device/types.ts'
import { accounts } from '../accounts.ts'
import type { World } from '../world.ts'
import type { Appliance, FirmwareType } from './appliance.ts'
import { CANCELLED, REFUSED, SdkFailure, SESSION_ENDED } from './failures.ts'
import { models } from './models.ts'
import type { Phone } from './phone.ts'
import { pointConfig } from './points.ts'
import { provideWiFiCredentials } from './provisioning.ts'
import { troubleAt } from './stages.ts'

export type Args = Record<string, any>

/** Milliseconds that a message takes to the appliance and back. */
const TRAVEL: Record<TransportName, number> = { BLE: 60, LAN: 20, MQTT: 120 }
const BLE_HANDSHAKE = 400
const SCAN_TIME = 300
const SEARCH_TIME = 3000

const FIRST_MESH_GROUP = 0x8001
const MESH_GROUPS = 30

/** Ids of the members of each mesh group, by gateway and number of the group. */
export const meshGroups = (world: World) => world.slice('meshGroups', () => new Map<string, string[]>())

/**
 * Waits until a message has reached the appliance. Over Bluetooth and the local network that needs a connection first,
 * through the cloud it doesn't.
 */
async function travel(phone: Phone, appliance: Appliance, type: TransportName) {
  if (type === 'MQTT') phone.checkSession()
  await phone.wait(TRAVEL[type])
  phone.checkReach(appliance, type, type === 'MQTT' ? 1 : 2)
}

/** Every call of the SDK's three native modules; what a call returns is the `data` of its result. */
export const calls: Record<string, (phone: Phone, args: Args, again: boolean) => unknown> = {
  initSDK(phone, { appID, appSecret, productInfos }, again) {
    const { androidAppID, androidAppSecret, iosAppID, iosAppSecret } = settings.quenmar
    const secrets: Args = { [androidAppID]: androidAppSecret, [iosAppID]: iosAppSecret }
    if (!appSecret || secrets[appID] !== appSecret) throw new SdkFailure(REFUSED, 'Unknown application')
    phone.products.clear()
    for (const { productKey } of productInfos) {
      for (const key of [productKey].flat()) phone.products.add(key)
    }
    phone.started = true
    // After a lost connection the app also needs the states of appliances that can't be reached any more.
    if (again) for (const appliance of phone.visible()) phone.sendStates(appliance, true)
    phone.planList()
  },
  getProductDataPointConfig(_phone, { productKey }) {
    const model = Object.values(models).find((entry) => entry.productKey === productKey)
    if (!model) throw new SdkFailure(REFUSED, 'Unknown product')
    return JSON.stringify(pointConfig(model.points))
  },
  /** The list of appliances grows at once; the answer comes when the search has ended. */
  async startBleScan(phone) {
    await phone.wait(SCAN_TIME)
    phone.scanning = true
    phone.updateAll()
    await phone.wait(SEARCH_TIME)
    return phone
      .visible()
      .map(phone.record)
      .filter(({ bleCapability }) => bleCapability.netStatus > 0)
  },
  stopBleScan(phone) {
    phone.scanning = false
  },
  getDevices(phone) {
    phone.planList()
    return phone.visible().map(phone.record)
  },
  feedback(phone, message) {
    phone.world.slice<Args[]>('sdkFeedback', () => []).push({ ...message, uid: phone.uid })
  },
  cleanCache() {},
  /**
   * Not in the real SDK: the browser tells whether it has a network, and which Wi-Fi. An appliance's hotspot has no
   * Internet.
   */
  setPhoneNetwork(phone, { up, wifi = '' }) {
    phone.wifi = wifi
    phone.network =
      up && ![...phone.appliances.all.values()].some(({ hotspot }) => hotspot && hotspot === wifi)
    phone.updateAll()
  },
  /** Not in the real SDK: the Wi-Fi networks around the browser's phone. */
  setWifiNetworks(phone, { networks }) {
    for (const { ssid, password } of networks) phone.routers.set(ssid, password)
  },

  updateAuthorizeData(phone, { uid, token }) {
    const account = accounts(phone.world).bySession(token)
    phone.setAccount(account && account.uid === String(uid) ? account.uid : '')
    if (!phone.uid) throw new SdkFailure(SESSION_ENDED, 'The session has ended')
  },
  logout(phone) {
    phone.uid = ''
    phone.unlinkAll()
  },

  async connect(phone, { id, type }) {
    const appliance = type === 'BLE' ? phone.near(id) : phone.get(id)
    if (type === 'MQTT') phone.checkSession()
    const trouble = type === 'BLE' ? troubleAt(phone.world, appliance, 'connect') : undefined
    await phone.wait(type === 'BLE' ? BLE_HANDSHAKE : TRAVEL[type as TransportName])
    await phone.applyFault(trouble)
    // The cloud takes a subscription also for an appliance that is offline just now.
    if (type !== 'MQTT') phone.checkReach(appliance, type, 1)
    phone.link(appliance, type)
  },
  disConnect(phone, { id, type }) {
    phone.unlink(type === 'BLE' ? phone.near(id) : phone.get(id), type)
  },
  async sendDp(phone, { id, type, data }) {
    const appliance = phone.getToChange(id)
    await travel(phone, appliance, type)
    phone.appliances.command(appliance, JSON.parse(data))
  },
  async getDp(phone, { id, type, attrs = [] }) {
    const appliance = phone.get(id)
    await travel(phone, appliance, type)
    const { points, alerts, faults } = appliance
    const wanted = Object.entries(points).filter(([name]) => attrs.length === 0 || attrs.includes(name))
    phone.sendReport(appliance, { data: Object.fromEntries(wanted), alerts, faults })
  },
  async getDeviceInfo(phone, { id, type }) {
    const appliance = phone.get(id)
    if (type !== 'MQTT') await travel(phone, appliance, type)
    const { MCU, Module } = appliance.firmware
    return {
      mcuSoftVersion: MCU.soft,
      mcuHardVersion: MCU.hard,
      moduleSoftVersion: Module.soft,
      moduleHardVersion: Module.hard,
    }
  },
  updateDeviceInfo(phone, { id, alias, remark }) {
    Object.assign(phone.getToChange(id), { alias, remark })
    phone.planList()
  },
  bind(phone, { id, alias, remark }) {
    phone.checkSession()
    const appliance = phone.getToChange(id)
    Object.assign(appliance, { alias, remark })
    if (!appliance.owner) phone.appliances.grant(appliance, phone.uid, 'owner')
  },
  unBind(phone, { id }) {
    phone.checkSession()
    phone.appliances.revoke(phone.get(id), phone.uid)
  },
  register(phone, { id }) {
    phone.get(id)
  },
  /** A gateway has room for 30 groups; adding a group again replaces its members. */
  addMeshGroup(phone, { groupID, meshDevices }) {
    phone.checkSession()
    const place = (typeof groupID === 'number' ? groupID : Number.parseInt(groupID, 16)) - FIRST_MESH_GROUP
    if (!(place >= 0 && place < MESH_GROUPS)) throw new SdkFailure(REFUSED, 'A gateway has no such group')
    const members = meshDevices.map(({ id }: Args) => phone.getToChange(id).id)
    const gateway = meshDevices[0]?.rootDeviceId
    if (gateway) meshGroups(phone.world).set(`${gateway}/${place}`, members)
  },

  checkUpdate(phone, { id, firmwareType }) {
    const { offered } = phone.get(id).firmware[firmwareType as FirmwareType]
    if (!offered) return {}
    return {
      softVersion: offered.version,
      downloadUrl: `firmware/${offered.pushRecordId}.bin`,
      pushRecordId: offered.pushRecordId,
      pushNoticeType: 0,
      coerce: offered.coerce,
      otaFirmwareInfos: Object.entries(offered.notes).map(([lang, content]) => ({ lang, content })),
    }
  },
  startUpgrade(phone, { id, firmwareType, type }) {
    const appliance = phone.getToChange(id)
    phone.checkReach(appliance, type, 2)
    return phone.runUpgrade(appliance, firmwareType)
  },
  cancelUpgrade(phone, { id, firmwareType }) {
    phone.breakUpgrade(phone.getToChange(id), firmwareType, new SdkFailure(CANCELLED, 'Cancelled'))
  },

  provideWiFiCredentials,
  stopProvideWiFiCredentials(phone) {
    phone.stops += 1
  },
}
