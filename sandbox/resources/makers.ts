/*
 * Lets an account of another brand be linked to an app account, then read and unlinked. Linking
 * takes two requests with the same query: GET shows the log-in page, and POST stores the chosen
 * person and returns an app link that carries the outcome. Both check the query with the same
 * helper, so a query that gets no page can't link anything either. Later requests look the linked
 * account up by user and home, and reading its appliances or deleting it may first tie it to a
 * home.
 */
import { readFileSync } from 'node:fs'
import settings from '../../settings/sandbox.json' with { type: 'json' }
import { accounts } from '../accounts.ts'
import { homes } from '../homes.ts'
import { type Call, caller, fail, ok, plain, type Resource, readBody } from '../http.ts'
import { linkedAccounts, type Maker, makers, PEOPLE } from '../makers.ts'
import { pictureAddress } from './pictures.ts'

/**
 * Read once, when the module loads: a change to the page shows only after a restart, and a missing
 * file stops the import.
 */
const html = readFileSync(new URL('../makerLogin.html', import.meta.url), 'utf8')
const { androidAppID, iosAppID } = settings.quenmar
const NO_SUCH_ACCOUNT = 2000081

/**
 * Only a key of ASCII letters, digits and underscores becomes a picture path. A key with a space
 * or a hyphen gives an empty logo.
 */
const logo = (c: Call, { key }: Maker) =>
  /^\w+$/.test(key) ? pictureAddress(c, `/pictures/makers/${key}.png`) : ''

/**
 * A maker without `status` counts as 0 and one without `productKeys` gets an empty list. `oauth`
 * is true only for makers that have `makes`, which linking also requires.
 */
function entry(c: Call, maker: Maker) {
  const { id, key, name, makes, status = 0, productKeys = [] } = maker
  const language = c.get('language')
  const site = `https://maker${id}.example.com/`
  return {
    id,
    manufacturerName: key,
    manufacturerDisplayName: name[language],
    manufacturerLogo: logo(c, maker),
    manufacturerStatus: status,
    oauth: Boolean(makes),
    productKeys,
    manufacturerDesc:
      language === 'zh'
        ? `${name.zh}为有小宝宝的家庭制作安静、好用的电器。`
        : `${name.en} makes quiet things for homes with a small child.`,
    website: site,
    storeUrl: `${site}shop`,
    mobile: '4008001234',
  }
}

/** Other brands: their list, their log-in page, and the appliances of the accounts that are linked there. */
export const otherMakers: Resource = (app, world) => {
  app.get('/oauth/oauth/manufacturers/list', (c) =>
    plain(c, { data: makers.map((maker) => entry(c, maker)) }),
  )
  app.get('/oauth/oauth/oauth/manufacturers/:id/info', (c) => {
    // An id that isn't a number becomes NaN, which equals no id, so it ends in the same "not
    // found" as an unknown one.
    const maker = makers.find(({ id }) => id === Number(c.req.param('id')))
    return maker ? plain(c, { data: entry(c, maker) }) : c.notFound()
  })

  // --- The log-in page

  const linkableMaker = ({ appid, uid, manufacturerId }: Record<string, string | undefined>) => {
    // A maker can be linked only if it has `makes` and its status is 0 or absent: one with status
    // 1 is left out even when the id fits. The query must also carry one of the two app ids and
    // the uid of an existing account.
    const maker = makers.find(({ id, makes, status }) => id === Number(manufacturerId) && makes && !status)
    return [androidAppID, iosAppID].includes(appid ?? '') && accounts(world()).all.has(uid ?? '')
      ? maker
      : undefined
  }
  app.get('/oauth/oauth/connector/auth', (c) => {
    const maker = linkableMaker(c.req.query())
    if (!maker) return c.text('Nobody here can be linked with that', 400)
    const shown = {
      language: c.get('language'),
      name: maker.name[c.get('language')],
      logo: logo(c, maker),
      people: PEOPLE,
    }
    return c.html(html.replace('{{shown}}', JSON.stringify(shown)))
  })
  app.post('/oauth/oauth/connector/auth', async (c) => {
    const maker = linkableMaker(c.req.query())
    const { person } = await readBody(c)
    // An empty `person` is a valid answer that means no linking, while a name outside `PEOPLE` is
    // refused before anything is stored.
    if (!maker || (person && !PEOPLE.includes(person))) return plain(c, {}, 400)
    if (person) linkedAccounts(world()).link(c.req.query('uid') ?? '', maker, person)
    // The person "a b" gives `state=true&user_id=a%20b`; without a person it is just
    // `state=false`.
    const answer = person ? `state=true&user_id=${encodeURIComponent(person)}` : 'state=false'
    return plain(c, { link: `tavemi://maker-account?${answer}` })
  })

  // --- The accounts of a home

  const ACCOUNTS = '/aep/app/smart_home/manufacturers'
  const findAccount = (c: Call) => {
    const { uid } = caller(c, world())
    const { id } = homes(world()).find(uid, c.req.query('homeId'))
    const account = linkedAccounts(world()).find(uid, c.req.query('manufacturer'), c.req.query('mUserId'))
    // Even a read can change the account here: one without a home takes the home of the request
    // and keeps it. If home 5 asks first, a later request for home 6 gets undefined, as if there
    // were no such account.
    if (account) account.homeId ??= id
    return account?.homeId === id ? account : undefined
  }
  app.get(ACCOUNTS, (c) => {
    const { uid } = caller(c, world())
    const { id } = homes(world()).find(uid, c.req.query('homeId'))
    return ok(
      c,
      linkedAccounts(world())
        .inHome(uid, id)
        .map(({ maker, muserId }) => ({ manufacturer: maker.key, muserId })),
    )
  })
  app.get(`${ACCOUNTS}/devices`, (c) => {
    const account = findAccount(c)
    if (!account) return fail(c, NO_SUCH_ACCOUNT, '没有该账号')
    // Names are put together for each request, because `room` holds both languages. `room` itself
    // is left out of the answer.
    const language = c.get('language')
    const product = account.maker.makes?.[language]
    return ok(
      c,
      account.appliances.map(({ room, ...appliance }) => ({
        ...appliance,
        name: language === 'zh' ? `${room.zh}的${product}` : `${room.en} ${product}`,
      })),
    )
  })
  app.delete(ACCOUNTS, (c) => {
    const account = findAccount(c)
    if (!account) return fail(c, NO_SUCH_ACCOUNT, '没有该账号')
    linkedAccounts(world()).unlink(account)
    return ok(c)
  })
}
