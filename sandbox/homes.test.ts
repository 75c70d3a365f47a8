/*
 * Drives the smart home API of a sandbox as three accounts: an owner, a person who lives in the
 * owner's home, and a friend from outside. Every test starts from a reset world with new tokens,
 * so tests don't depend on each other, but the steps inside one do. Most go through HTTP with ask
 * and read the homes again to see the effect; where a state can't be brought about by a call, such
 * as a fault, a lost network or a later time, they reach into sandbox.world directly.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { accounts } from './accounts.ts'
import { appliances } from './appliances/appliances.ts'
import { models } from './appliances/models.ts'
import { codes } from './resources/codes.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())

const MOTHER = '1001'
const FATHER = '1002'
const HOUR = 3600_000
let tokens: Record<string, string>
let FRIEND = ''

// The friend isn't part of the demo family and has to be added after each reset. Tokens are opened
// last, when all three accounts exist.
beforeEach(() => {
  sandbox.reset()
  const people = accounts(sandbox.world)
  FRIEND = people.add({ phone: '13800000003', homeName: '晴天的家' }).uid
  tokens = Object.fromEntries([MOTHER, FATHER, FRIEND].map((uid) => [uid, people.open(uid, 1e9).token]))
})

/**
 * Takes method and path as one text, split at the space, so the path itself can't contain one.
 * Data is wrapped in the envelope the API expects; only undefined leaves the body out, so 0 is
 * still sent. A uid without a token, such as '', sends an empty authorization header.
 */
async function ask(uid: string, line: string, data?: unknown) {
  const [method, path] = line.split(' ')
  const body = data === undefined ? undefined : JSON.stringify({ appKey: 'app', data, version: '1.0' })
  const headers = { authorization: tokens[uid] ?? '' }
  const answer = await fetch(`${sandbox.address}/aep/${path}`, { method, body, headers })
  return (await answer.json()) as { code: number; data: any }
}
const homesOf = async (uid: string): Promise<any[]> => (await ask(uid, 'GET app/smartHome/v2/homes')).data
const devicesOf = async (uid: string): Promise<any[]> =>
  (await ask(uid, 'GET app/smartHome/v2/users/devices')).data
const snos = (room: any) => room.devices.map(({ sno }: any) => sno)

test('the family finds its appliances in their rooms; everybody has a home', async () => {
  const [family, grandparents] = await homesOf(MOTHER)
  // The default room comes first and is empty; then bedroom 1, nursery 1, kitchen 2 and living
  // room 0, in the order in which the family's rooms were added.
  assert.deepEqual(
    family.rooms.map((room: any) => [room.default, room.devices.length, room.groups]),
    [[true, 0, []], ...[1, 1, 2, 0].map((count) => [false, count, []])],
  )
  // Two rooms were listed for the grandparents' home; the third is the default room that Homes.add
  // puts in front.
  assert.deepEqual([family.owner, grandparents.owner, grandparents.rooms.length], [true, true, 3])
  // Nobody made this home: Homes.of adds one, with the account's homeName, when an account that
  // owns none asks.
  assert.deepEqual(
    (await homesOf(FRIEND)).map(({ name, owner }) => [name, owner]),
    [['晴天的家', true]],
  )

  // Homes come in the order of their creation, so the shared family home precedes the father's
  // office.
  const [joined, own] = await homesOf(FATHER)
  assert.deepEqual(
    [joined.id, joined.owner, joined.homeNickName, own.owner],
    [family.id, false, '小满妈妈', true],
  )
  const kitchen = family.rooms[3]
  // Homes.settle gives each person in a home the same roomId for an appliance, so the father's own
  // device list can be filtered by the mother's room.
  const seen = (await devicesOf(FATHER)).filter(({ roomId }) => roomId === kitchen.id)
  assert.deepEqual(
    seen.map(({ sno }) => sno),
    snos(kitchen),
  )
})

