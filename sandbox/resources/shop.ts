/*
 * Serves three linked HTML pages: a grid of the goods, a page for one of them, and an order page
 * that shows a message and stores nothing. Goods are keyed by post id, so the picture of a product
 * is found through the post with the same id. The language set on the call picks the words and
 * prices. Nothing here changes between calls: the pages are strings built from constant tables.
 */
import { posts } from '../families/guides.ts'
import type { Call, Resource } from '../http.ts'
import type { Words } from '../language.ts'
import { pictureAddress } from './pictures.ts'

/** Goods, by the id of the post that offers them. */
const goods: Record<number, { name: Words; price: Words }> = {
  4: { name: { zh: '智能泡奶机 N75', en: 'Formula maker N75' }, price: { zh: '¥899', en: '$149' } },
  5: { name: { zh: '冰袋背奶包', en: 'Cool bag for milk' }, price: { zh: '¥129', en: '$29' } },
  6: { name: { zh: '小夜灯音箱', en: 'Night light with songs' }, price: { zh: '¥159', en: '$35' } },
  7: { name: { zh: '浴盆温度计', en: 'Bath thermometer' }, price: { zh: '¥39', en: '$12' } },
  8: { name: { zh: '硅胶辅食勺', en: 'Soft spoons' }, price: { zh: '¥29', en: '$9' } },
}
const words = {
  home: { zh: '塔维米商城', en: 'TAVEMI shop' },
  buy: { zh: '立即购买', en: 'Buy now' },
  thanks: { zh: '这里是演示，不会真的下单。', en: 'This is a demonstration: nothing is ordered.' },
}

/**
 * Title and body go into the markup as raw HTML. The title appears twice, in the tab and as the
 * heading.
 */
const frame = (title: string, body: string) => `<!doctype html><meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1"><title>${title}</title>
<style>body{max-width:480px;margin:0 auto;padding:16px;font:16px/1.5 system-ui;color:#2b2b2b}
a{color:inherit;text-decoration:none}h1{font-size:20px}img{width:100%;aspect-ratio:1;object-fit:cover;border-radius:16px}
.all{display:grid;grid-template-columns:1fr 1fr;gap:14px}b{color:#b54a12}
.buy{display:block;margin-top:16px;padding:13px;border-radius:24px;background:#b54a12;color:#fff;text-align:center}</style>
<h1>${title}</h1>${body}`

/** Simulates the shop, which is another company's website. */
export const shop: Resource = (app) => {
  // Needs an entry in `posts` for the id, or reading `goods` throws. The file name uses the
  // Chinese name in both languages, so translating a page does not change its pictures.
  const picture = (c: Call, id: number) =>
    `<img alt="" src="${pictureAddress(c, `/pictures/community/${posts[id].goods?.zh}-card.png`)}">`

  app.get('/shop/v2/showcase/homepage', (c) => {
    const language = c.get('language')
    // `Object.entries` gives the ids as strings, which is why the picture gets `Number(id)`.
    const all = Object.entries(goods).map(
      ([id, { name, price }]) =>
        `<a href="/shop/v2/goods/${id}">${picture(c, Number(id))}<br>${name[language]}<br><b>${price[language]}</b></a>`,
    )
    return c.html(frame(words.home[language], `<div class="all">${all.join('')}</div>`))
  })

  app.get('/shop/v2/goods/:id', (c) => {
    const id = Number(c.req.param('id'))
    // An id that is no number becomes NaN, which is no key of `goods`, so "abc" gives the same 404
    // as 9.
    if (!goods[id]) return c.notFound()
    const language = c.get('language')
    const { name, price } = goods[id]
    const body = `${picture(c, id)}<p><b>${price[language]}</b></p><a class="buy" href="/shop/v2/order">${words.buy[language]}</a>`
    return c.html(frame(name[language], body))
  })

  app.get('/shop/v2/order', (c) => {
    const language = c.get('language')
    return c.html(frame(words.buy[language], `<p>${words.thanks[language]}</p>`))
  })
}
