/*
 * Checks that the sandbox keeps its two families apart: in what the servers answer, in what a
 * phone finds nearby, and in the language of community posts. One server runs for all tests and is
 * reset before each, so sessions, homes and appliances are looked up in `sandbox.world` at the
 * moment of use. The first test turns a family's records into a list of telltale texts and
 * searches the answers for them. The other two compare exact lists, so the order of the records in
 * the families' data matters.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { Hono } from 'hono'
import settings from '../../settings/sandbox.json' with { type: 'json' }
import { accounts } from '../accounts.ts'
import { appliances } from '../appliances/appliances.ts'
import { Phone } from '../appliances/phone.ts'
import { homes } from '../homes.ts'
import type { App } from '../http.ts'
import { UNBRANDED } from '../makers.ts'
import { resources } from '../resources/index.ts'
import { startSandbox } from '../server.ts'
import type { Family } from './family.ts'
import { families } from './index.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
beforeEach(() => sandbox.reset())

/**
 * Taken by position: the Chinese family must come first, then the English one. The check for
 * Chinese texts and the order of the last test's result rest on this.
 */
const [xiaoman, lily] = families
const pairs = [
  [xiaoman, lily],
  [lily, xiaoman],
]

/** All texts in a record or an answer, and its numbers as texts. */
const texts = (value: unknown): string[] =>
  value && typeof value === 'object' ? Object.values(value).flatMap(texts) : [String(value)]

/** Texts that only this family has: names, places, numbers, addresses. */
function ownTexts({ language: _language, ...family }: Family, other: Family) {
  const common = new Set(texts(other))
  // Keeps texts with two non-digits on one line or four digits in a row: "US", "2001" and
  // "45.5231" count, "268" and "319.5" don't. `language` is taken out above because "en" would
  // pass and then be found inside "Kitchen".
  return texts(family).filter((text) => !common.has(text) && /\D.*\D|\d{4}/.test(text))
}

const isChinese = (text = '') => text !== UNBRANDED && /[\u4e00-\u9fff]/.test(text)

/**
 * A word of digits alone must be the whole text, or "2001" would be found inside a longer number.
 * Other words may also be a part of the text.
 */
const shows = (answer: unknown, words: string[]) =>
  texts(answer).filter((text) =>
    words.some((word) => text === word || (/\D/.test(word) && text.includes(word))),
  )

function sessionOf({ people: [{ uid }], language }: Family) {
  const { token } = accounts(sandbox.world).open(uid)
  return { authorization: token, 'x-quenmar-user-token': token, 'accept-language': language }
}

/** All calls that only read, with ids of this family in the place of their parameters. */
function readCalls({ people, appliances: [, { mac, model }] }: Family) {
  // This app gets no requests. The resources register on it so that its route table can be read;
  // the calls go to the running sandbox.
  const app: App = new Hono()
  for (const resource of resources) resource(app, () => sandbox.world)
  const { uid } = people[0]
  const [home] = homes(sandbox.world).of(uid)
  // The second appliance of both families is their formula maker. The world must know it, and the
  // home needs two rooms and a scene.
  const { did, sno } = appliances(sandbox.world).find(model.productKey, mac)!
  const given: Record<string, string | number> = {
    homeId: home.id,
    roomId: home.rooms[1].id,
    sceneId: home.scenes[0].id,
    memberId: uid,
    productKey: model.productKey,
    provider: 'google',
    mac,
    did,
    sno,
  }
  // A parameter's pattern ends at the first "}" before a slash or the end, so ":id{\d{4}}" is
  // replaced as a whole. Names that `given` lacks become 1.
  const paths = app.routes
    .filter(
      ({ method, path }) =>
        method === 'GET' &&
        !/^\/(sandbox|templates|libraries|pictures|app\/packages|aep\/app\/captcha)/.test(path),
    )
    .map(({ path }) => path.replace(/:(\w+)(\{.*?\}(?=\/|$))?/g, (_, name) => String(given[name] ?? 1)))
  const query = { productKey: model.productKey, mac, logType: 1 }
  return [
    ...paths.map((path) => ['GET', path] as const),
    ['POST', '/aep/app/smartHome/homes/scenes/list', { groupOrSno: sno }] as const,
    ['POST', '/aep/app/smartHome/logPage', { query }] as const,
    ['POST', `/aep/tavemi/appdataSata/foam/detail/${sno}/1`, { query: {} }] as const,
    [
      'POST',
      '/aep/tavemi/appdataSata/v2/detail',
      { query: { snoList: [], startTime: 0, endTime: 1e14 }, current: 1, size: 50 },
    ] as const,
    ['POST', `/aep/tavemi/app/weeklyReport/trendChanges/${sno}`, {}] as const,
    ['POST', `/aep/tavemi/app/device/status/${model.productKey}/${mac}`, {}] as const,
  ]
}

