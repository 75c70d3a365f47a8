/** @jest-environment ./scripts/jest-sandbox.js */
import dayjs from 'dayjs'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { makerRecords as panelRecords } from '@/panel-kit/service/operations/makerRecords'
import type { accounts as accountsOf } from '../../../sandbox/accounts'
import type { appliances as appliancesIn } from '../../../sandbox/appliances/appliances'
import type { codes as codesIn } from '../../../sandbox/resources/codes'
import type { Sandbox } from '../../../sandbox/server'
import * as account from './account'
import * as babies from './babies'
import * as contacts from './contacts'
import * as device from './device'
import * as deviceNotices from './deviceNotices'
import * as deviceSettings from './deviceSettings'
import * as deviceShare from './deviceShare'
import * as explore from './explore'
import * as feedInfo from './feedInfo'
import * as feeding from './feeding'
import * as formula from './formula'
import * as homes from './homes'
import * as makerRecords from './makerRecords'
import * as messageCentre from './messageCentre'
import * as messages from './messages'
import * as platform from './platform'
import * as pumping from './pumping'
import * as pumpModes from './pumpModes'
import * as scenes from './scenes'
import * as scheduler from './scheduler'
import * as vaccines from './vaccines'
import * as voicePlatforms from './voicePlatforms'
import * as wallet from './wallet'

/**
 * The Jest environment named at the top must provide these as globals: the imports above bring
 * only types, so nothing here loads the sandbox. `accounts` and `codes` are called with
 * `sandbox.world` at each use, so no test holds on to something from before a reset.
 */
declare const sandbox: Sandbox
declare const accounts: typeof accountsOf
declare const codes: typeof codesIn
declare const appliances: typeof appliancesIn

type Answer = Promise<{ success: boolean; data?: any }>
/** A change that a button makes. `press` gets what `before` has prepared. */
interface Change<T = any> {
  /**
   * Called three times with the same `was`. The first two requests never reach the sandbox, so the
   * prepared value must still be good for the third.
   */
  press: (was: T) => Answer
  /**
   * Runs before requests are counted, so it may send as many as it needs. An account that it logs
   * in stays logged in for `press`.
   */
  before?: () => T | Promise<T>
}
/**
 * Ties the parameter of `press` to what `before` returns, whether at once or as a promise. The
 * result is a plain `Change`, so that entries with different prepared values fit into one table.
 */
const given = <T>(before: () => T | Promise<T>, press: (was: Awaited<T>) => Answer): Change => ({
  before,
  press,
})

/**
 * These ids, and the appliances below, must exist in the sandbox right after `sandbox.reset()`. If
 * its starting data change, these have to follow.
 */
const MOTHER = '1001'
const FATHER = '1002'
const HOME = 1
const BEDROOM = 3
const NURSERY = 4
const SCENE = 8
const BABY = 1
const PUMPING = 153
const FLU = 30
const MOTHERS = '+8613800000001'
const STRANGER = '+8613800000009'
const FATHERS_HOME = 21
const { products } = settings
const pump = { mac: 'A4C138000086', productKey: products.pumpR86.productKey, sno: 'SNA4C138000086' }
const maker = { mac: 'A4C138000075', productKey: products.makerN75.productKey, sno: 'SNA4C138000075' }
const steriliser = {
  mac: 'A4C138009347',
  productKey: products.steriliserH86.productKey,
  sno: 'SNA4C138009347',
  did: 'sbxSteriliser000000001',
}
/**
 * `office` is an appliance that the father already shares with the mother, so he can withdraw it
 * and she can remove it. `spare` is one of his that he offers her only within a test.
 */
const office = { mac: 'A4C138008027', productKey: products.makerN86pro.productKey }
const spare = { mac: 'A4C138002008', productKey: products.pumpK8.productKey }
const newPump = { mac: 'A4C138001075', productKey: products.pump75.productKey }

const logIn = (uid: string) => {
  // Takes the token straight from the sandbox, without the app's own login calls. Every later
  // request is made in this account until `logIn` runs again.
  globals.token = accounts(sandbox.world).open(uid, 1e9).token
}
/** Runs `work` in the account of the father, who shares the home. */
async function asFather<T>(work: () => Promise<T>) {
  logIn(FATHER)
  const done = await work()
  // Returns to the mother, whoever was logged in before. If `work` throws, this line is skipped,
  // and the father stays logged in until the next test calls `begin`.
  logIn(MOTHER)
  return done
}
/**
 * The login has to come after the reset, because the token is opened in the sandbox's present
 * world.
 */
function begin() {
  sandbox.reset()
  logIn(MOTHER)
}
/**
 * Unwraps an answer for the preparing steps. It throws on a refusal, so a test stops at the step
 * that failed instead of going on with missing data. The presses under test are not wrapped in it
 * where a failure is expected.
 */
