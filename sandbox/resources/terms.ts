import { type App, plain, type Resource } from '../http.ts'
import { withUser } from '../openApi.ts'
import { termsPage } from '../termsPage.ts'
import type { World } from '../world.ts'

/** The version in force, and the last one that each user has agreed to. */
class Terms {
  version = '1.0'
  readonly agreedVersions = new Map<string, string>()

  agreed = (uid: string) => this.agreedVersions.get(uid) === this.version
}

export const terms = (world: World) => world.slice('terms', () => new Terms())

/** The terms of use: their pages, and who has agreed to which version. */
export const termsOfUse: Resource = (app: App, world) => {
  app.get('/gdpr/:name', (c) => {
    const { lang = c.req.header('accept-language'), theme } = c.req.query()
    const page = termsPage(c.req.param('name'), { lang, theme })
    return page ? c.html(page) : c.notFound()
  })

  app.get(
    '/app/users/terms',
    withUser(world, (c, { uid }) => plain(c, { need_to_sign: !terms(world()).agreed(uid) })),
  )

  app.put(
    '/app/users/terms',
    withUser(world, async (c, { uid }) => {
      const allTerms = terms(world())
      const { terms: entries }: any = await c.req.json()
      // Without a version the user agrees to the present one.
      allTerms.agreedVersions.set(uid, entries?.[0]?.version ?? allTerms.version)
      return plain(c, {})
    }),
  )
}
