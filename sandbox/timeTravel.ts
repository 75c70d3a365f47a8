import { accounts } from './accounts.ts'
import type { App } from './http.ts'
import { terms } from './resources/terms.ts'
import { local } from './times.ts'
import type { World } from './world.ts'

/** Whether the app in this browser uses the world's clock, too. */
const appClock = (world: World) => world.slice('appClock', () => ({ isOurs: false }))

/** Gives the app's page the world's time, once somebody has chosen a day by hand. */
export const clockScript = (world: World) =>
  appClock(world).isOurs
    ? `{
        const now = Date.now
        Date.now = () => now() + ${world.now() - Date.now()}
        window.Date = new Proxy(Date, {
          construct: (real, given, made) => Reflect.construct(real, given.length ? given : [Date.now()], made),
        })
      }`
    : ''

/** Logs a person in. Returns what the app stores after a log-in in which the terms were accepted. */
function logIn(world: World, uid: string) {
  terms(world).agreedVersions.set(uid, terms(world).version)
  const { token, refreshToken, createdAt, expiredAt } = accounts(world).open(uid)
  const session = { token, uid, refreshToken, createdAt: `${createdAt}`, expiredAt: `${expiredAt}` }
  return { firstUseAppKey: '1', SYSTEM_UPGRADE_POPUP_DISMISS: 'true', ...session }
}

/** Logs people in from the sandbox's page: as the world is, or in a new one on a chosen day. */
export function timeTravel(app: App, world: () => World, begin: () => void) {
  app.post('/sandbox/sessions/:uid', (c) => {
    const { uid } = c.req.param()
    return accounts(world()).all.has(uid) ? c.json(logIn(world(), uid)) : c.text('No such person', 404)
  })
  app.post('/sandbox/days/:day/:uid', (c) => {
    const { day, uid } = c.req.param()
    const former = accounts(world())
    if (!former.all.has(uid)) return c.text('No such person', 404)
    begin()
    if (day !== 'today') {
      world().setClock(local(`${day}T10:00`).valueOf())
      appClock(world()).isOurs = true
    }
    // The app may be open in another tab, which stays logged in.
    accounts(world()).takeOver(former)
    return c.json(logIn(world(), uid))
  })
}