const data = async (answer: Answer) => {
  const { success, data } = await answer
  if (!success) throw new Error('Refused')
  return data
}

/**
 * Lets the app request a code, then reads it from the sandbox, since no message really arrives.
 * The kind has to match the request: type 2 is filed under "bind", 3 under "delete", and none
 * under "login". With the wrong kind, `last` would look for a code that this request didn't
 * create.
 */
const codeFor = async (mobile: string, type?: 2 | 3) => {
  await data(account.getMobileCode({ mobile, type }))
  return codes(sandbox.world).last(mobile, type === 2 ? 'bind' : type === 3 ? 'delete' : 'login')!.code
}
/**
 * The same by mail. A code without a type, filed under "login", also serves here to register and
 * to reset a password.
 */
const codeByMail = async (mail: string, type?: 2) => {
  await data(account.getMailCode({ mail, type }))
  return codes(sandbox.world).last(mail, type ? 'bind' : 'login')!.code
}

/**
 * Taken once when the file loads, so that everything logged at `now` can be found again by the
 * same moment, however long the tests run.
 */
const now = dayjs().format('YYYY-MM-DD HH:mm:ss')
const today = now.slice(0, 10)
const newBaby = { name: '小月亮', avatar: '', gender: 2, birthday: now }
/**
 * `measureDate` has to be the bare day. `addGrowthRecord` compares it with the first ten
 * characters of each listed date, so with a time of day it would never find the record that is
 * already saved.
 */
const measured = { babyId: BABY, weight: 7, height: 64, headCircumference: 41, measureDate: today }
const bottle = { logDate: now, waterOutput: 110, babyId: BABY, type: 1, remark: '' }
const pumped = { logDate: now, leftMilkAmount: 61, rightMilkAmount: 62, duration: 900 }
const newFormula = {
  babyId: BABY,
  formulaOrigin: '',
  formulaBrand: '晨露牧场',
  formulaType: '初芽',
  formulaStage: 2,
  image: '',
  stageStartTime: now,
  singleCanPrice: 268,
  currentFeedType: 1,
  nextFeedType: 1,
}
const timer = {
  did: steriliser.did,
  attrs: { switch: true },
  time: '06:00',
  date: '',
  repeat: 'mon',
  enabled: true,
}
const stage = { stageStartTime: now, stageEndTime: now }
/**
 * `editAuto` wants a function that turns a scene into a body. This one returns the scene as it is,
 * so the tests need no conversion from the app's screens.
 */
const asBody = (scene: object) => scene
const newScene = { name: '午睡', remark: '{}', actions: [] }

const newGroup = () =>
  data(homes.addGroup({ roomId: BEDROOM, name: '一起', snos: [pump.sno] })).then(async () => {
    // The id is read from the list of homes, not from the answer to `addGroup`. This relies on the
    // bedroom being in the first home listed, and on the new group being the first in that room.
    const [home] = await data(homes.getHomeList())
    return home.rooms.find(({ id }: any) => id === BEDROOM).groups[0].id as number
  })
/**
 * Gives undefined for an empty list, so a `press` that takes `id` out of it throws instead of
 * sending a request without one.
 */
const firstOf = async (list: Answer) => (await data(list))[0]
/**
 * Creates the scene, then takes the first one of the list, so it expects no other automatic scene
 * ahead of it.
 */
const newAuto = () => data(scenes.createAuto(newScene, HOME)).then(() => firstOf(scenes.queryAuto(HOME)))
const lastBottle = async () => {
  // `now` has whole seconds, so this is the first millisecond of its second, and adding 999 gives
  // the last one. A bottle logged at 10:20:05 is thus looked for from 10:20:05.000 to
  // 10:20:05.999, which keeps out the sandbox's other feedings.
  const startTime = dayjs(now).valueOf()
  const query = { babyId: BABY, feedType: 0, snoList: [], startTime, endTime: startTime + 999 }
  return (await data(feeding.queryBabyFeedList(query))).records[0]
}
/**
 * Editing and deleting take the whole stored record, so the bottle is added and then read back
 * from the list.
 */
const newBottle = () => data(feeding.addManualFeedRecord(bottle)).then(lastBottle)
/** The data in the notice with which the father offers an appliance. */
async function offerNotice(send: () => Answer) {
  // `asFather` ends with the mother logged in, so the messages read next are hers. The offer must
  // therefore be sent to her number, `MOTHERS`; with the account in `offer` no notice would reach
  // her.
  await asFather(() => data(send()))
  const notices: messages.NoticeMessage[] = await data(messages.getUserMessage())
  return JSON.parse(notices.find(({ handle }) => handle === 1)?.extData ?? '')
}
/**
 * The answer to `create` already holds the new timer's `id`, so unlike with groups and scenes no
 * list has to be read.
 */
