/*
 * Plays the app stores: it answers the app's check for updates, serves a made-up package and lets
 * a tester change both through the /sandbox routes. A Releases object in the world's 'releases'
 * slice holds the newest release of each channel and the chosen delivery. The check sends a
 * download address under PACKAGES, and the route there builds the package with the signer and
 * length header of that delivery. Speed and breaks don't come from the route: deliver files them
 * as faults in the world's orders, under the same path.
 */
import installed from '../../package.json' with { type: 'json' }
import { type App, type Call, plain, type Resource } from '../http.ts'
import { ordersOf, type Trouble } from '../orders.ts'
import type { World } from '../world.ts'

/** The stores from which the app is installed, by the names that it sends. */
const CHANNELS = { google: 'Google Play', android: 'Phone’s app market', ios: 'App Store' }
type Channel = keyof typeof CHANNELS

const PACKAGES = '/app/packages/'
const SPEED = 100_000
/**
 * Length of the padding alone; the manifest and the end mark come on top. A break after SIZE / 2,
 * that is 300_000, thus falls inside the padding, and the end mark is missing.
 */
const SIZE = 600_000

interface Delivery {
  title: string
  /** What goes wrong during the download. */
  fault?: Trouble
  hasLength?: boolean
  signer?: string
}

const DELIVERIES: Record<string, Delivery> = {
  whole: { title: 'The package comes at once' },
  slow: { title: 'It comes slowly', fault: { speed: SPEED } },
  unmeasured: { title: 'Slowly, and without a length', fault: { speed: SPEED }, hasLength: false },
  part: { title: 'Only a part of it comes', fault: { speed: SPEED, breakAfter: SIZE / 2 } },
  foreign: { title: 'Somebody else has signed it', fault: { speed: 4 * SPEED }, signer: 'somebody else' },
}

interface Release {
  version: string
  upgrade_tips: string
  force_update: boolean
  popup: boolean
  /** Hours between two update windows; 0 shows one at every check. */
  popup_frequency: number
}

/** The newest version in each shop, if there is one, and how its package reaches phones. */
class Releases {
  readonly newest: Partial<Record<Channel, Release>> = {}
  delivery = 'whole'
  private readonly world: World

  constructor(world: World) {
    this.world = world
    for (const channel in CHANNELS)
      this.publish(channel as Channel, { version: installed.version, popup: false })
  }

  publish(channel: Channel, release: Partial<Release>) {
    // The given fields win over these. { version: '2.0.0' } alone is stored with popup true, while
    // the constructor passes popup false for the installed version.
    const whole = { version: '', upgrade_tips: '', force_update: false, popup: true, popup_frequency: 0 }
    // Without a version the channel loses its entry, and the check for updates then answers 404.
    if (release.version) this.newest[channel] = { ...whole, ...release }
    else delete this.newest[channel]
  }

  deliver(delivery: string) {
    const { faults } = ordersOf(this.world)
    const former = faults.findIndex(({ path }) => path === PACKAGES)
    // The former fault goes even when the new delivery has none; otherwise a change from slow to
    // whole would leave the downloads slow.
    if (former >= 0) faults.splice(former, 1)
    const { fault } = DELIVERIES[delivery]
    if (fault) faults.push({ path: PACKAGES, ...fault })
    this.delivery = delivery
  }
}

export const releases = (world: World) => world.slice('releases', () => new Releases(world))

/** The package that simulated phones install: its signer and version, padding, and an end mark. */
function packageOf(version: string, signer = 'makers') {
  const manifest = JSON.stringify({ id: 'com.tavemi.app2', signer, version })
  return `${manifest}\n${'.'.repeat(SIZE)}\nend`
}

const overview = (world: World) => ({
  channels: Object.entries(CHANNELS).map(([channel, title]) => ({
    channel,
    title,
    ...releases(world).newest[channel as Channel],
  })),
  delivery: {
    chosen: releases(world).delivery,
    choices: Object.entries(DELIVERIES).map(([name, { title }]) => [name, title]),
  },
})

/** Newer versions of the app: the check for updates, their packages and the stores' pages. */
export const appReleases: Resource = (app: App, world) => {
  const newest = (channel = '') => releases(world()).newest[channel as Channel]
  const none = (c: Call) => plain(c, { error_code: 9404, error_message: 'no release' }, 404)

  app.get('/app/upgrade/check', (c) => {
    const release = newest(c.req.query('platform'))
    if (!release) return none(c)
    const { origin } = new URL(c.req.url)
    // The address is on the host that the phone has called: version 2.0.0 gives
    // /app/packages/2.0.0 there.
    return plain(c, { ...release, download_url: `${origin}${PACKAGES}${release.version}` })
  })
  app.get(`${PACKAGES}:version`, (c) => {
    const { hasLength = true, signer } = DELIVERIES[releases(world()).delivery]
    const text = packageOf(c.req.param('version'), signer)
    // text.length counts UTF-16 units, which equals the number of bytes as long as version and
    // signer are ASCII. For the unmeasured delivery the header is left out here.
    return c.body(text, 200, hasLength ? { 'content-length': `${text.length}` } : {})
  })
  app.get('/parties/stores/:channel', (c) => {
    const release = newest(c.req.param('channel'))
    return release ? plain(c, { version: release.version }) : none(c)
  })

  app.get('/sandbox/releases', (c) => c.json(overview(world())))
  app.post('/sandbox/releases/:channel', async (c) => {
    const channel = c.req.param('channel')
    if (!(channel in CHANNELS)) return c.text('No such shop', 404)
    releases(world()).publish(channel as Channel, await c.req.json())
    return c.json(overview(world()))
  })
  app.post('/sandbox/deliveries/:name', (c) => {
    const name = c.req.param('name')
    if (!(name in DELIVERIES)) return c.text('No such way', 404)
    releases(world()).deliver(name)
    return c.json(overview(world()))
  })
}
