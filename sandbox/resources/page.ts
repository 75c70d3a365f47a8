/*
 * Gathers the state of the whole sandbox into one JSON overview and lets a person change that
 * state by hand. The state itself lives in the modules imported here; this code reads it, words it
 * for people and writes back single choices such as the weather or the servers' pace. Each POST
 * first looks up what its path names, makes the change and then returns the full overview again,
 * so the page needs no second request. The overview is built from families, each with cards for
 * the appliances of its town.
 */
import { join } from 'node:path'
import { serveStatic } from '@hono/node-server/serve-static'
import settings from '../../settings/sandbox.json' with { type: 'json' }
import { accounts } from '../accounts.ts'
import type { Appliance } from '../appliances/appliance.ts'
import { type Appliances, appliances } from '../appliances/appliances.ts'
import { registry } from '../appliances/registry.ts'
import { AS_USUAL, chooseTrouble, chosenTrouble, troublesOf } from '../appliances/stages.ts'
import { extras } from '../families/extras.ts'
import type { Family } from '../families/family.ts'
import { families } from '../families/index.ts'
import { homes } from '../homes.ts'
import type { Call, Resource } from '../http.ts'
import type { Language } from '../language.ts'
import { ordersOf, PACES } from '../orders.ts'
import { shares } from '../shares.ts'
import type { World } from '../world.ts'
import { ANSWER_MODES, assistant } from './assistant.ts'
import { codes } from './codes.ts'
import { texts } from './externalServices.ts'
import { reportsOnPage } from './help.ts'
import { qrCodes } from './qrCodes.ts'
import { chosenSky, SKIES_BY_HAND } from './weather.ts'

/**
 * Asks whether the point exists, not whether it is on: a value of 0 or false still counts.
 */
const has = (appliance: Appliance, name: string) => name in appliance.points
const faulty = (appliance: Appliance) => Object.values(appliance.faults).some(Boolean)

/** Buttons on the sandbox's page that do something to an appliance besides pressing its own buttons. */
const actions: Record<string, (all: Appliances, appliance: Appliance) => void> = {
  // This and the next line are switches: they set the opposite of the present state, so pressing
  // twice restores it.
  reach: (all, appliance) => all.setReachable(appliance, !appliance.reachable),
  network: (all, appliance) => all.setNetwork(appliance, !appliance.networkUp),
  // Anything above 5 drops to 5, and 5 or less is filled to 100. The button's text uses the same
  // limit, so change both together.
  battery: (all, appliance) =>
    all.set(appliance, { battery_percentage: Number(appliance.points.battery_percentage) > 5 ? 5 : 100 }),
  // One button serves both ways: with any fault present it asks to clear, otherwise to raise one.
  fault: (all, appliance) => all.setFault(appliance, !faulty(appliance)),
  firmware: (all, appliance) => all.offer(appliance, 'MCU', '1.1.0'),
  // Joining a network with an empty name is how the Wi-Fi is forgotten.
  reset: (all, appliance) => all.join(appliance, ''),
}

/**
 * A button of a model that isn't in this table is shown under its own key.
 */
const BUTTONS: Record<string, string> = { power: 'Power', start: 'Start', pour: 'Pour' }

/** The buttons on an appliance's card, with names that fit its present state. */
function buttons(appliance: Appliance) {
  const { model, reachable, networkUp, ssid, points } = appliance
  const own = Object.keys(model.behaviour.buttons).map((name) => [name, BUTTONS[name] ?? name])
  // A button that doesn't fit the state leaves a falsy value in the list instead of a pair, and
  // the filter at the end removes it. The first item of each pair must be a key of `actions`,
  // because the page's request is looked up there.
  const others = [
    ['reach', reachable ? 'Carry out of reach' : 'Bring back'],
    model.wifi && ssid && ['network', networkUp ? 'Cut its network' : 'Restore its network'],
    has(appliance, 'battery_percentage') && [
      'battery',
      Number(points.battery_percentage) > 5 ? 'Empty the battery' : 'Fill the battery',
    ],
    !appliance.firmware.MCU.offered && ['firmware', 'Offer new firmware'],
    ['fault', faulty(appliance) ? 'Clear the fault' : 'Raise a fault'],
    model.wifi && ssid && ['reset', 'Forget the Wi-Fi'],
  ]
  return { own, others: others.filter(Boolean) }
}