const newTimer = () => data(scheduler.create(timer))
const newNotice = { sno: steriliser.sno, enable: true, cid: 1, name: '故障', type: 'fault' }
const aunt = { ...steriliser, nickname: '姑姑', mobile: '+8613800000067' }
const offer = { account: '+8613800000002', deviceRoleType: 2, deviceExpiredTime: '2099-01-01' }
const newOrder = { payType: 'WX_APP', remark: '', rechargeId: 11, walletType: 'QUENMAR_COIN' }
/**
 * `time` is in milliseconds. The test that removes brewings asks for the range from 0 to 4e12,
 * which ends in the 2090s and so includes this one.
 */
const brewing = { sno: maker.sno, wateryield: 110, temp: 45, time: dayjs(now).valueOf(), babyId: BABY }
const cycle = { productKey: pump.productKey, name: '我的节奏' }
const newCycle = () => data(pumpModes.addRepeat(cycle))
const mode = { productKey: pump.productKey, sno: pump.sno, modeContent: { level: 3 } }
const newMode = () => data(pumpModes.postCustomMode(mode))
/** The functions that a formula maker's panel has for its records. */
const panel = () => panelRecords({ service: { _device: maker } } as any)

/**
 * Each key names the module and function and becomes the name of a test. It must be spelt the same
 * in `ASK_FIRST`, which is searched by this text. An entry is either the press alone or, through
 * `given`, a press with its preparation. All are functions, so nothing is sent while the table is
 * built, and a new entry is tested without further code.
 */