test('no answer of the servers shows one family anything of the other', async () => {
  for (const [family, other] of pairs) {
    const headers = sessionOf(family)
    let found = 0
    // The other family's ids are asked for too, under this family's session. GET calls have no
    // `data` and so no body, which fetch would refuse.
    for (const [method, path, data] of [...readCalls(family), ...readCalls(other)]) {
      const answer = await fetch(sandbox.address + path, {
        method,
        headers,
        body: data && JSON.stringify(data),
      })
      const text = await answer.text()
      const content = text.startsWith('{') || text.startsWith('[') ? JSON.parse(text) : text
      assert.deepEqual(shows(content, ownTexts(other, family)), [], `${method} ${path}`)
      if (family === lily) assert.deepEqual(texts(content).filter(isChinese), [], `${method} ${path}`)
      if (shows(content, ownTexts(family, other)).length) found += 1
    }
    // Empty answers would pass the checks above, so at least 16 must contain the family's own
    // texts.
    assert.ok(found > 15, `${family.town}: only ${found} answers tell something`)
  }
})

test('a phone finds only the appliances of its town, which is that of the person who has logged in', async () => {
  for (const [family, other] of pairs) {
    const phone = new Phone(sandbox.world, () => {}, other.language)
    const {
      people: [{ uid }],
    } = family
    await phone.call('initSDK', {
      appID: settings.quenmar.iosAppID,
      appSecret: settings.quenmar.iosAppSecret,
      productInfos: Object.values(settings.products),
    })
    phone.scanning = true
    const seen = async () => ((await phone.call('getDevices', {})) as { mac: string }[]).map(({ mac }) => mac)
    const near = ({ appliances }: Family) => appliances.filter(({ reachable = true }) => reachable)
    const macs = (list: { mac: string }[]) => list.map(({ mac }) => mac)
    // Nobody has logged in yet, so the town follows from the phone's language, which is the other
    // family's.
    assert.deepEqual(await seen(), macs(near(other)))
    await phone.call('updateAuthorizeData', { uid, token: accounts(sandbox.world).open(uid).token })
    // For Xiaoman's mother these are three, listed after the nine in reach. The father's spare
    // pump stays out, since its `users` lacks her uid.
    const shared = family.appliances.filter(({ reachable, users = {} }) => reachable === false && users[uid])
    assert.deepEqual(await seen(), macs([...near(family), ...shared]))
    phone.leave()
  }
})

test('posts are written and drawn in the language of the account, whatever the browser speaks', async () => {
  const titles = []
  accounts(sandbox.world).all.get(lily.people[0].uid)!.lang = 'en'
  for (const family of families) {
    // Both families send a Chinese header, so only the account can account for English titles.
    const headers = { ...sessionOf(family), 'accept-language': 'zh-CN' }
    const ask = async (path: string) =>
      ((await (await fetch(`${sandbox.address}/aep/app/community/${path}`, { headers })).json()) as any).data
    const [banners, { hero, items }] = [await ask('banners'), await ask('explore')]
    const shown = [...banners, hero, ...items]
    for (const { cover } of shown) assert.equal((await fetch(cover)).status, 200, cover)
    const ids = [
      ...banners.map(({ contentId }: any) => contentId),
      hero.id,
      ...items.map(({ id }: any) => id),
    ]
    for (const id of ids.filter(Boolean)) titles.push((await ask(`detail/${id}`)).title)
    const { link } = banners.find(({ contentId }: any) => !contentId)
    const note = await fetch(`${sandbox.address}/notes/discovery/item/${link}`, { headers })
    titles.push(/<title>(.*)</.exec(await note.text())?.[1])
  }
  // Seven titles of details and one of a note for each family, in the order of `families`.
  assert.deepEqual(titles.map(isChinese), [...Array(8).fill(true), ...Array(8).fill(false)])
})