/** Data points that are shown on an appliance's card, with their texts. */
const POINT_TEXTS: Record<string, (value: any) => string> = {
  // Each text must stand alone on the card. An empty one means there is nothing to say, and it is
  // dropped when the texts are joined.
  power_status: (on) => (on ? 'on' : 'off'),
  switch: (on) => (on ? 'on' : 'off'),
  start_status: (on) => (on ? 'pumping' : ''),
  // 125 seconds become "2 min 5 s", and 0 shows nothing.
  work_sum_time: (seconds) => (seconds ? `${Math.floor(seconds / 60)} min ${seconds % 60} s` : ''),
  battery_percentage: (share) => `battery ${share} %`,
  temp_current: (degrees) => `${degrees} °C`,
  water_output: (on) => (on ? 'pouring' : ''),
  work_remain_time: (minutes) => (minutes ? `${minutes} min left` : ''),
  // Leading zeros are lost in a number, so 42 is filled up to "000042".
  password: (number) => `password ${String(number).padStart(6, '0')}`,
}

/**
 * The words follow the order of `POINT_TEXTS`, not that of the appliance's points, and the notes
 * on reach, network and faults come last. A pump might read "on · battery 80 % · out of Bluetooth
 * reach".
 */
function stateText(appliance: Appliance) {
  const words = Object.entries(POINT_TEXTS)
    .filter(([name]) => has(appliance, name))
    .map(([name, textOf]) => textOf(appliance.points[name]))
  if (!appliance.reachable) words.push('out of Bluetooth reach')
  if (appliance.model.wifi) words.push(appliance.online ? `on ${appliance.ssid}` : 'not on the network')
  if (faulty(appliance)) words.push('faulty')
  return words.filter(Boolean).join(' · ')
}

/** The troubles that can be chosen for an appliance's setting up. */
const settingUp = (world: World, appliance: Appliance) => ({
  chosen: chosenTrouble(world, appliance),
  choices: [[AS_USUAL, 'Set up as usual'], ...troublesOf(appliance)],
})

function pictureOf({ model }: Appliance) {
  // The settings list products by name, so the product key is searched for and the name of the
  // entry found becomes the picture's file name. A product that isn't listed gives undefined.
  const known = Object.entries(settings.products).find(
    ([, { productKey }]) => productKey === model.productKey,
  )
  return known && `/pictures/products/${known[0]}.png`
}

/** The owner's name for the appliance, else the owner's nickname. */
const nameOf = (world: World, appliance: Appliance, owner: string) =>
  registry(world).place(owner, appliance).name || accounts(world).all.get(owner)?.nickName

/**
 * The choice of setting-up troubles is offered only while nobody uses the appliance. Otherwise the
 * field is undefined, which JSON leaves out. An appliance without an owner has an empty name.
 */
const card = (world: World, appliance: Appliance) => ({
  id: appliance.id,
  name: appliance.owner ? nameOf(world, appliance, appliance.owner) : '',
  model: appliance.model.name.en,
  mac: appliance.mac,
  picture: pictureOf(appliance),
  used: appliance.users.size > 0,
  state: stateText(appliance),
  settingUp: appliance.users.size ? undefined : settingUp(world, appliance),
  ...buttons(appliance),
})

/**
 * Only the first home and the first person of the family are shown. Appliances are picked by town,
 * not by owner, so those that nobody has set up yet appear too.
 */
function familyOnPage(world: World, family: Family, origin: string) {
  const {
    town,
    country,
    language,
    homes: [{ name }],
    people: [{ uid, nickName, phoneCode, phone }],
  } = family
  const all = [...appliances(world).all.values()]
  return {
    name,
    language,
    person: { uid, nickName },
    logIn: { countryCode: country, phoneCode, account: phone },
    appliances: all.filter((entry) => entry.town === town).map((entry) => card(world, entry)),
    extras: Object.entries(extras).map(([key, { title }]) => [key, title]),
    qrCodes: qrCodes(world, family, origin),
  }
}

/** Appliances offered to an account, which can be accepted on the sandbox's page. */
const offers = (world: World) =>
  shares(world)
    .waiting()
    .map(({ code, from, to = '', appliances: offered, transfer }) => {
      // An offer without a receiver has an empty `to`, which normally matches no account, so
      // `taker` is missing from the answer. The appliances carry the names that the giver has for
      // them.
      const [giver, taker] = [from, to].map((uid) => accounts(world).all.get(uid)?.nickName)
      const what = offered.map((appliance) => nameOf(world, appliance, from)).join(', ')
      return { code, taker, text: `${giver} ${transfer ? 'hands over' : 'shares'}: ${what}` }
    })

