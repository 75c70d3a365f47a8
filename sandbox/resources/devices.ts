/*
 * Answers the app's calls about the devices of an account: listing, binding, removing, hiding,
 * commands and firmware, and a second group of calls that come through a gateway. Who may use an
 * appliance is kept with the appliance, while its name, home, room and hidden mark are kept for
 * each account in the registry, so most changes touch one or both of these. The app's routes first
 * identify the caller and then find the appliance by product key and MAC, serial number or label.
 * The gateway's routes share a wrapper that checks session and rights before the actual answer
 * runs.
 */
import { accounts } from '../accounts.ts'
import type { Appliance, FirmwareType } from '../appliances/appliance.ts'
import {
  applianceFor,
  appliances,
  cloudStatus,
  control,
  queryAll,
  UNKNOWN,
} from '../appliances/appliances.ts'
import { type Place, registry } from '../appliances/registry.ts'
import { troubleAt } from '../appliances/stages.ts'
import { homes } from '../homes.ts'
import { type Call, caller, FORBIDDEN, fail, ok, plain, Refusal, type Resource, readBody } from '../http.ts'
import { linkedAccounts } from '../makers.ts'
import { notFound } from '../openApi.ts'
import { hold } from '../orders.ts'
import type { World } from '../world.ts'

const BOUND_BY_OTHERS = 2000045
const NO_SUCH_CODE = 2000046
const ALREADY_YOURS = 2000053
const NO_OWNER = 2000070

const OWN = 1
const RECEIVED = 2

/** An appliance as the list of an account's devices shows it. */
function entry(world: World, uid: string, appliance: Appliance) {
  const { did, mac, productKey, sno, model, online, gateway } = appliance
  const { name, remark, homeId, roomId } = registry(world).place(uid, appliance)
  // An account that received the appliance and hasn't named it sees the owner's name for it.
  // Without an owner this reads the account's own place again, so the name stays as it is.
  const ownersName = registry(world).place(appliance.owner ?? uid, appliance).name
  return {
    did,
    mac,
    productKey,
    sno,
    name: name || ownersName,
    remark,
    homeId,
    roomId,
    deviceSourceType: appliance.users.get(uid) === 'owner' ? OWN : RECEIVED,
    manufacturer: '',
    ...(model.wifi && { onlineStatus: online ? 1 : 0 }),
    ...(gateway && { rootDeviceId: gateway.did, meshID: mac.slice(-4) }),
  }
}

/** Makes an account the owner of an appliance that nobody has bound, and puts it into one of the account's homes. */
function bind(world: World, uid: string, appliance: Appliance | undefined, place: Partial<Place>) {
  homes(world).find(uid, place.homeId, 'own')
  if (!appliance) throw new Refusal(UNKNOWN, '设备不存在')
  // The owner passes this check, so binding an appliance a second time isn't an error: it updates
  // the place.
  if (appliance.owner && appliance.owner !== uid) throw new Refusal(BOUND_BY_OTHERS, '设备已被其他用户绑定')
  appliances(world).grant(appliance, uid, 'owner')
  // Copies every key that the caller passes, even one whose value is undefined. The route with a
  // name and a room therefore replaces the old ones, while the route for a scanned label passes
  // the home alone and leaves the name and remark untouched.
  Object.assign(registry(world).place(uid, appliance), place)
  homes(world).settle()
  return entry(world, uid, appliance)
}

function unbind(world: World, uid: string, appliance: Appliance | undefined) {
  // An unknown appliance and one that the account doesn't use get the same refusal. After this
  // line the appliance is known to exist.
  if (!appliance?.users.has(uid)) throw new Refusal(FORBIDDEN, '不是你的设备')
  appliances(world).revoke(appliance, uid)
  registry(world).tidy(appliance)
}

/** The appliance whose label was scanned: its code is the serial number, plain or in Base64. */
function fromLabel(world: World, code: string) {
  // Both "sno#ABC" and "QUJD", the Base64 form of "ABC", give "ABC". Decoding skips characters
  // that aren't Base64 instead of throwing, so a wrong code ends as a serial number that no
  // appliance has.
  const sno = code.startsWith('sno#') ? code.slice(4) : Buffer.from(code, 'base64').toString().trim()
  return appliances(world).bySno(sno)
}

/**
 * The pair is typed as a tuple so that it can be spread into calls that take the product key and
 * the MAC as two arguments.
 */
const path = (c: Call) => [c.req.param('productKey') ?? '', c.req.param('mac') ?? ''] as const

