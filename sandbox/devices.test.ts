/*
 * Plays the life of appliances through the app's endpoints: listing, control, binding, sharing,
 * handing over and poured bottles. Three accounts take part: the mother owns most devices, the
 * father shares one with her, and the friend starts with none and stands for any stranger. The
 * tests act through `ask` and the helpers around it, then look at the answers or straight into the
 * sandbox's world. Time passes only by setting the world's clock, which each test does after the
 * requests that need the earlier time.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import settings from '../settings/sandbox.json' with { type: 'json' }
import { accounts } from './accounts.ts'
import { appliances } from './appliances/appliances.ts'
import { homes } from './homes.ts'
import { babies } from './resources/babies.ts'
import { startSandbox } from './server.ts'
import { shares } from './shares.ts'
import { requestsBelow } from './testRequests.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())

const MOTHER = '1001'
const FATHER = '1002'
/** Lives in another home. */
const FRIEND = '1003'
const DAY = 24 * 3600 * 1000

// The friend is added after the reset, which would otherwise remove the account again.
beforeEach(() => {
  sandbox.reset()
  accounts(sandbox.world).add({ uid: FRIEND, phone: '13800000003', nickName: '小雨妈妈' })
})

const ask = requestsBelow(sandbox)

const listed = async (uid: string) => (await ask(uid, 'GET', 'app/smartHome/v2/users/devices')).data as any[]
const homeOf = (uid: string) => homes(sandbox.world).of(uid)[0]
/**
 * `home` is by default the account's own first home. Passing another one tests whether someone can
 * bind into a stranger's home.
 */
const bind = (uid: string, device: object, home = homeOf(uid)) =>
  ask(uid, 'POST', `app/smartHome/v2/homes/${home.id}/addDevice`, device)
/**
 * Finds the first appliance of a model, whoever owns it. The `!` holds only while the sandbox's
 * family has one of each model asked for here.
 */
const theOne = (model: keyof typeof settings.products) =>
  [...appliances(sandbox.world).all.values()].find(
    ({ productKey }) => productKey === settings.products[model].productKey,
  )!
/**
 * A function and not a constant, because a reset or a command may change the world between two
 * looks.
 */
const maker = () => theOne('makerN75')

/**
 * The values travel as a JSON string inside the JSON body, hence the stringify here although `ask`
 * takes objects elsewhere.
 */
const write = (uid: string, values: object) => {
  const { productKey, mac } = maker()
  return ask(uid, 'POST', `tavemi/app/device/control/${productKey}/${mac}`, JSON.stringify(values))
}

test('an account sees its own devices and those shared with it, under its own names', async () => {
  const devices = await listed(MOTHER)
  // The mother's own six come first and the one shared with her last, which is why index 6 below
  // is the shared one.
  assert.deepEqual(
    devices.map(({ deviceSourceType }) => deviceSourceType),
    [1, 1, 1, 1, 1, 1, 2],
  )
  const shared = devices[6]
  await ask(MOTHER, 'PUT', 'app/smartHome/v2/users/devices?deviceSourceType=2', { ...shared, name: '爸爸的' })
  // Both accounts look up the same serial number, so different names prove that a name belongs to
  // the account and not to the device.
  const name = async (uid: string) => (await listed(uid)).find(({ sno }) => sno === shared.sno).name
  assert.deepEqual([await name(MOTHER), await name(FATHER)], ['爸爸的', '办公室的冲奶机'])
})