test('only the owner changes a home, only its people see it', async () => {
  const [{ id, rooms, favorites, ...home }] = await homesOf(MOTHER)
  const [{ id: room }, bedroom] = rooms
  // Calls that need the owner. The room to delete is the bedroom, since the default room is
  // refused even to the owner and would prove nothing about rights.
  const changes: [string, unknown?][] = [
    [`PUT app/smartHome/homes/${id}`, { name: 'mine' }],
    [`DELETE app/smartHome/homes/${id}`],
    [`POST app/smartHome/homes/${id}/token`, { minutes: 60, times: 1 }],
    [`POST tavemi/app/smart_home/homes/${id}/share_code`],
    [`DELETE app/smartHome/homes/${id}/members/${MOTHER}`, 0],
    [`POST app/smartHome/homes/${id}/rooms`, { name: 'mine' }],
    [`PUT app/smartHome/homes/rooms/${room}`, { devices: [] }],
    [`DELETE app/smartHome/homes/rooms/${bedroom.id}`],
    [`POST app/smartHome/rooms/${room}/group`, { name: 'mine', snos: snos(bedroom) }],
    [`POST app/smartHome/homes/${id}/favorites`, { sceneId: favorites[0].sceneId, type: 2 }],
    [`DELETE app/smartHome/homes/favorites/${favorites[0].id}`],
    [`POST app/smartHome/homes/sendInviteAddHomeNotice?homeId=${id}&&account=mama%40example.com`, {}],
  ]
  // Calls open to everybody who lives in the home, including running a scene.
  const looks: [string, unknown?][] = [
    [`GET app/smartHome/homes/${id}/members`],
    [`POST app/smartHome/homes/${id}/members/${MOTHER}/remark`, '妈妈'],
    [`GET app/smartHome/homes/${id}/manual_scenes`],
    [`GET app/smartHome/homes/${id}/auto_scenes`],
    [`POST app/smartHome/homes/${id}/manual_scenes/${favorites[0].sceneId}/execute`],
  ]
  // The request line is passed as the message, so a failure names the call that caused it.
  for (const [line, body] of changes) assert.equal((await ask(FATHER, line, body)).code, 403, line)
  for (const [line, body] of looks) assert.equal((await ask(FATHER, line, body)).code, 200, line)
  // The friend has a valid token but doesn't live there, which gives 403; a call without a token
  // gives 505 before rights matter.
  for (const [line, body] of [...changes, ...looks]) {
    assert.equal((await ask(FRIEND, line, body)).code, 403, line)
    assert.equal((await ask('', line, body)).code, 505, line)
  }
  // Hides the imported after hook within this test. The home is put together again from its parts
  // to show that none of the refused calls left a trace.
  const [after] = await homesOf(MOTHER)
  assert.deepEqual(after, { id, rooms, favorites, ...home })
})

test('an invitation by account is in the message log, too, and can be marked as read there', async () => {
  const [{ id }] = await homesOf(MOTHER)
  // The friend's number with its country code. The plus sign is escaped as %2B because a bare one
  // in a query is read as a space.
  await ask(MOTHER, `POST app/smartHome/homes/sendInviteAddHomeNotice?homeId=${id}&account=%2B8613800000003`)
  const log = async () => (await ask(FRIEND, 'GET app/message_center/device_list')).data.records
  const [offer] = await log()
  assert.equal(offer.isRead, false)
  await ask(FRIEND, 'POST app/message_center/read', { sourceType: 1, sourceIds: [offer.id] })
  // The log entry was marked, yet the account's notice is read as well: both show the same
  // invitation.
  const [notice] = (await ask(FRIEND, 'GET app/user/notices')).data
  assert.deepEqual([(await log())[0].isRead, notice.read], [true, true])
})

