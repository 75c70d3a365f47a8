import type { CommunityDetail } from '../../src/services/rest/explore.ts'
import { type Call, caller, fail, ok, type Resource } from '../http.ts'
import { pictureAddress } from './pictures.ts'

const NO_SUCH_POST = 1500001

interface Post {
  title: string
  /** Name of its picture. */
  cover: string
  text: string
  author?: string
  /** Leads to something to buy. */
  product?: { name: string; model: string }
}

/** Posts by their ids. */
const POSTS: Record<number, Post> = {
  1: {
    title: '第一周，慢慢来',
    cover: 'first-days',
    text: '头几天奶量少很正常。\n每次吸 15 分钟，从最低档开始，觉得舒服再加一档。喝口温水，靠着枕头，慢慢来。',
  },
  2: {
    title: '夜奶也能睡个好觉',
    cover: 'quiet-nights',
    text: '睡前把奶瓶放进暖奶器，约好时间。\n宝宝醒来时奶刚好温热，不用开大灯，喂完接着睡。',
  },
  3: {
    title: '奶瓶怎么洗才放心',
    cover: 'clean-bottles',
    text: '拆开、冲净、倒扣，再交给消毒柜。\n烘干后留在柜里，24 小时内取用都可以。',
  },
  4: {
    title: '爸爸的第一瓶奶',
    cover: 'fathers-bottle',
    text: '水温、水量都由冲奶机来定，爸爸只管抱好小满。',
    author: '小满爸爸',
    product: { name: '智能泡奶机', model: 'N75' },
  },
  5: {
    title: '背奶路上的小包',
    cover: 'milk-on-the-way',
    text: '两块冰袋、四个储奶瓶、一条毛巾，装得下一整天的口粮。',
  },
  6: {
    title: '外婆的摇篮曲',
    cover: 'grandmothers-song',
    text: '同一首歌，同一个时间，宝宝慢慢就懂得该睡了。',
  },
  7: { title: '洗澡时间', cover: 'bath-time', text: '水温 38 度，时间十分钟，先洗脸，最后洗头。' },
  8: { title: '第一口辅食', cover: 'first-spoon', text: '满六个月后，从一勺高铁米粉开始，稀一点，少一点。' },
}

const BANNERS = [
  { id: 1, contentId: 1, link: '' },
  { id: 2, contentId: 2, link: '' },
  { id: 3, contentId: null, link: '3' },
]
const HERO = 4
const ITEMS = [5, 6, 7, 8]

const coverOf = (c: Call, id: number) => pictureAddress(c, `/pictures/community/${POSTS[id].cover}.png`)

/** What the maker tells young families: banners, cards of the first page and the posts behind them. */
export const community: Resource = (app, world) => {
  const COMMUNITY = '/aep/app/community'

  app.get(`${COMMUNITY}/banners`, (c) => {
    caller(c, world())
    return ok(
      c,
      BANNERS.map((banner) => {
        const id = banner.contentId ?? Number(banner.link)
        return { ...banner, title: POSTS[id].title, cover: coverOf(c, id) }
      }),
    )
  })

  app.get(`${COMMUNITY}/explore`, (c) => {
    caller(c, world())
    const { title, text } = POSTS[HERO]
    return ok(c, {
      hero: { id: HERO, title, textContent: text, cover: coverOf(c, HERO) },
      items: ITEMS.map((id) => ({ id, cover: coverOf(c, id) })),
    })
  })

  app.get(`${COMMUNITY}/detail/:id`, (c) => {
    caller(c, world())
    const id = Number(c.req.param('id'))
    const post = POSTS[id]
    if (!post) return fail(c, NO_SUCH_POST, '内容不存在')
    const cover = coverOf(c, id)
    const common = {
      title: post.title,
      author: post.author ?? 'TAVEMI',
      cover,
      isLiked: false,
      likeCount: 12 + id * 7,
    }
    const detail: CommunityDetail = post.product
      ? {
          ...common,
          type: 1,
          productName: post.product.name,
          productModel: post.product.model,
          contentItems: [
            { tutorialTitle: post.title, tutorialText: post.text, mediaResources: [{ previewUrl: cover }] },
          ],
        }
      : { ...common, type: 2, activityContent: { bannerImages: [cover], textContent: post.text } }
    return ok(c, detail)
  })

  // A note at another service, as its web page.
  app.get('/notes/discovery/item/:id', (c) => {
    const post = POSTS[Number(c.req.param('id'))]
    if (!post) return c.notFound()
    return c.html(`<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${post.title}</title><body style="max-width:480px;margin:24px auto;padding:0 20px;font:17px/1.6 system-ui">
<img src="/pictures/community/${post.cover}.png" alt="" style="width:100%;border-radius:16px">
<h1 style="font-size:22px">${post.title}</h1><p style="white-space:pre-line">${post.text}</p>`)
  })
}