const changes: Record<string, Change | (() => Answer)> = {
  'account.getMobileCode': () => account.getMobileCode({ mobile: STRANGER }),
  'account.getMobileCodeV2': given(
    () => data(account.getMobileCodeToken()),
    (codeToken) => account.getMobileCodeV2({ mobile: STRANGER, codeToken }),
  ),
  'account.getMailCode': () => account.getMailCode({ mail: 'new@example.com' }),
  'account.loginByMobile': given(
    () => codeFor(STRANGER),
    (code) => account.loginByMobile({ mobile: STRANGER, code, homeName: '' }),
  ),
  'account.registerByMail': given(
    () => codeByMail('new@example.com'),
    (code) =>
      account.registerByMail({ account: 'new@example.com', password: 'Papa1234', code, homeName: '' }),
  ),
  'account.resetPwd': given(
    () => codeByMail('mama@example.com'),
    (code) => account.resetPwd({ email: 'mama@example.com', password: 'Papa1234', code }),
  ),
  'account.saveProfile': () => account.saveProfile({ nickname: '妈妈', identity: 1, birthday: '1995-03-12' }),
  'account.saveBaby': () => account.saveBaby({ name: '小月亮', birthday: today }),
  'account.userFeedback': () => account.userFeedback({ content: '很好', attachmentUrls: '{"medias":[]}' }),
  'account.changeInfo': () => account.changeInfo({}, { nickname: '妈妈' }),
  'account.updateUserInfo': given(
    () => codeFor(STRANGER, 2),
    (code) => account.updateUserInfo({ mobile: STRANGER, code }),
  ),
  'account.updateEmailInfo': given(
    () => codeByMail('new@example.com', 2),
    (code) => account.updateEmailInfo({ mail: 'new@example.com', code }),
  ),
  'account.modifyPwd': () => account.modifyPwd({ oldPassword: 'Mama1234', newPassword: 'Papa1234' }),
  'account.bindWechat': () => account.bindWechat({ openId: 'open-mama', unionId: 'union-mama' }),
  'account.unbindWechat': given(
    () => data(account.bindWechat({ openId: 'open-mama', unionId: 'union-mama' })),
    () => account.unbindWechat({ openId: 'open-mama' }),
  ),
  'account.destructionAccount': given(
    () => codeFor(MOTHERS, 3),
    (code) => account.destructionAccount({ type: 1, code }),
  ),

  'babies.addBaby': () => babies.addBaby(newBaby),
  'babies.editBaby': () => babies.editBaby(BABY, { ...newBaby, birthday: today }),
  'babies.deleteBaby': () => babies.deleteBaby(BABY),
  'babies.addGrowthRecord': () => babies.addGrowthRecord(measured),
  'babies.editGrowthRecord': () => babies.editGrowthRecord({ ...measured, id: 1 }),
  'babies.deleteGrowthRecord': () => babies.deleteGrowthRecord(1),
  'feeding.addManualFeedRecord': () => feeding.addManualFeedRecord(bottle),
  'feeding.editBabyFeedRecord': given(newBottle, (was) =>
    feeding.editBabyFeedRecord({ ...was, babyId: BABY, waterOutput: 90 }),
  ),
  'feeding.deleteBabyFeedRecord': given(newBottle, (was) =>
    feeding.deleteBabyFeedRecord({ ...was, babyId: BABY }),
  ),
  'pumping.addManualSuckRecord': () => pumping.addManualSuckRecord(pumped),
  'pumping.addSuckRecord': () => pumping.addSuckRecord({ ...pumped, sno: pump.sno }),
  'pumping.editSuckRecord': () => pumping.editSuckRecord(PUMPING, pumped),
  'pumping.batchDeleteSuckRecord': () => pumping.batchDeleteSuckRecord([PUMPING]),
  'pumping.deleteSuckRecord': () => pumping.deleteSuckRecord(PUMPING, pump.sno),
  'pumping.updateSyncConfig': () => pumping.updateSyncConfig([{ sno: pump.sno, synced: false }]),
  'formula.createFormulaArchive': () => formula.createFormulaArchive(newFormula),
  'formula.updateFormulaArchiveStage': () => formula.updateFormulaArchiveStage(1, stage),
  'formula.updateFormulaArchiveCanCount': () => formula.updateFormulaArchiveCanCount(1, 3),
  'formula.deleteFormulaArchiveStage': () => formula.deleteFormulaArchiveStage(1),
  'vaccines.addPaidVaccines': () => vaccines.addPaidVaccines({ babyId: BABY, vaccineInfoIds: [FLU] }),
  'vaccines.markVaccineCompleted': () => vaccines.markVaccineCompleted({ recordId: 1, injectionDate: today }),
  'vaccines.deleteVaccineRecord': given(
    async () => {
      // There must be an added vaccine before one can be deleted. Its record's id is then looked
      // up in the baby's list.
      await data(vaccines.addPaidVaccines({ babyId: BABY, vaccineInfoIds: [FLU] }))
      const stages: vaccines.VaccineStage[] = await data(vaccines.fetchVaccineRecords(BABY))
      // Records come grouped in stages, so they are flattened before the search. The exclamation
      // mark only quiets the type checker: without a match, `press` would throw when it takes out
      // `id`.
      return stages.flatMap(({ records }) => records).find(({ vaccineType }) => vaccineType === 2)!
    },
    ({ id }) => vaccines.deleteVaccineRecord(id),
  ),

  'homes.addHome': () => homes.addHome({ name: '海边的家' }),
  'homes.editHome': () => homes.editHome({ homeId: HOME, name: '海边的家' }),
  'homes.deleteHome': () => homes.deleteHome(17),
  'homes.quitHome': given(
    () => logIn(FATHER),
    () => homes.quitHome(HOME),
  ),
  'homes.shareHome': () => homes.shareHome({ homeId: HOME, minutes: 60, times: 1 }),
  'homes.acceptHomeShare': given(
    () => asFather(() => data(homes.shareHome({ homeId: FATHERS_HOME, minutes: 60, times: 1 }))),
    (token) => homes.acceptHomeShare(token),
  ),
  'deviceShare.createHomeShareCode': () => deviceShare.createHomeShareCode(HOME),
  'deviceShare.acceptHomeShareCode': given(
    () => asFather(() => data(deviceShare.createHomeShareCode(FATHERS_HOME))),
    (code) => deviceShare.acceptHomeShareCode(code),
  ),
  'homes.remarkMember': () => homes.remarkMember({ homeId: HOME, id: FATHER, content: '孩子他爸' }),
  'homes.deleteMember': () => homes.deleteMember({ homeId: HOME, id: FATHER }),
  'homes.sendInviteAddHomeNotice': () =>
    homes.sendInviteAddHomeNotice({ homeId: HOME, account: '+8613800000008' }),
  'homes.addRoom': () => homes.addRoom({ homeId: HOME, name: '书房', devices: [], groupIds: [] }),
  'homes.editRoom': () => homes.editRoom(BEDROOM, { name: '书房', devices: [], groupIds: [] }),
  'homes.addToRoom': () => homes.addToRoom(BEDROOM, { devices: [pump.sno], groupIds: [] }),
  'homes.deleteRoom': () => homes.deleteRoom(BEDROOM),
  'homes.addGroup': () => homes.addGroup({ roomId: BEDROOM, name: '一起', snos: [pump.sno] }),
  'homes.editGroup': given(newGroup, (id) =>
    homes.editGroup({ roomId: BEDROOM, id, name: '全部', snos: [pump.sno] }, {}),
  ),
  'homes.deleteGroupById': given(newGroup, (id) => homes.deleteGroupById({ roomId: BEDROOM, id })),
  'homes.editGroupRoom': given(newGroup, (id) => homes.editGroupRoom({ roomId: NURSERY, id })),

  'contacts.addContact': () =>
    contacts.addContact({ homeId: HOME, name: '姑姑', areaCode: '+86', mobile: '13800000067' }),
  'contacts.editContact': () => contacts.editContact({ id: 7, name: '姑姑', mobile: '13800000067' }),
  'contacts.deleteContact': () => contacts.deleteContact([7]),
  'contacts.setDeviceContacts': () => contacts.setDeviceContacts({ sno: steriliser.sno, ids: [7] }),

  'scenes.runManual': () => scenes.runManual(HOME, SCENE),
  'scenes.createManual': () => scenes.createManual(newScene, HOME),
  'scenes.createAuto': () => scenes.createAuto(newScene, HOME),
  'scenes.editManual': () => scenes.editManual(newScene, HOME, SCENE),
  'scenes.deleteManualScenes': () => scenes.deleteManualScenes(HOME, SCENE),
  'scenes.editAuto': given(newAuto, (was) =>
    scenes.editAuto({ homeId: HOME, was, is: { ...newScene, name: '晚安' }, asBody }),
  ),
  'scenes.deleteAutoScenes': given(newAuto, ({ id }) => scenes.deleteAutoScenes(HOME, id)),
  'scenes.toggleAutoScenes': given(newAuto, ({ id }) => scenes.toggleAutoScenes(HOME, id, false)),
  'homes.addFavorite': () => homes.addFavorite({ homeId: HOME, type: 2, sceneId: 16 }),
  'homes.deleteFavorite': () => homes.deleteFavorite(9),
  'scheduler.create': () => scheduler.create(timer),
  'scheduler.edit': given(newTimer, ({ id }) => scheduler.edit({ ...timer, id, time: '07:00' })),
  'scheduler.deleteItem': given(newTimer, ({ id }) => scheduler.deleteItem({ did: timer.did, id })),

  'device.editDeviceName': () => device.editDeviceName({ ...pump, name: '夜里的吸奶器' }),
  'device.bindDevice': () => device.bindDevice({ ...newPump, homeId: HOME }),
  'device.unbindDeviceByMac': () => device.unbindDeviceByMac({ ...pump, homeId: HOME }),
  'device.hideDevices': () => device.hideDevices({ hide: true, snos: [pump.sno] }),
  'device.write': () => device.write({ device: steriliser, data: { switch: true } }),
  'device.updateAutoLock': () => device.updateAutoLock(true),
  'platform.setDeviceTimeZone': () => platform.setDeviceTimeZone({ ...steriliser, timezone_id: '1' }),
  'deviceSettings.setDevicePreset': () => deviceSettings.setDevicePreset({ sno: steriliser.sno, mode: 1 }),
  'deviceSettings.setConfig': () => deviceSettings.setConfig(steriliser.mac, steriliser.productKey, {}),
  'deviceNotices.addDeviceNoticeSetting': () => deviceNotices.addDeviceNoticeSetting(newNotice),
  'deviceNotices.setDeviceNoticeSettingBatch': () => deviceNotices.setDeviceNoticeSettingBatch([newNotice]),
  'deviceNotices.updateDeviceNoticeSetting': given(
    () => data(deviceNotices.addDeviceNoticeSetting(newNotice)),
    ({ id }) => deviceNotices.updateDeviceNoticeSetting({ ...newNotice, id, enable: false }),
  ),
  'deviceNotices.deleteNoticeSetting': given(
    () => data(deviceNotices.addDeviceNoticeSetting(newNotice)),
    ({ id }) => deviceNotices.deleteNoticeSetting(id),
  ),
  'deviceNotices.updateDeviceAlarmSetting': given(
    () => data(deviceNotices.fetchDeviceAlarmSetting(steriliser)),
    (was) => deviceNotices.updateDeviceAlarmSetting({ ...was, smsNotice: true }),
  ),
  'deviceNotices.createDeviceEmergencyContact': () => deviceNotices.createDeviceEmergencyContact(aunt),
  'deviceNotices.removeDeviceEmergencyContact': given(
    () =>
      data(deviceNotices.createDeviceEmergencyContact(aunt)).then(() =>
        firstOf(deviceNotices.fetchDeviceEmergencyContacts(steriliser)),
      ),
    ({ id }) => deviceNotices.removeDeviceEmergencyContact(id),
  ),

  'deviceShare.updateSingleDeviceInfo': given(
    () => {
      // Not `asFather`, which would log the mother in again: the press has to run in the father's
      // account too, as he is the one who shares `office`. The next `begin` ends this.
      logIn(FATHER)
      return firstOf(deviceShare.fetchDeviceShareUsers(office.mac, office.productKey))
    },
    ({ singleDeviceShareId: id }) =>
      deviceShare.updateSingleDeviceInfo({
        singleDeviceShareId: id,
        roleType: 1,
        expiresTime: '',
        remark: '',
      }),
  ),
  'deviceShare.cancelDeviceShareToUsers': given(
    () => logIn(FATHER),
    () => deviceShare.cancelDeviceShareToUsers({ ...office, userIds: [MOTHER] }),
  ),
  'deviceShare.cancelDeviceShare': given(
    () => logIn(FATHER),
    () => deviceShare.cancelDeviceShare([office]),
  ),
  'deviceShare.removeReceiveShareDevices': () => deviceShare.removeReceiveShareDevices([office]),
  'deviceShare.createDeviceShareRecord': () => deviceShare.createDeviceShareRecord({ shareDevices: [pump] }),
  'deviceShare.updateDeviceShareRecord': given(
    () => data(deviceShare.createDeviceShareRecord({ shareDevices: [pump] })),
    (code) => deviceShare.updateDeviceShareRecord({ code, numberLimit: 3 }),
  ),
  'deviceShare.acceptDeviceShare': given(
    () => asFather(() => data(deviceShare.createDeviceShareRecord({ shareDevices: [spare] }))),
    (code) => deviceShare.acceptDeviceShare(code),
  ),
  'deviceShare.sendShareDevicesNoti': () => deviceShare.sendShareDevicesNoti({ ...offer, data: [pump] }),
  'deviceShare.sendTransferNotice': () =>
    deviceShare.sendTransferNotice({ mac: pump.mac, productKey: pump.productKey, account: offer.account }),
  'deviceShare.acceptShareDevicesNoti': given(
    () => offerNotice(() => deviceShare.sendShareDevicesNoti({ ...offer, account: MOTHERS, data: [spare] })),
    (code) => deviceShare.acceptShareDevicesNoti(code),
  ),
  'deviceShare.acceptSingleDeviceTransfer': given(
    () => offerNotice(() => deviceShare.sendTransferNotice({ ...spare, account: MOTHERS })),
    (code) => deviceShare.acceptSingleDeviceTransfer(code),
  ),

  'messages.readAllUserMessage': () => messages.readAllUserMessage({}),
  'messages.readUserMessage': () => messages.readUserMessage(4),
  'messages.deleteUserMessages': () => messages.deleteUserMessages([4]),
  'messages.updateUserMessageSetting': () => messages.updateUserMessageSetting({ doNotDisturb: true }),
  'messageCentre.markMessagesRead': () => messageCentre.markMessagesRead(messageCentre.DEVICE_LOG, [1]),
  'explore.incrementCommunityView': () => explore.incrementCommunityView(1),
  'explore.toggleCommunityLike': () => explore.toggleCommunityLike(24, true),
  'voicePlatforms.getAuthCode': () => voicePlatforms.getAuthCode({ area: 'C', type: 1 }),
  'voicePlatforms.cancelAuth': given(
    () => data(voicePlatforms.getAuthCode({ area: 'C', type: 1 })),
    () => voicePlatforms.cancelAuth(1),
  ),
  'platform.confirmLicense': () => platform.confirmLicense({ language: 'zh' }),
  'wallet.createChargeOrder': () => wallet.createChargeOrder(newOrder),
  'wallet.cancelOrder': given(
    () => data(wallet.createChargeOrder(newOrder)),
    ({ orderNo }) => wallet.cancelOrder(orderNo),
  ),

  'feedInfo.putFeedInfo': () => feedInfo.putFeedInfo({ way: 1 }),
  'makerRecords.createBaby': given(panel, (records) => records.createBaby('小月亮')),
  'makerRecords.editBaby': () => makerRecords.editBaby(BABY, { name: '小月亮' }),
  'makerRecords.deleteBaby': given(panel, (records) => records.deleteBaby(BABY)),
  'makerRecords.selectBaby': () => makerRecords.selectBaby(2),
  'makerRecords.createBottle': given(panel, (records) => records.createBottle({ name: '新奶瓶' })),
  'makerRecords.editBottle': () => makerRecords.editBottle({ id: 1, name: '新奶瓶' }),
  'makerRecords.deleteBottle': given(panel, (records) => records.deleteBottle(1)),
  'makerRecords.addBrewing': () => makerRecords.addBrewing(brewing),
  'makerRecords.updateBrewing': given(
    () => data(makerRecords.addBrewing(brewing)),
    ({ id }) => makerRecords.updateBrewing({ ...brewing, id, wateryield: 90 }),
  ),
  'makerRecords.removeMilkBrewingMachineRecords': given(
    () => data(makerRecords.addBrewing(brewing)),
    ({ id }) =>
      makerRecords.removeMilkBrewingMachineRecords({
        sno: maker.sno,
        ids: [id],
        startTime: 0,
        endTime: 4e12,
      }),
  ),
  'pumpModes.addRepeat': () => pumpModes.addRepeat(cycle),
  'pumpModes.updateRepeat': given(newCycle, ({ id }) =>
    pumpModes.updateRepeat({ ...cycle, id, name: '夜里' }),
  ),
  'pumpModes.deleteRepeat': given(newCycle, ({ id }) => pumpModes.deleteRepeat(id)),
  'pumpModes.putRepeatSort': given(newCycle, ({ id }) => pumpModes.putRepeatSort([id])),
  'pumpModes.postCustomMode': () => pumpModes.postCustomMode(mode),
  'pumpModes.putCustomMode': given(newMode, ({ id }) =>
    pumpModes.putCustomMode({ ...mode, id, modeContent: { level: 4 } }),
  ),
  'pumpModes.deleteCustomMode': given(newMode, ({ id }) => pumpModes.deleteCustomMode([id])),
}