test('nobody reads, controls or takes the device of another account', async () => {
  const { productKey, mac, sno, did } = maker()
  const at = `${productKey}/${mac}`
  // Twelve ways to reach the mother's device run at once, and the set of their codes must hold
  // nothing but 403. A new endpoint that takes a device belongs in this list.
  const codes = [
    write(FRIEND, { switch: true }),
    ask(FRIEND, 'POST', `tavemi/app/device/status/${at}`, {}),
    ask(FRIEND, 'POST', `tavemi/app/device/issueFindStatus/${at}`, {}),
    ask(FRIEND, 'PUT', 'app/smartHome/v2/users/devices', { productKey, mac, name: 'mine' }),
    ask(FRIEND, 'DELETE', 'app/smartHome/v2/homes/1/deleteDeviceByMac', { productKey, mac }),
    ask(FRIEND, 'DELETE', 'app/smartHome/homes/1/deleteDevice', sno),
    ask(FRIEND, 'POST', 'app/smartHome/logPage', { query: { logType: 1, productKey, mac } }),
    ask(FRIEND, 'POST', 'app/smart_home/homes/deviceStopShare', [{ productKey, mac }]),
    ask(FRIEND, 'POST', 'app/smart_home/homes/addSingleDeviceShareLog', {
      shareDevices: [{ productKey, mac }],
    }),
    ask(FRIEND, 'POST', `tavemi/appdataSata/foam/detail/${sno}/1`, {}),
    ask(FRIEND, 'DELETE', `tavemi/appdataSata/foam/detail/${sno}`, {}),
    ask(FRIEND, 'GET', `tavemi/app/baby/${at}`),
  ]
  assert.deepEqual(new Set((await Promise.all(codes)).map(({ code }) => code)), new Set([403]))
  // Binding has a code of its own for a device that already has an owner, and the gateway answers
  // with a plain HTTP 404.
  assert.equal((await bind(FRIEND, { productKey, mac })).code, 2000045)
  const gateway = await fetch(`${sandbox.address}/gateway/v1/devices-manager/devices/${did}/query`, {
    headers: { authorization: accounts(sandbox.world).open(FRIEND).token },
  })
  assert.equal(gateway.status, 404)
  // The first request tried to turn the switch on, so this shows that the refusal came before any
  // change.
  assert.equal(maker().points.switch, false)
})

test('a command through the cloud reaches the device, shows in its state and in its log', async () => {
  const { productKey, mac } = maker()
  assert.equal((await write(MOTHER, { switch: true, temp_set: 50 })).code, 200)
  const status = await ask(MOTHER, 'POST', `tavemi/app/device/status/${productKey}/${mac}`, {})
  assert.equal(status.data.temp_set, 50)
  assert.equal(typeof status.data.status_time, 'number')
  const log = await ask(MOTHER, 'POST', 'app/smartHome/logPage', {
    size: 500,
    current: 0,
    query: { logType: 1, productKey, mac },
  })
  // The newest log entry is the last record, and its content is JSON within JSON.
  assert.equal(JSON.parse(log.data.records.at(-1).content).temp_set, 50)
})

test('a device is bound once, moves into its room and can be given up', async () => {
  const { productKey, mac } = theOne('makerN64')
  const home = homeOf(MOTHER)
  // The second room, so that a device merely put into the first room would fail the test.
  const room = home.rooms[1].id
  // The lower-case MAC must find the same device; the list afterwards shows it in its original
  // spelling.
  const device = { productKey, mac: mac.toLowerCase(), name: '新', roomId: room }
  // The friend names the mother's home here and is refused. Once the mother has given the device
  // up, the same account can bind it into its own home.
  assert.equal((await bind(FRIEND, device, home)).code, 403)
  assert.equal((await bind(MOTHER, device)).data.deviceSourceType, 1)
  const { name, homeId, roomId } = (await listed(MOTHER)).find((entry) => entry.mac === mac)
  assert.deepEqual([name, homeId, roomId], ['新', home.id, room])
  await ask(MOTHER, 'DELETE', `app/smartHome/v2/homes/${home.id}/deleteDeviceByMac`, device)
  assert.equal((await bind(FRIEND, { productKey, mac })).code, 200)
})

