import { caller, ok, type Resource } from '../http.ts'
import type { World } from '../world.ts'

interface Announcement {
  id: number
  title: string
  content: string
  buttonText?: string
}

/** The announcement that the app shows everybody at the moment, if there is one. */
class News {
  announcement: Announcement | undefined
}

export const news = (world: World) => world.slice('news', () => new News())

export const announcements: Resource = (app, world) => {
  app.get('/aep/tavemi/app/announcement/popup', (c) => {
    caller(c, world())
    return ok(c, news(world()).announcement ?? null)
  })
}