/** The devices of an account: binding, names, commands, state and firmware. */
export const devices: Resource = (app, world) => {
  // --- Binding and names

  const LIST = '/aep/app/smartHome/v2/users/devices'
  app.get(LIST, (c) => {
    const { uid } = caller(c, world())
    homes(world()).of(uid)
    const shown = appliances(world())
      .of(uid)
      .filter((appliance) => !registry(world()).place(uid, appliance).hidden)
    return ok(
      c,
      shown.map((appliance) => entry(world(), uid, appliance)),
    )
  })

  app.put(LIST, async (c) => {
    const { uid } = caller(c, world())
    const { productKey, mac, name, remark } = await readBody(c)
    const appliance = applianceFor(world(), uid, productKey, mac, 'view')
    const place = registry(world()).place(uid, appliance)
    // A field missing from the body keeps its old value. An empty name is stored as such, and the
    // list then falls back to the owner's name.
    place.name = name ?? place.name
    place.remark = remark ?? place.remark
    return ok(c)
  })

  app.post('/aep/app/smartHome/v2/homes/:homeId/addDevice', async (c) => {
    const { uid } = caller(c, world())
    const { productKey, mac, name = '', remark = '', roomId } = await readBody(c)
    const homeId = Number(c.req.param('homeId'))
    const appliance = appliances(world()).find(productKey, mac)
    // Trouble can be set up for the binding stage of a known appliance. The wait comes before the
    // answer either way, but only trouble with a code makes the call fail; otherwise the binding
    // goes ahead.
    const trouble = appliance && troubleAt(world(), appliance, 'bind')
    await hold(trouble, appliances(world()).clock.wait)
    if (trouble?.code) return fail(c, trouble.code, trouble.message)
    return ok(c, bind(world(), uid, appliance, { name, remark, homeId, roomId }))
  })

  app.post('/aep/app/smartHome/v2/homes/:homeId/addDeviceByQrCode', async (c) => {
    const { uid } = caller(c, world())
    // The whole body is the scanned code, not an object with fields.
    const appliance = fromLabel(world(), String(await readBody(c)))
    if (!appliance) return fail(c, NO_SUCH_CODE, '该设备不支持扫码绑定')
    return ok(c, bind(world(), uid, appliance, { homeId: Number(c.req.param('homeId')) }))
  })

  // Whether people who scan the label of somebody else's appliance need its password; here they always do.
  app.post('/aep/app/device/status/special/:productKey/:mac', (c) => {
    caller(c, world())
    return ok(c, { sharePasswordEnable: true })
  })
  app.post('/aep/app/smartHome/homes/singleDeviceSharePkAndMac/:productKey/:mac', (c) => {
    const { uid } = caller(c, world())
    // Each outcome here is a failure code, and the code is the information: unknown appliance,
    // already the caller's, bound by somebody else, or without an owner. The caller's own use is
    // tested before the owner, since an appliance that the caller uses can have an owner as well.
    const appliance = appliances(world()).find(...path(c))
    if (!appliance) return fail(c, UNKNOWN, '设备不存在')
    if (appliance.users.has(uid)) return fail(c, ALREADY_YOURS, '你已绑定该设备')
    return appliance.owner
      ? fail(c, BOUND_BY_OTHERS, '设备已被其他用户绑定')
      : fail(c, NO_OWNER, '设备还没有主人')
  })

  app.delete('/aep/app/smartHome/v2/homes/:homeId/deleteDeviceByMac', async (c) => {
    const { uid } = caller(c, world())
    const { productKey, mac } = await readBody(c)
    unbind(world(), uid, appliances(world()).find(productKey, mac))
    return ok(c)
  })
  app.delete('/aep/app/smartHome/homes/:homeId/deleteDevice', async (c) => {
    const { uid } = caller(c, world())
    // Here the body is just the serial number, unlike the route above, which gets the product key
    // and the MAC.
    unbind(world(), uid, appliances(world()).bySno(String(await readBody(c))))
    return ok(c)
  })

  app.put('/aep/app/smart_home/devices/hide', async (c) => {
    const { uid } = caller(c, world())
    const { hide, snos } = await readBody(c)
    // The serial numbers may belong to linked accounts or to appliances of this account, so both
    // are told. Numbers that match no appliance of the account are passed over in the loop.
    linkedAccounts(world()).hide(uid, snos, hide)
    for (const appliance of appliances(world()).of(uid)) {
      // The mark sits in this account's place for the appliance, so other users of it still see it
      // in their lists.
      if (snos.includes(appliance.sno)) registry(world()).place(uid, appliance).hidden = hide
    }
    return ok(c)
  })

  // --- Commands and state

  app.post('/aep/tavemi/app/device/control/:productKey/:mac', async (c) => {
    const { uid } = caller(c, world())
    // The body is a text that itself holds JSON, hence the second parsing. Text that can't be
    // parsed throws before any command is sent.
    control(world(), uid, ...path(c), JSON.parse(await readBody(c)))
    return ok(c)
  })
  app.post('/aep/tavemi/app/device/status/:productKey/:mac', (c) =>
    ok(c, cloudStatus(world(), caller(c, world()).uid, ...path(c))),
  )
  app.post('/aep/tavemi/app/device/issueFindStatus/:productKey/:mac', (c) => {
    queryAll(world(), caller(c, world()).uid, ...path(c))
    return ok(c)
  })
  app.put('/aep/tavemi/app/user/auto_unlock_switch', async (c) => {
    const { uid } = caller(c, world())
    const { autoUnlockSwitch } = await readBody(c)
    // One switch covers all appliances that the account owns. Those it merely received are left
    // alone, and so are those without this point, which couldn't take the command.
    for (const appliance of appliances(world()).of(uid)) {
      if (appliance.owner === uid && 'auto_unlock' in appliance.points) {
        appliances(world()).command(appliance, { auto_unlock: autoUnlockSwitch })
      }
    }
    return ok(c)
  })

  // --- Firmware

  const typeOf = ({ did }: Appliance, pushRecordId: unknown): FirmwareType =>
    pushRecordId === `${did}-Module` ? 'Module' : 'MCU'

  // Confirming and retrying are the same action. The record id picks the firmware: for the did
  // "7", "7-Module" means the module, and any other id means the MCU.
  const upgrade = async (c: Call) => {
    const { uid } = caller(c, world())
    const { productKey, mac, pushRecordId } = await readBody(c)
    const appliance = applianceFor(world(), uid, productKey, mac, 'control')
    return appliances(world()).upgrade(appliance, typeOf(appliance, pushRecordId), true)
      ? ok(c)
      : fail(c, UNKNOWN, '没有可用的升级')
  }
  app.post('/aep/tavemi/app/device/confirmOtaTask', upgrade)
  app.post('/aep/tavemi/app/device/retryPushOtaTask', upgrade)

  app.get('/aep/tavemi/app/device/otaStatus/:productKey/:mac/:pushRecordId', (c) => {
    const appliance = applianceFor(world(), caller(c, world()).uid, ...path(c), 'view')
    const firmware = appliance.firmware[typeOf(appliance, c.req.param('pushRecordId'))]
    // Until an upgrade exists for this firmware, the app is told that it still waits for
    // confirmation.
    return ok(c, { status: firmware.upgrade?.status ?? 'UNCONFIRMED' })
  })

  // --- The gateway to devices of other vendors, which answers errors by HTTP status

  const throughGateway =
    (need: 'view' | 'control', answer: (c: Call, appliance: Appliance) => Response | Promise<Response>) =>
    (c: Call) => {
      const user = accounts(world()).bySession(c.req.header('authorization') ?? '')
      if (!user) return plain(c, { error_code: 9004, error_message: 'token invalid!' }, 401)
      const appliance = appliances(world()).byDid(c.req.param('did') ?? '')
      const right = appliance?.users.get(user.uid)
      // Any right will do for viewing, but the right 'view' isn't enough for control. A missing
      // appliance and a missing right lead to the same answer, so a caller can't tell which it
      // was.
      const allowed = right && (need === 'view' || right !== 'view')
      return appliance && allowed ? answer(c, appliance) : notFound(c)
    }

  app.post(
    '/gateway/v2/devices-controller/devices/:did',
    throughGateway('control', async (c, appliance) => {
      // An offline appliance can't be commanded, yet the query below still answers for it, with
      // is_online false.
      if (!appliance.online) return notFound(c)
      const { datas } = await readBody(c)
      // Each element is a command of its own, sent in the order of the body, so a later one can
      // override an earlier one.
      for (const { attrs } of datas) appliances(world()).command(appliance, attrs)
      return plain(c, {})
    }),
  )
  // The attributes come from the appliance's cloud points, not from the points that the appliance
  // itself holds.
  app.get(
    '/gateway/v1/devices-manager/devices/:did/query',
    throughGateway('view', (c, { cloud, online }) =>
      plain(c, { data: { attrs: cloud.points, is_online: online } }),
    ),
  )
}
