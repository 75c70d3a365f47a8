/*
 * Builds the web page that a share link opens, in the language of the call. page looks up the
 * offer by its code: with one, offerText says who offers what, under which role and until when,
 * and two links pass the code on, one to this site and one to the app's own scheme. Without one,
 * the page says that the invitation no longer holds. Names from accounts and products go through
 * escaped before they enter the HTML.
 */
import settings from '../../settings/sandbox.json' with { type: 'json' }
import { type ProductName, productTable } from '../../src/config/products/productTable.ts'
import { accounts } from '../accounts.ts'
import type { Call, Resource } from '../http.ts'
import type { Language } from '../language.ts'
import { LONG_TIME_TEXT, type Offer, shares } from '../shares.ts'
import type { World } from '../world.ts'

const { packageCode, products } = settings
const SCHEME = 'TavemiSmartHome://'

/** The number by which share links name a product. */
const numberOf = (key: string) => {
  // The settings give the product's name for the key, and the table gives the number for the name.
  // An unknown key leaves name undefined, and the result is an empty text.
  const [name] = Object.entries(products).find(([, { productKey }]) => productKey === key) ?? []
  return productTable[name as ProductName]?.shareNumber ?? ''
}

const WORDS = {
  zh: {
    title: '设备分享',
    offer: (who: string, what: string) => `${who}邀请你一起使用${what}`,
    roles: { 1: '可以查看，不能控制', 2: '可以查看和控制' },
    end: (day: string) => (day ? `有效期至${day}` : '长期有效'),
    over: '这个邀请已经失效，请对方重新分享。',
    here: '在这个浏览器里接受',
    phone: '用手机上的App接受',
  },
  en: {
    title: 'Shared with you',
    offer: (who: string, what: string) => `${who} invites you to use: ${what}`,
    roles: { 1: 'You can look, but not control it.', 2: 'You can look and control it.' },
    end: (day: string) => (day ? `Until ${day}` : 'No end date'),
    over: 'This invitation no longer holds. Ask for a new one.',
    here: 'Accept in this browser',
    phone: 'Accept in the app on this phone',
  },
}

/**
 * Both kinds of quotes are replaced too, so the result also fits inside an attribute. For example,
 * < becomes &#60; and & becomes &#38;.
 */
const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

const style = `
body { margin: 0 auto; padding: 48px 24px; max-width: 420px; text-align: center; color: #333; background: #faf6f3;
  font: 16px/1.6 system-ui, "PingFang SC", "Noto Sans CJK SC", sans-serif }
h1 { font-size: 22px; line-height: 1.4 }
a { display: block; margin-top: 16px; padding: 12px; border: 1px solid #9d430e; border-radius: 24px; color: #9d430e;
  text-decoration: none }
a.first { margin-top: 32px; color: #fff; background: #9d430e }`

function offerText(world: World, { from, appliances, roleType, expiresTime }: Offer, language: Language) {
  const words = WORDS[language]
  const who = accounts(world).all.get(from)?.nickName ?? ''
  const what = appliances.map(({ model }) => model.name[language]).join(', ')
  // The first ten characters are the day: '2030-01-31 12:00:00' gives '2030-01-31'. An empty text
  // makes words.end say that there is no end date.
  const end = words.end(expiresTime === LONG_TIME_TEXT ? '' : expiresTime.slice(0, 10))
  return `<h1>${escaped(words.offer(who, what))}</h1><p>${words.roles[roleType]}<br>${escaped(end)}</p>`
}

/** The page behind a share link or share code for people without the app open; it hands the code to the app. */
export const sharePages: Resource = (app, world) => {
  const page = (c: Call, code = '') => {
    const language = c.get('language')
    const words = WORDS[language]
    const offer = shares(world()).open(code)
    // The link has room for one product, so an offer of several appliances is represented by its
    // first.
    const number = offer ? numberOf(offer.appliances[0].productKey) : ''
    // The link is used twice below. In the hash it is percent-encoded as a whole, so that its own
    // ? and & remain part of it; in the second href it is escaped for HTML.
    const link = `${SCHEME}${new URL(c.req.url).host}/${packageCode}/?a=ds&code=${code}&p=${number}`
    const content = offer
      ? `${offerText(world(), offer, language)}
<a class="first" href="/#link=${encodeURIComponent(link)}">${words.here}</a><a href="${escaped(link)}">${words.phone}</a>`
      : `<h1>${words.title}</h1><p>${words.over}</p>`
    return c.html(`<!doctype html>
<html lang="${language}"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${words.title}</title><style>${style}</style></head><body>${content}</body></html>`)
  }
  // The code comes as code on this path and as shareId on the next; both lead to the same page.
  app.get(`/${packageCode}`, (c) => page(c, c.req.query('code')))
  app.get('/aep/app/:appId/shareDevice/index.html', (c) => page(c, c.req.query('shareId')))
}