test('a share gives the right it names, until its time is over', async () => {
  const { productKey, mac } = maker()
  // The share ends at the close of the day after tomorrow. From noon on the 1st that is 23:59:59
  // on the 3rd, so the jump of four days below lands past it in any time zone.
  const day = new Date(sandbox.world.now() + 2 * DAY).toISOString().slice(0, 10)
  const share = async (deviceRoleType: number, numberLimit: unknown = '1') =>
    (
      await ask(MOTHER, 'POST', 'app/smart_home/homes/addSingleDeviceShareLog', {
        shareDevices: [{ productKey, mac }],
        deviceRoleType,
        deviceExpiredTime: `${day} 23:59:59`,
        endTime: '2099-01-01 23:59:59',
        numberLimit,
      })
    ).data
  // A limit has to be a whole number of at least one. These four give an empty object where a code
  // would be.
  for (const people of ['', '0', 1.5, 'many']) assert.deepEqual(await share(1, people), {})
  const take = async (uid: string, code: string) =>
    (await ask(uid, 'POST', `app/smartHome/homes/singleDeviceShareV2/${code}`)).code

  const code = await share(1)
  // The awaits in the array run one after another, which matters here: the owner can't take her
  // own share, the friend can, and a second try with the same code fails.
  assert.deepEqual(
    [await take(MOTHER, code), await take(FRIEND, code), await take(FRIEND, code)],
    [2000069, 200, 2000057],
  )
  // Role 1 may see the device but not control it. After the change to role 2 the very same command
  // passes.
  assert.equal((await write(FRIEND, { switch: true })).code, 403)
  const received = (await ask(FRIEND, 'GET', 'app/smartHome/homes/shareDeviceListV2')).data
  assert.deepEqual([received[0].roleType, received[0].sno], [1, maker().sno])

  const users = `app/smart_home/homes/singleDeviceShareUserList?mac=${mac}&productKey=${productKey}`
  const [user] = (await ask(MOTHER, 'GET', users)).data
  assert.equal(user.nickname, '小雨妈妈')
  const edit = { ...user, roleType: 2 }
  // The friend can't raise the own role; only the owner's identical request counts.
  assert.equal((await ask(FRIEND, 'POST', 'app/smart_home/homes/updateSingleDeviceInfo', edit)).code, 403)
  assert.equal((await ask(MOTHER, 'POST', 'app/smart_home/homes/updateSingleDeviceInfo', edit)).code, 200)
  assert.equal((await write(FRIEND, { switch: true })).code, 200)

  sandbox.world.setClock(sandbox.world.now() + 4 * DAY)
  assert.equal((await write(FRIEND, { switch: false })).code, 403)
  // The run-out share also leaves the owner's list, without anybody having ended it.
  assert.deepEqual((await ask(MOTHER, 'GET', 'app/smartHome/homes/deviceListSingle')).data, [])
})

test('a handed-over device belongs to the named account alone', async () => {
  const { productKey, mac } = maker()
  const offer = (account: string) =>
    ask(MOTHER, 'POST', `app/smartHome/homes/sendTransferNotice?account=${encodeURIComponent(account)}`, [
      { productKey, mac },
    ])
  assert.equal((await offer('+8613700000000')).code, 1000000)
  // The account was added without a country code, and is found here with +86 before the same
  // number.
  assert.equal((await offer('+8613800000003')).code, 200)
  const [{ code }] = shares(sandbox.world).offers
  assert.equal(
    (await ask(FRIEND, 'POST', 'app/smartHome/homes/acceptSingleDeviceTransfer', { code })).code,
    200,
  )
  // Comparing all users shows that the former owner keeps no right at all.
  assert.deepEqual([...maker().users], [[FRIEND, 'owner']])
})

test('poured bottles are kept, found by baby and removed one by one', async () => {
  const { sno } = maker()
  const [baby] = babies(sandbox.world).of(MOTHER)
  const found = async (query: object) =>
    (await ask(MOTHER, 'POST', `tavemi/appdataSata/foam/detail/${sno}/1`, { current: 1, size: 100, query }))
      .data
  const all = await found({})
  const own = await found({ babyId: baby.id })
  // Some bottles must belong to the baby and some not, or the removal below would prove nothing.
  assert.ok(own.total > 0 && own.total < all.total)

  await write(MOTHER, { switch: true, wateryield: 60, water_output: true })
  // The bottle is poured in the sandbox's time, so the clock moves on a minute and the appliances
  // catch up before anyone asks for the result.
  sandbox.world.setClock(sandbox.world.now() + 60_000)
  appliances(sandbox.world).clock.catchUp()
  assert.equal((await found({ babyId: baby.id })).records[0].wateryield, 60, 'for the first baby')

  // These ids were fetched before the new bottle was poured, so it survives: with 10 bottles of
  // which 4 are the baby's, 1 remains for the baby and 7 in all. The page size of 100 has to cover
  // all of the baby's bottles.
  const ids = own.records.map(({ id }: { id: number }) => id)
  await ask(MOTHER, 'DELETE', `tavemi/appdataSata/foam/detail/batch/${sno}`, { ids })
  assert.deepEqual(
    [(await found({ babyId: baby.id })).total, (await found({})).total],
    [1, all.total - own.total + 1],
  )
})