/** Changes that take two requests: before some, the app asks for the present record. */
const ASK_FIRST = [
  'homes.addToRoom',
  'homes.editGroup',
  'scenes.editAuto',
  'messages.updateUserMessageSetting',
  // Only after an answer got lost.
  'babies.addGrowthRecord',
  'feeding.addManualFeedRecord',
  'pumping.addManualSuckRecord',
]
/**
 * The spy passes requests on to the sandbox's `fetch` unless a one-time answer is queued. That
 * lets the tests spoil a single request and have the next one really carried out.
 */
const send = jest.spyOn(window, 'fetch')

test.each(Object.entries(changes))(
  '%s: each press sends one request, and a lost or refused one is told as a failure',
  async (name, given) => {
    // An entry that is a bare function is a press without preparation.
    const { before, press } = typeof given === 'function' ? { press: given } : given
    begin()
    const was = (await before?.()) as never
    // Clearing forgets the requests of the preparation but keeps the spy passing calls on. It must
    // come after `before`, or the counts below would include its requests. The rejection then
    // stands for a broken connection: the request never reaches the sandbox.
    send.mockClear().mockRejectedValueOnce(new TypeError('Lost on the way'))
    // The call must resolve with `success: false`; a rejected promise would fail the test here.
    expect(await press(was)).toMatchObject({ success: false })
    // One request, so nothing is repeated by itself. A change that first asks for the present
    // record must also stop when that question fails, and not write without knowing the answer.
    expect(send).toHaveBeenCalledTimes(1)
    // The transport succeeds here, and the refusal stands only in the `code` of the body. A call
    // that looked no further than `ok` would report success.
    send.mockResolvedValueOnce({ ok: true, json: async () => ({ code: 500 }) } as Response)
    expect(await press(was)).toMatchObject({ success: false })
    expect(send).toHaveBeenCalledTimes(2)
    // Nothing is queued any more, so this one reaches the sandbox and must be accepted. It also
    // shows that the two failures came from the spoilt answers and not from wrong arguments.
    expect(await press(was)).toMatchObject({ success: true })
    // Usually 1 + 1 + 1 = 3. For the names in `ASK_FIRST` the last press sends two, a question and
    // the change, which makes 1 + 1 + 2 = 4. The three that add records belong there because their
    // first add got lost: until that is settled, they look in the list before they add again.
    expect(send).toHaveBeenCalledTimes(ASK_FIRST.includes(name) ? 4 : 3)
  },
)