test('an appliance is in one room; one that is taken out of it goes to the default room', async () => {
  const [{ rooms }] = await homesOf(MOTHER)
  const [defaultRoom, bedroom, , kitchen] = rooms
  const [pump] = snos(bedroom)
  const [maker, steriliser] = snos(kitchen)
  const put = (body: object) => ask(MOTHER, `PUT app/smartHome/homes/rooms/${kitchen.id}`, body)

  // The list replaces the room's contents: the maker, which is missing from it, falls back to the
  // default room, and the pump leaves the bedroom.
  await put({ devices: [steriliser, pump] })
  let [home] = await homesOf(MOTHER)
  // Empty rooms are filtered out, which removes the bedroom. The kitchen keeps the order of the
  // request, steriliser before pump, because Homes.fill stores it as the room's order.
  assert.deepEqual(
    home.rooms.map(snos).filter((list: string[]) => list.length),
    [[maker], ...home.rooms.slice(2, 3).map(snos), [steriliser, pump]],
  )
  // A request with only devices leaves the name and icon alone.
  assert.deepEqual([home.rooms[3].name, home.rooms[3].icon], [kitchen.name, kitchen.icon])

  await put({ name: 'Bar' })
  await ask(MOTHER, `DELETE app/smartHome/homes/rooms/${kitchen.id}`)
  ;[home] = await homesOf(MOTHER)
  // Compared as sets, since the order inside the default room doesn't matter here.
  assert.deepEqual(new Set(snos(home.rooms[0])), new Set([maker, steriliser, pump]))
  assert.equal((await ask(MOTHER, `DELETE app/smartHome/homes/rooms/${defaultRoom.id}`)).code, 403)

  // Homes.fill looks only among the home owner's appliances. It finds none of the one asked for, 0
  // < 1, and refuses.
  const foreign = [...appliances(sandbox.world).all.values()].find(({ owner }) => owner === FATHER)!
  const steal = { devices: [foreign.sno], groupIds: [] }
  await ask(FATHER, 'GET app/smartHome/v2/homes')
  const [own] = await homesOf(FRIEND)
  assert.equal((await ask(FRIEND, `PUT app/smartHome/homes/rooms/${own.rooms[0].id}`, steal)).code, 403)
})

test('groups have names of their own and lose members that leave', async () => {
  const [{ id, rooms }] = await homesOf(MOTHER)
  const kitchen = rooms[3]
  const path = `app/smartHome/rooms/${kitchen.id}/group`
  const group = { name: 'Kitchen', snos: snos(kitchen) }
  assert.equal((await ask(MOTHER, `POST ${path}`, group)).code, 200)
  // The same request again meets its own first group, whose name is now taken in this home.
  assert.equal((await ask(MOTHER, `POST ${path}`, group)).code, 1300012)
  const groupsIn = async (room: number) => (await homesOf(MOTHER))[0].rooms[room].groups
  const [{ id: groupId }] = await groupsIn(3)
  // Renaming passes the group's id, so that checkGroup leaves the group itself out of the
  // comparison.
  assert.equal((await ask(MOTHER, `PUT ${path}/${groupId}`, { id: groupId, name: 'Bottles' })).code, 200)

  const [{ mac, productKey }] = kitchen.devices
  // Removes the first appliance of the kitchen, which is also the first member of the group;
  // slice(1) below is what should remain.
  await ask(MOTHER, `DELETE app/smartHome/v2/homes/${id}/deleteDeviceByMac`, { mac, productKey })
  assert.deepEqual(await groupsIn(3), [
    { id: groupId, name: 'Bottles', snos: group.snos.slice(1), gwDid: '', multicastId: '' },
  ])
  // An empty groupIds takes the group out of the kitchen. It isn't deleted but turns up in the
  // default room.
  await ask(MOTHER, `PUT app/smartHome/homes/rooms/${kitchen.id}`, { groupIds: [] })
  assert.equal((await groupsIn(0))[0].id, groupId)
})

