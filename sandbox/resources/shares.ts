/*
 * Lets an owner share single appliances or hand them over, and lets both sides look at shares and
 * end them. An offer comes first: it has a code and is either open to whoever has the code, up to
 * numberLimit people, or meant for one account, which gets a notice with the code. Taking the code
 * is left to shares, which keeps offers and running shares. Before an owner's appliances are
 * offered or their shares stopped, ownAppliances checks them, and a Refusal thrown there ends the
 * call.
 */
import { accounts, languageFor, mobileOf } from '../accounts.ts'
import type { Appliance } from '../appliances/appliance.ts'
import { appliances } from '../appliances/appliances.ts'
import { registry } from '../appliances/registry.ts'
import { type Call, caller, FORBIDDEN, ok, Refusal, type Resource, readBody } from '../http.ts'
import { LONG_TIME_TEXT, NO_SUCH_SHARE, type Role, shares, YOURSELF } from '../shares.ts'
import type { World } from '../world.ts'
import { notices } from './notices.ts'
import { pictureAddress } from './pictures.ts'

const NO_SUCH_ACCOUNT = 1000000
const BAD_REQUEST = 400

/**
 * 1 and '1' give role 1; everything else, a missing value too, gives role 2.
 */
const role = (value: unknown): Role => (Number(value) === 1 ? 1 : 2)

/**
 * Accepts whole numbers from 1, also as text: '3' gives 3, while 0, 2.5 and a missing value are
 * refused.
 */
const people = (value: unknown) => {
  const number = Number(value)
  if (!Number.isInteger(number) || number < 1) throw new Refusal(BAD_REQUEST, '分享人数不正确')
  return number
}

/**
 * The account must exist, since the lookup isn't checked. The call is needed to build the address
 * of the avatar.
 */
const person = (c: Call, world: World, uid: string) => {
  const account = accounts(world).all.get(uid)!
  const { nickName, email, avatar } = account
  return { nickname: nickName, mobile: mobileOf(account), email, avatar: pictureAddress(c, avatar) }
}

/**
 * Gives the text in both languages, because the receiver's language counts, not the sender's;
 * offerTo picks one of them.
 */
function wordsOfOffer(from: string, offered: Appliance[], transfer: boolean) {
  const zh = offered.map(({ model }) => model.name.zh).join('、')
  const en = offered.map(({ model }) => model.name.en).join(', ')
  return transfer
    ? {
        zh: { title: '设备转移', msgContent: `${from}把${zh}转移给你` },
        en: { title: 'An appliance for you', msgContent: `${from} hands over to you: ${en}` },
      }
    : {
        zh: { title: '设备分享', msgContent: `${from}和你分享${zh}` },
        en: { title: 'Shared with you', msgContent: `${from} shares with you: ${en}` },
      }
}