test.each([
  ['feeding', () => feeding.addManualFeedRecord(bottle)],
  ['pumping', () => pumping.addManualSuckRecord(pumped)],
  ['measurement', () => babies.addGrowthRecord(measured)],
])('a %s that is saved again after a lost answer isn’t added twice', async (_what, add) => {
  begin()
  // This is the spy itself. When the one-time implementation below calls it, that implementation
  // is already used up, so the inner call goes on to the sandbox.
  const { fetch } = window
  send.mockImplementationOnce(async (...request) => {
    // The record is saved first, and only then does the connection break. The app sees the same
    // error as for a request that never arrived, so it can't tell whether the record exists.
    await fetch(...request)
    throw new TypeError('The connection broke')
  })
  expect(await add()).toMatchObject({ success: false })
  // Drops both calls counted so far, the outer one and the one made inside it.
  send.mockClear()
  expect(await add()).toMatchObject({ success: true })
  // The single request is the look into the list. It finds the record from before, so success is
  // reported without a second add.
  expect(send).toHaveBeenCalledTimes(1)
  // Now the first one is known to be there: whoever saves again wants a second one.
  expect(await add()).toMatchObject({ success: true })
  // The doubt is settled by now, so an equal record no longer counts as the lost one, and the last
  // request must be an add.
  expect(send.mock.lastCall![0]).toMatch(/add/)
})