function overview(world: World, language: Language, origin: string) {
  // The result is dropped: the call is here for what it does to the world before the rest is read.
  homes(world)
  // The last six, newest first: of eight codes, the eighth down to the third.
  const sent = codes(world).sent.slice(-6).reverse()
  // Gives 1 for families of the page's language and 0 for others, so the former sort to the front
  // and the order within each group stays. The list is copied first because `sort` would otherwise
  // reorder the shared `families`.
  const isTheirs = (family: Family) => Number(family.language === language)
  const ownFirst = [...families].sort((a, b) => isTheirs(b) - isTheirs(a))
  return {
    codes: sent.map(({ to, code, used }) => ({ to, code, used })),
    texts: texts(world).slice(-6).reverse(),
    offers: offers(world),
    reports: reportsOnPage(world),
    servers: {
      chosen: ordersOf(world).pace,
      choices: Object.entries(PACES).map(([name, { title }]) => [name, title]),
    },
    weather: {
      chosen: chosenSky(world).name,
      choices: Object.entries(SKIES_BY_HAND).map(([name, { title }]) => [name, title]),
    },
    assistant: {
      chosen: assistant(world).answerMode,
      choices: Object.entries(ANSWER_MODES).map(([name, { title }]) => [name, title]),
    },
    yearlyReports: ownFirst.flatMap(({ people, reports }) =>
      Object.entries(reports).map(([uid, year]) => [
        uid,
        `${people.find((person) => person.uid === uid)?.nickName}: ${year}`,
      ]),
    ),
    families: ownFirst.map((family) => familyOnPage(world, family, origin)),
  }
}

/** The sandbox's own page: the codes and texts that were "sent", and buttons for every appliance. */
export const sandboxPage: Resource = (app, world) => {
  // The origin is taken from the request, so the QR codes are built for the address under which
  // the page was opened.
  const answer = (c: Call) => c.json(overview(world(), c.get('language'), new URL(c.req.url).origin))
  const root = join(import.meta.dirname, '../page')
  // The header is set after `next`, once the response exists. It makes the browser ask again
  // before it reuses a stored copy.
  app.use('/sandbox/*', async (c, next) => {
    await next()
    c.res.headers.set('cache-control', 'no-cache')
  })
  app.get('/sandbox', serveStatic({ root, path: 'index.html' }))
  // The pattern admits only lower-case letters before the ending: "page.js" fits, but "page2.js"
  // or a name with a slash doesn't. The handler is made per request because its path depends on
  // the name.
  app.get('/sandbox/:name{[a-z]+\\.(?:js|css)}', (c, next) =>
    serveStatic({ root, path: c.req.param('name') })(c, next),
  )
  app.get('/sandbox/overview', answer)
  app.post('/sandbox/appliances/:id/:button', (c) => {
    const all = appliances(world())
    const appliance = all.all.get(c.req.param('id'))
    if (!appliance) return c.text('No such appliance', 404)
    const button = c.req.param('button')
    // The sandbox's own actions come first, so a model's button with the same key would never be
    // pressed from here.
    if (button in actions) actions[button](all, appliance)
    else all.press(appliance, button)
    return answer(c)
  })
  app.post('/sandbox/appliances/:id/trouble/:choice', (c) => {
    const appliance = appliances(world()).all.get(c.req.param('id'))
    if (!appliance) return c.text('No such appliance', 404)
    chooseTrouble(world(), appliance, c.req.param('choice'))
    return answer(c)
  })
  app.post('/sandbox/offers/:code', (c) => {
    // Only offers that still wait are searched, so one that is no longer waiting gives 404. One
    // without a receiver is refused too, since `take` needs an account to act for.
    const offer = shares(world())
      .waiting()
      .find(({ code }) => code === c.req.param('code'))
    if (!offer?.to) return c.text('No such offer', 404)
    shares(world()).take(offer.to, offer.code)
    return answer(c)
  })
  app.post('/sandbox/weather/:name', (c) => {
    const name = c.req.param('name')
    // The name is checked before it is stored, so an unknown one leaves the present sky in place.
    if (!(name in SKIES_BY_HAND)) return c.text('No such weather', 404)
    chosenSky(world()).name = name
    return answer(c)
  })
  app.post('/sandbox/servers/:name', (c) => {
    const name = c.req.param('name')
    if (!(name in PACES)) return c.text('No such way to answer', 404)
    // The choice is stored in the world's orders and holds until another one is made.
    ordersOf(world()).pace = name
    return answer(c)
  })
  app.post('/sandbox/assistant/:name', (c) => {
    const name = c.req.param('name')
    if (!(name in ANSWER_MODES)) return c.text('No such answer mode', 404)
    assistant(world()).answerMode = name
    return answer(c)
  })
  app.post('/sandbox/families/:language/:extra', (c) => {
    // The path names a family by its language, so the first family with that language is the one
    // that gets the extra.
    const family = families.find(({ language }) => language === c.req.param('language'))
    const extra = extras[c.req.param('extra') as keyof typeof extras]
    if (!family || !extra) return c.text('No such thing', 404)
    extra.add(world(), family)
    return answer(c)
  })
}
