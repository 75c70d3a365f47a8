import { familyOf } from '../families/index.ts'
import { caller, ok, type Resource } from '../http.ts'
import type { World } from '../world.ts'

export interface Announcement {
  id: number
  title: string
  content: string
  buttonText?: string
}

/** What the maker wants to tell everybody at the moment. */
class News {
  announcement: Announcement | undefined
  /** Tells each family about its home; tests begin without it. */
  welcomes = false
}

export const news = (world: World) => world.slice('news', () => new News())

export const announcements: Resource = (app, world) => {
  app.get('/aep/tavemi/app/announcement/popup', (c) => {
    const { uid } = caller(c, world())
    const { announcement, welcomes } = news(world())
    return ok(c, announcement ?? (welcomes ? familyOf(uid)?.welcome : null) ?? null)
  })
}
