import type { CommunityDetail } from '../../src/services/rest/explore.ts'
import { posts } from '../families/posts.ts'
import { type Call, caller, fail, ok, type Resource } from '../http.ts'
import { page } from './deviceLogs.ts'
import { pictureAddress } from './pictures.ts'

const NO_SUCH_POST = 1500001

const BANNERS = [
  { id: 1, contentId: 1, link: '' },
  { id: 2, contentId: 2, link: '' },
  { id: 3, contentId: null, link: '3' },
]
const HERO = 4
const TUTORIAL = 1
const ACTIVITY = 2
const likesOf = (id: number) => 12 + id * 7
const ITEMS = [5, 6, 7, 8]

/** A post in the caller's language. */
function postFor(c: Call, id: number) {
  const post = posts[id]
  if (!post) return
  const language = c.get('language')
  return {
    title: post.title[language],
    text: post.text[language],
    author: post.author?.[language] ?? 'TAVEMI',
    cover: pictureAddress(c, `/pictures/community/${post.cover[language]}.png`),
    product: post.product && { name: post.product.name[language], model: post.product.model },
  }
}

/** What the maker tells young families: banners, cards of the first page and the posts behind them. */
export const community: Resource = (app, world) => {
  const COMMUNITY = '/aep/app/community'

  app.get(`${COMMUNITY}/banners`, (c) => {
    caller(c, world())
    return ok(
      c,
      BANNERS.map((banner) => {
        const { title, cover } = postFor(c, banner.contentId ?? Number(banner.link))!
        return { ...banner, title, cover }
      }),
    )
  })

  app.get(`${COMMUNITY}/explore`, (c) => {
    caller(c, world())
    const { title, text, cover } = postFor(c, HERO)!
    return ok(c, {
      hero: { id: HERO, title, textContent: text, cover },
      items: ITEMS.map((id) => ({ id, cover: postFor(c, id)!.cover })),
    })
  })

  app.get(`${COMMUNITY}/list/:pageNum/:pageSize`, (c) => {
    caller(c, world())
    const { type, keyword = '' } = c.req.query()
    const list = Object.keys(posts)
      .map((id) => ({ id: Number(id), ...postFor(c, Number(id))! }))
      .map(({ text: _text, product, ...post }) => ({ ...post, type: product ? TUTORIAL : ACTIVITY }))
      .filter((post) => !type || post.type === Number(type))
      .filter(({ title }) => title.includes(keyword))
      .map((post) => ({ ...post, isLiked: false, likeCount: likesOf(post.id), viewCount: 90 + post.id * 13 }))
    const [current, size] = [c.req.param('pageNum'), c.req.param('pageSize')].map(Number)
    return ok(c, page(list, { current, size }))
  })

  app.get(`${COMMUNITY}/detail/:id`, (c) => {
    caller(c, world())
    const id = Number(c.req.param('id'))
    const post = postFor(c, id)
    if (!post) return fail(c, NO_SUCH_POST, '内容不存在')
    const { title, author, cover, text, product } = post
    const common = { title, author, cover, isLiked: false, likeCount: likesOf(id) }
    const detail: CommunityDetail = product
      ? {
          ...common,
          type: TUTORIAL,
          productName: product.name,
          productModel: product.model,
          contentItems: [
            { tutorialTitle: title, tutorialText: text, mediaResources: [{ previewUrl: cover }] },
          ],
        }
      : { ...common, type: ACTIVITY, activityContent: { bannerImages: [cover], textContent: text } }
    return ok(c, detail)
  })

  // A note at another service, as its web page.
  app.get('/notes/discovery/item/:id', (c) => {
    const post = postFor(c, Number(c.req.param('id')))
    if (!post) return c.notFound()
    return c.html(`<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${post.title}</title><body style="max-width:480px;margin:24px auto;padding:0 20px;font:17px/1.6 system-ui">
<img src="${post.cover}" alt="" style="width:100%;border-radius:16px">
<h1 style="font-size:22px">${post.title}</h1><p style="white-space:pre-line">${post.text}</p>`)
  })
}
