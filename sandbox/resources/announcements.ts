import { caller, ok, type Resource } from '../http.ts'
import type { World } from '../world.ts'

export interface Announcement {
  id: number
  title: string
  content: string
  buttonText?: string
}

/** What the maker wants to tell everybody at the moment, and who is offered the report of the year. */
class News {
  announcement: Announcement | undefined
  readonly reports = new Set(['1001'])
}

/** Shown to people who look at the demo; tests begin without one. */
export const WELCOME: Announcement = {
  id: 1,
  title: '小满的家准备好啦',
  content: '吸奶器、冲奶机、消毒柜和暖奶器都已放进各自的房间。点一下卡片，就能打开它们。',
}

export const news = (world: World) => world.slice('news', () => new News())

const NO_REPORT = 602

export const announcements: Resource = (app, world) => {
  app.get('/aep/tavemi/app/announcement/popup', (c) => {
    caller(c, world())
    return ok(c, news(world()).announcement ?? null)
  })

  app.get('/aep/tavemi/app/suckAnnualReport', (c) => {
    const { uid } = caller(c, world())
    return news(world()).reports.has(uid) ? ok(c) : c.json({ code: NO_REPORT, message: '', data: null })
  })
}