test('an invitation lets one person in, for as long as it says', async () => {
  const [{ id }] = await homesOf(MOTHER)
  const invite = async (body: object) =>
    (await ask(MOTHER, `POST app/smartHome/homes/${id}/token`, { minutes: 60, times: 1, ...body })).data
  const join = (uid: string, token: string) => ask(uid, 'POST app/smartHome/homes/member', token)
  const check = async (token: string) =>
    (await ask(MOTHER, `POST app/smartHome/homes/${id}/token/check`, token)).data
  // Moves the sandbox's clock, so hours pass without waiting. The shifts add up through the test.
  const later = (time: number) => sandbox.world.setClock(sandbox.world.now() + time)

  const token = await invite({ removeTimeLimit: 24 })
  assert.equal(await check(token), 'valid')
  // The father already lives there. His refusal doesn't use up the single entry, so the friend
  // still gets in with the same token.
  assert.equal((await join(FATHER, token)).code, 1300004)
  assert.equal((await join(FRIEND, token)).data, id)
  // A used-up token is told apart from an unknown one.
  assert.deepEqual([await check(token), await check('other')], ['scanned', 'invalid'])
  // The friend owns no appliances, so these are the family's four, granted on joining.
  assert.equal((await devicesOf(FRIEND)).length, 4)
  // One hour past the 24 that the stay was limited to. Homes.tidy ends it, leaving the friend with
  // only a home of their own and no appliances.
  later(25 * HOUR)
  assert.equal((await homesOf(FRIEND)).length, 1)
  assert.equal((await devicesOf(FRIEND)).length, 0)

  const old = await invite({})
  // The invitation was good for 60 minutes; unlike a used one, an expired one counts as invalid.
  later(2 * HOUR)
  assert.equal((await join(FRIEND, old)).code, 1300005)
  assert.equal(await check(old), 'invalid')

  const code = async () => (await ask(MOTHER, `POST tavemi/app/smart_home/homes/${id}/share_code`)).data
  const type = (text: string) => ask(FRIEND, 'POST tavemi/app/smart_home/homes/member/share_code', text)
  assert.equal((await type('nonsense')).code, 90000039)
  const tooLate = await code()
  // A share code is refused after 73 hours, with another code than one that never existed.
  later(73 * HOUR)
  assert.equal((await type(tooLate)).code, 90000037)
  const good = await code()
  // Codes are made of capitals and digits, but typing them in lower case works. The second try
  // with the same code is refused.
  assert.equal((await type(good.toLowerCase())).data.homeId, id)
  assert.equal((await type(good)).code, 90000042)

  // Quitting takes the rights away at once, as the end of a limited stay does.
  assert.equal((await ask(FRIEND, `DELETE app/smartHome/homes/${id}/quit`, 0)).code, 200)
  assert.equal((await devicesOf(FRIEND)).length, 0)
})

test('the last home can’t be deleted; the appliances of a deleted one move to another', async () => {
  const [family, grandparents] = await homesOf(MOTHER)
  const remove = async ({ id }: any) => (await ask(MOTHER, `DELETE app/smartHome/homes/${id}`)).code
  assert.equal(await remove(family), 200)
  assert.equal(await remove(grandparents), 403)
  const [home] = await homesOf(MOTHER)
  // All four appliances had rooms in the deleted home. With that gone, Homes.roomOf takes the
  // owner's first remaining home and its default room.
  assert.equal(home.rooms[0].devices.length, 4)
  // The father doesn't live in the grandparents' home, so he loses the family's appliances and
  // keeps the two in his office.
  assert.deepEqual(
    (await devicesOf(FATHER)).map(({ deviceSourceType }) => deviceSourceType),
    [1, 1],
  )
})

test('closing an account deletes its home, frees its appliances and takes it out of other homes', async () => {
  const [family] = await homesOf(MOTHER)
  const close = async (uid: string, mobile: string) => {
    await ask(uid, 'POST app/user/mobileCode', { mobile, type: 3 })
    // Asking for a code of type 3 files it under 'delete'. The test reads it from the world, as no
    // message can be received.
    const { code } = codes(sandbox.world).last(mobile, 'delete')!
    return (await ask(uid, 'DELETE app/smartHome/users', { type: 1, code })).code
  }
  assert.equal(await close(FATHER, '+8613800000002'), 200)
  const { data: people } = await ask(MOTHER, `GET app/smartHome/homes/${family.id}/members`)
  assert.deepEqual(
    people.map(({ id }: any) => id),
    [Number(MOTHER)],
  )

  // Noted while the account still exists; afterwards the friend binds this same appliance, which
  // works only if closing has freed it.
  const { mac, productKey } = (await devicesOf(MOTHER))[0]
  assert.equal(await close(MOTHER, '+8613800000001'), 200)
  const [{ id }] = await homesOf(FRIEND)
  const bound = await ask(FRIEND, `POST app/smartHome/v2/homes/${id}/addDevice`, { mac, productKey })
  assert.equal(bound.code, 200)
})

