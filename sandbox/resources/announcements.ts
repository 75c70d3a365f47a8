import { caller, ok, type Resource } from '../http.ts'
import type { World } from '../world.ts'

interface Announcement {
  id: number
  title: string
  content: string
  buttonText?: string
}

/** What the maker wants to tell everybody at the moment. */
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