/** Single appliances shared with other accounts, under roles and for a time. */
export const deviceShares: Resource = (app, world) => {
  // Before every call, shares whose time is over are ended.
  app.use('/aep/*', async (_c, next) => {
    shares(world()).all()
    await next()
  })

  /** The caller's own appliances among those named; naming a foreign one ends the call. */
  const ownAppliances = (uid: string, list: { mac: string; productKey: string }[]) => {
    if (!list.length) throw new Refusal(BAD_REQUEST, '请选择设备')
    // The whole list is checked before the result is returned, so one foreign appliance stops the
    // call before any share changes. An unknown appliance gets the same refusal as a foreign one.
    return list.map(({ mac, productKey }) => {
      const appliance = appliances(world()).find(productKey, mac)
      if (!appliance || appliance.owner !== uid) throw new Refusal(FORBIDDEN, '不是你的设备')
      return appliance
    })
  }

  const identity = ({ mac, productKey, sno }: Appliance) => ({ mac, productKey, sno })

  const sharedBy = (uid: string) => {
    const mine = shares(world())
      .all()
      .filter(({ from }) => from === uid)
    // One entry for each appliance, in the order of its first share. A lamp shared with two people
    // and a fan with one give counts of 2 and 1. people can't be empty here, as each appliance
    // comes from mine.
    return [...new Set(mine.map(({ appliance }) => appliance))].map((appliance) => {
      const people = mine.filter((share) => share.appliance === appliance)
      return { ...identity(appliance), count: people.length, ctime: people[0].shareTime }
    })
  }
  // The receiver's own name for the appliance comes first; when it is empty, the name that the
  // sharer uses stands in.
  const received = (uid: string) =>
    shares(world())
      .all()
      .filter(({ userId }) => userId === uid)
      .map(({ appliance, from, roleType, shareTime, expiresTime, singleDeviceShareId }) => ({
        ...identity(appliance),
        deviceName:
          registry(world()).place(uid, appliance).name || registry(world()).place(from, appliance).name,
        roleType,
        ctime: shareTime,
        expiresTime,
        singleDeviceShareId,
      }))

  app.get('/aep/app/smartHome/homes/deviceListSingle', (c) => ok(c, sharedBy(caller(c, world()).uid)))
  app.get('/aep/app/smartHome/homes/shareDeviceListV2', (c) => ok(c, received(caller(c, world()).uid)))
  app.get('/aep/app/smart_home/homes/shareDeviceList', (c) => {
    const { uid } = caller(c, world())
    // This path serves both lists: type 1 asks for what the caller shares, anything else for what
    // the caller has received.
    return ok(c, c.req.query('type') === '1' ? sharedBy(uid) : received(uid))
  })

  /** For the owner the people that an appliance is shared with, for the others the one who shares it. */
  app.get('/aep/app/smart_home/homes/singleDeviceShareUserList', (c) => {
    const { uid } = caller(c, world())
    const all = shares(world()).all()
    const appliance = appliances(world()).find(c.req.query('productKey') ?? '', c.req.query('mac') ?? '')
    // A share is listed if the caller is on either side of it, so people who received the same
    // appliance don't see each other.
    const people = all.filter(
      (share) => share.appliance === appliance && [share.from, share.userId].includes(uid),
    )
    return ok(
      c,
      people.map(({ appliance: _appliance, from, ...share }) => {
        // The person shown is the one on the other side. userId is overwritten with it, since for
        // a receiver the share holds the caller's own id.
        const other = from === uid ? share.userId : from
        return { ...share, userId: other, ...person(c, world(), other) }
      }),
    )
  })

  app.post('/aep/app/smart_home/homes/updateSingleDeviceInfo', async (c) => {
    const { uid } = caller(c, world())
    const { singleDeviceShareId, roleType, expiresTime, remark } = await readBody(c)
    // The search includes the sharer, so a receiver can't change the role or the end of a share.
    const share = shares(world())
      .all()
      .find((entry) => entry.singleDeviceShareId === singleDeviceShareId && entry.from === uid)
    if (!share) throw new Refusal(FORBIDDEN, '不是你的分享')
    shares(world()).change(share, role(roleType), expiresTime, remark)
    return ok(c)
  })

  // --- Ending shares

  app.post('/aep/app/smart_home/homes/deviceStopUserShare', async (c) => {
    const { uid } = caller(c, world())
    const { userIds, ...device } = await readBody(c)
    const [appliance] = ownAppliances(uid, [device])
    // The ids may come as numbers, so they are turned into text to match uid. The owner is
    // skipped, because revoking is meant for the others.
    for (const user of userIds.map(String)) if (user !== uid) shares(world()).revoke(appliance, user)
    return ok(c)
  })
  app.post('/aep/app/smart_home/homes/deviceStopShare', async (c) => {
    const { uid } = caller(c, world())
    for (const appliance of ownAppliances(uid, await readBody(c))) {
      // The keys are copied first, so the loop doesn't depend on what revoke does to the map of
      // users.
      for (const user of [...appliance.users.keys()])
        if (user !== uid) shares(world()).revoke(appliance, user)
    }
    return ok(c)
  })
  app.post('/aep/app/smart_home/homes/userEndDeviceShare', async (c) => {
    const { uid } = caller(c, world())
    // Entries that don't fit are skipped here instead of refused: unknown appliances, those that
    // the caller doesn't use, and the caller's own.
    for (const { mac, productKey } of await readBody(c)) {
      const appliance = appliances(world()).find(productKey, mac)
      if (appliance?.users.has(uid) && appliance.owner !== uid) shares(world()).revoke(appliance, uid)
    }
    return ok(c)
  })

  // --- Share codes

  app.post('/aep/app/smart_home/homes/addSingleDeviceShareLog', async (c) => {
    const { uid } = caller(c, world())
    const { shareDevices, deviceRoleType, deviceExpiredTime, endTime, numberLimit } = await readBody(c)
    // The checks of appliances and numberLimit run before offer is called, so a refused body
    // leaves no offer behind. expiresTime is the end of the resulting share, endTime that of the
    // offer; an empty deviceExpiredTime means a share without an end.
    const { code } = shares(world()).offer({
      from: uid,
      appliances: ownAppliances(uid, shareDevices),
      roleType: role(deviceRoleType),
      expiresTime: deviceExpiredTime || LONG_TIME_TEXT,
      endTime,
      numberLimit: people(numberLimit),
    })
    return ok(c, code)
  })

  // A code of somebody else gets the same answer as one that doesn't exist.
  const ownOffer = (uid: string, code: string) => {
    const offer = shares(world()).offers.find((entry) => entry.code === code && entry.from === uid)
    if (!offer) throw new Refusal(NO_SUCH_SHARE, '分享不存在')
    return offer
  }
  app.post('/aep/app/smart_home/homes/updateSingleDeviceLog', async (c) => {
    const { uid } = caller(c, world())
    const { code, limitNumber, expireTime } = await readBody(c)
    // The body's limitNumber and expireTime become the offer's numberLimit and endTime. people
    // runs before the assignment, so a bad number leaves the offer as it was.
    Object.assign(ownOffer(uid, code), { numberLimit: people(limitNumber), endTime: expireTime })
    return ok(c)
  })
  app.get('/aep/app/smart_home/homes/singleDeviceLogDetails/:code', (c) => {
    const offer = ownOffer(caller(c, world()).uid, c.req.param('code'))
    const { code, roleType, expiresTime, endTime, numberLimit } = offer
    return ok(c, {
      code,
      roleType,
      expiresTime,
      endTime,
      numberLimit,
      devices: offer.appliances.map(identity),
    })
  })
  app.post('/aep/app/smartHome/homes/singleDeviceShareV2/:code', (c) => {
    shares(world()).take(caller(c, world()).uid, c.req.param('code'))
    return ok(c)
  })

  // --- Offers to a named account

  const offerTo = async (c: Call, transfer: boolean) => {
    const { uid, nickName } = caller(c, world())
    const { account = '', deviceRoleType, deviceExpiredTime } = c.req.query()
    // The account may be given by email or by mobile number; email is tried first.
    const to = accounts(world()).byEmail(account) ?? accounts(world()).byMobile(account)
    if (!to) throw new Refusal(NO_SUCH_ACCOUNT, '该账号未注册')
    // The uids are compared, so callers are recognised by their mobile number as well as by their
    // email.
    if (to.uid === uid) throw new Refusal(YOURSELF, '不能分享给自己')
    const offered = ownAppliances(uid, await readBody(c))
    // The offer is tied to one account and one person, and has no end of its own. It must exist
    // before the notice, which carries its code.
    const { code } = shares(world()).offer({
      from: uid,
      to: to.uid,
      appliances: offered,
      roleType: role(deviceRoleType),
      expiresTime: deviceExpiredTime || LONG_TIME_TEXT,
      endTime: LONG_TIME_TEXT,
      numberLimit: 1,
      transfer,
    })
    // The code travels as JSON text in extData. noticeType is 5 for a transfer and 4 for a share,
    // and handle 1 also makes the notice appear among the offers in the message log.
    notices(world()).add(to.uid, {
      ...wordsOfOffer(nickName, offered, transfer)[languageFor(to)],
      noticeType: transfer ? 5 : 4,
      handle: 1,
      extData: JSON.stringify({ code }),
    })
    return ok(c)
  }
  app.post('/aep/app/smartHome/homes/sendSingleDeviceShareNotice', (c) => offerTo(c, false))
  app.post('/aep/app/smartHome/homes/sendTransferNotice', (c) => offerTo(c, true))

  // One handler serves both routes below, because the offer itself records whether it is a
  // transfer.
  const accept = async (c: Call) => {
    const { uid } = caller(c, world())
    shares(world()).take(uid, (await readBody(c)).code)
    return ok(c)
  }
  app.post('/aep/app/smartHome/homes/acceptSingleDevice', accept)
  app.post('/aep/app/smartHome/homes/acceptSingleDeviceTransfer', accept)
}
