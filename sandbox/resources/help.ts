/*
 * Serves the help questions and takes in the reports that users send. The questions come in two
 * steps from one address: without `parent_id` the app gets the groups, with it the questions of
 * that group, both in the language asked for. Reports go into a list kept in the world, which
 * `reportsOnPage` turns into rows for the sandbox's page.
 */
import { accounts } from '../accounts.ts'
import { caller, ok, plain, type Resource, readBody } from '../http.ts'
import { languageOf } from '../language.ts'
import { withUser } from '../openApi.ts'
import { groupOf, groupsOf } from '../questions.ts'
import type { World } from '../world.ts'

interface Report {
  uid: string
  phone: string
  content: string
  media: { type: string; url: string }[]
  type: number
  model: string
  systemVersion: string
  appVersion: string
}

export const reports = (world: World) => world.slice('feedback', (): Report[] => [])

/**
 * A report's `type` is the position in this list, so 1 gives 'Appliance'. A number past the end
 * shows as an empty kind.
 */
const KINDS = ['Network', 'Appliance', 'Page of an appliance', 'Other']

/** The reports as the sandbox's page shows them, the newest first. */
export const reportsOnPage = (world: World) =>
  reports(world)
    .map(({ uid, phone, content, media, type, ...about }) => ({
      from: `${accounts(world).all.get(uid)?.nickName ?? ''} ${phone}`.trim(),
      kind: KINDS[type] ?? '',
      content,
      phone: `${about.model} ${about.systemVersion} · ${about.appVersion}`.trim(),
      media,
    }))
    .reverse()

/** Help questions with their answers, and the reports that users send. */
export const help: Resource = (app, world) => {
  app.get(
    '/faq/v1/questions',
    withUser(world, (c) => {
      const language = languageOf(c.req.query('lang'))
      const { origin } = new URL(c.req.url)
      const parent = Number(c.req.query('parent_id'))
      // A missing `parent_id` becomes NaN, which is falsy like 0, so both lead to the list of
      // groups.
      if (!parent) {
        const groups = groupsOf(c.req.query('product_key'))
        return plain(
          c,
          groups.map(({ id, title }) => ({
            id,
            title: title[language],
            question: title[language],
            answer: '',
          })),
        )
      }
      // An unknown group gives an empty list. Questions are numbered from their group's id: the
      // first two of group 100 get 101 and 102, so these ids shift when the questions are
      // reordered.
      const questions = groupOf(parent)?.questions ?? []
      return plain(
        c,
        questions.map(({ title, answer }, index) => ({
          id: parent + index + 1,
          parent,
          title: title[language],
          question: title[language],
          answer: answer[language].replaceAll('{origin}', origin),
        })),
      )
    }),
  )

  app.post('/aep/app/feedback/create', async (c) => {
    const { uid } = caller(c, world())
    const { attachmentUrls, ...report } = await readBody(c)
    // `uid` stands after the spread so that the session decides who sent the report, even if the
    // body has a `uid` too.
    reports(world()).push({ ...report, media: JSON.parse(attachmentUrls).medias, uid })
    return ok(c)
  })
}