interface Shared {
  /**
   * Called at the start and again at the end, so it must return the same record both times and
   * create one only if there is none.
   */
  open: () => Promise<any>
  /**
   * Gets the whole record as edited, the record as it was opened, and the changed fields alone.
   * Each entry passes on what its function takes.
   */
  save: (is: any, was: any, changes: any) => Answer
  /** What each of two phones changes in the same record. */
  mine: object
  /**
   * Must not share a field with `mine`: the later save would rightly win there, and the test would
   * fail.
   */
  theirs: object
}

const inList = async (list: Answer, wanted: unknown) =>
  (await data(list)).find(({ id }: { id: unknown }) => id === wanted)
/**
 * Undefined while the bedroom has no group, which `open` below uses to decide whether to make one.
 */
const groupNow = async () => {
  const [home]: homes.HomeRecord[] = await data(homes.getHomeList())
  return home.rooms!.find(({ id }) => id === BEDROOM)!.groups[0]
}

const records: Record<string, Shared> = {
  'homes.editHome': {
    open: () => inList(homes.getHomeList(), HOME),
    // Sends only the changed fields with the id. The whole record would carry the old address
    // along with the new name.
    save: (_is, _was, changes) => homes.editHome({ ...changes, homeId: HOME }),
    mine: { name: '海边的家' },
    theirs: { address: '青岛市' },
  },
  'homes.editGroup': {
    open: async () => (await groupNow()) ?? newGroup().then(groupNow),
    // `is` still holds the old `snos` when only the name was changed. By comparing it with `was`,
    // `editGroup` can tell that this phone left them alone, and the steriliser added by the other
    // phone has to stay in the group.
    save: (is, was) => homes.editGroup({ ...is, roomId: BEDROOM }, was),
    mine: { name: '全部' },
    theirs: { snos: [pump.sno, steriliser.sno] },
  },
  'scenes.editAuto': {
    // As with the group, a scene is created only when the list is empty, so the second call reads
    // the one that was saved.
    open: async () => (await data(scenes.queryAuto(HOME)))[0] ?? (await newAuto()),
    save: (is, was) => scenes.editAuto({ homeId: HOME, was, is, asBody }),
    mine: { name: '午睡' },
    theirs: { open: false },
  },
  'deviceShare.remarkShare': {
    open: () => {
      // Both saves need the father's account as well, so it stays logged in after this.
      logIn(FATHER)
      return firstOf(deviceShare.fetchDeviceShareUsers(office.mac, office.productKey))
    },
    // A remark goes out alone with the id of the share, other changes with the whole record. Here
    // the role is saved first and the remark after it, so a remark sent with the old record would
    // put the former role back.
    save: (is, was, { remark }) =>
      remark
        ? deviceShare.remarkShare(office, was.singleDeviceShareId, remark)
        : deviceShare.updateSingleDeviceInfo(is),
    mine: { remark: '孩子她妈' },
    theirs: { roleType: 1 },
  },
  'deviceNotices.updateDeviceAlarmSetting': {
    open: () => data(deviceNotices.fetchDeviceAlarmSetting(steriliser)),
    // Only the switch that was touched is passed on, so turning on `smsNotice` must leave the
    // other phone's `callNotice` on.
    save: (_is, _was, changes) => deviceNotices.switchAlarmWays(steriliser, changes),
    mine: { smsNotice: true },
    theirs: { callNotice: true },
  },
  'messages.updateUserMessageSetting': {
    open: () => data(messages.getUserMessageSetting()),
    // Gets just the changed setting; as `ASK_FIRST` notes, the call itself asks for the present
    // settings before it writes.
    save: (_is, _was, changes) => messages.updateUserMessageSetting(changes),
    mine: { linkMsg: false },
    theirs: { doNotDisturb: true },
  },
}

test.each(Object.entries(records))('%s keeps what another phone has changed', async (_name, record) => {
  const { open, save, mine, theirs } = record
  begin()
  // Both phones start from this one reading, and neither sees what the other saves.
  const was = await open()
  await data(save({ ...was, ...theirs }, was, theirs))
  // The record passed here is out of date: it has this phone's change but the old values of what
  // the other phone has just saved. A save that wrote all of it would undo that change.
  await data(save({ ...was, ...mine }, was, mine))
  // Read afresh from the sandbox, so both changes must really have been stored.
  expect(await open()).toMatchObject({ ...mine, ...theirs })
})