test('a scene reaches its appliances, and fails when one of them can’t be reached', async () => {
  const [{ id, favorites, rooms }] = await homesOf(MOTHER)
  const scenes = (await ask(MOTHER, `GET app/smartHome/homes/${id}/manual_scenes`)).data
  assert.ok(favorites.every(({ sceneId }: any) => scenes.some((scene: any) => scene.id === sceneId)))
  // Run by the father, who lives in the home without owning it. The first scene is 该喝奶啦, which
  // switches on the formula maker and the warmer.
  const run = async () =>
    (await ask(FATHER, `POST app/smartHome/homes/${id}/manual_scenes/${scenes[0].id}/execute`)).code
  assert.equal(await run(), 200)
  const all = appliances(sandbox.world)
  const [maker, warmer] = [rooms[3].devices[0].sno, rooms[2].devices[0].sno].map((sno) => all.bySno(sno)!)
  assert.deepEqual([maker.points.switch, warmer.points.switch], [true, true])

  // The maker is the scene's first step and offline, the warmer its second. The call reports
  // failure, yet the warmer goes on, so one step that fails doesn't stop the rest.
  all.set(warmer, { switch: false })
  all.setNetwork(maker, false)
  assert.equal(await run(), 9042)
  assert.equal(warmer.points.switch, true)
})

test('a fault is reported once to all who use the appliance, by the ways that each has chosen', async () => {
  const all = appliances(sandbox.world)
  const steriliser = all.of(MOTHER).find(({ model }) => model === models.steriliserH86)!
  const { productKey, mac } = steriliser
  const of = `productKey=${productKey}&mac=${mac}`
  const SETTING = 'smart_home/homes'
  const { data: ways } = await ask(MOTHER, `GET app/${SETTING}/getSingleDeviceNoticeSetting?${of}`)
  // The present settings are sent back with text messages added, so the other ways stay as they
  // were.
  await ask(MOTHER, `POST app/${SETTING}/singleDeviceNoticeSetting`, { ...ways, smsNotice: true })
  const faults = async () =>
    (await ask(MOTHER, `GET app/user/notices?${of}`)).data.filter(({ msgType }: any) => msgType === 2)
  const log = async () => (await ask(MOTHER, 'GET app/message_center/device_list?pageSize=1')).data

  all.setFault(steriliser, true)
  // Repeating the same state reports nothing new: there is still one notice for each of the three
  // ways.
  all.setFault(steriliser, true)
  assert.deepEqual((await faults()).map(({ type }: any) => type).sort(), [0, 1, 2])
  const { records, pages } = await log()
  // With one entry a page, the number of pages is the number of entries.
  assert.deepEqual([records[0].isRead, pages], [false, 3])

  // The same call marks an entry of the log or a notice as read, whichever has the id.
  const [{ id }] = await faults()
  await ask(MOTHER, 'POST app/message_center/read', { sourceType: 1, sourceIds: [id] })
  // Just the one notice is read, and the newest log entry stays unread: ids of the two kinds don't
  // get mixed up.
  assert.deepEqual(
    [(await faults()).filter(({ read }: any) => read).length, (await log()).records[0].isRead],
    [1, false],
  )

  // In quiet hours no push notice is sent.
  all.setFault(steriliser, false)
  // From 0:00 to 23:60 is 1440 minutes, the whole day, so the test doesn't depend on the sandbox's
  // time.
  const hours = { doNotDisturb: true, beginHour: 0, beginMinute: 0, endHour: 23, endMinute: 60 }
  await ask(MOTHER, 'PUT app/user/notices/setting', hours)
  all.setFault(steriliser, true)
  // The one push notice is from the first fault. Clearing the fault before raising it again was
  // needed for a new report.
  assert.equal((await faults()).filter(({ type }: any) => type === 2).length, 1)
})

test('each account has its own notices and settings', async () => {
  const NOTICES = 'app/user/notices'
  const unread = async () =>
    (await ask(MOTHER, `GET ${NOTICES}`)).data.filter((notice: any) => !notice.read).length
  assert.equal(await unread(), 1)
  assert.deepEqual((await ask(FATHER, `GET ${NOTICES}`)).data, [])
  await ask(FATHER, `PUT ${NOTICES}/read`)
  // The father names ids that aren't his. The mother's notice survives both of his calls, still
  // unread.
  await ask(FATHER, `DELETE ${NOTICES}`, [1, 2])
  assert.equal(await unread(), 1)
  await ask(MOTHER, `PUT ${NOTICES}/read`)
  assert.equal(await unread(), 0)

  await ask(MOTHER, `PUT ${NOTICES}/setting`, { zone: 8 })
  const zone = async (uid: string) => (await ask(uid, `GET ${NOTICES}/setting`)).data.zone
  // The father never set a zone, so his stays null while the mother's is 8.
  assert.deepEqual([await zone(MOTHER), await zone(FATHER)], [8, null])
})
