/*
 * Serves the community pages from a fixed set of posts, with likes and views kept in memory for
 * each world. The handlers under COMMUNITY identify the caller first, then take posts from the
 * shared store and pass them through wordsOf, which picks the texts and pictures of the caller's
 * language. Lists, suggestions and searches all start from listed, while banners and the first
 * page name their posts by number. Likes and views change only through the two POST routes and
 * show up in the counts of later lists and details.
 */
import type { CommunityDetailRecord } from '../../src/services/rest/explore.ts'
import { categories, posts } from '../families/guides.ts'
import type { Post } from '../families/posts.ts'
import { type Call, caller, fail, ok, type Resource } from '../http.ts'
import type { World } from '../world.ts'
import { page } from './deviceLogs.ts'
import { pictureAddress } from './pictures.ts'

const NO_SUCH_POST = 1500001

/**
 * A banner without a contentId names its post in link instead: the last one has null there, so its
 * title and cover come from post Number('3'), which is 3.
 */
const BANNERS = [
  { id: 1, contentId: 1, link: '' },
  { id: 2, contentId: 2, link: '' },
  { id: 3, contentId: null, link: '3' },
]
const HERO = 4
const ITEMS = [5, 6, 7, 8]
/** Numbers by which the app asks for lists of posts. */
const TYPES: Partial<Record<Post['kind'], number>> = { guide: 1, activity: 2, brand: 3 }
/**
 * Types of a detail record, which differ from the numbers in TYPES: a brand post has type 3 in
 * lists but ACTIVITY, 2, in its detail.
 */
const TUTORIAL = 1
const ACTIVITY = 2
const SUGGESTIONS = 8

/** The posts, who liked them and how often they were opened. */
class Community {
  /**
   * A copy of the record, so that adding or removing an entry here leaves the imported one as it
   * is. The post objects themselves are shared.
   */
  readonly posts: Record<number, Post> = { ...posts }
  /**
   * The numbers of the liked posts, by account.
   */
  private readonly likes = new Map<string, Set<number>>()
  private readonly views = new Map<number, number>()

  isLiked = (uid: string, id: number) => this.likes.get(uid)?.has(id) ?? false

  /**
   * Liking twice counts once and taking back a like that isn't there changes nothing, because each
   * account has a set of post numbers.
   */
  like(uid: string, id: number, isLike: boolean) {
    const own = this.likes.get(uid) ?? new Set()
    this.likes.set(uid, own)
    if (isLike) own.add(id)
    else own.delete(id)
  }

  view(id: number) {
    this.views.set(id, (this.views.get(id) ?? 0) + 1)
  }

  /**
   * Adds what happened in this world to a fixed base that depends on the number of the post. Post
   * 3 with two likes and one view gets 12 + 21 + 2 = 35 likes and 970 + 39 + 1 = 1010 views.
   */
  counts(id: number) {
    const own = [...this.likes.values()].filter((liked) => liked.has(id)).length
    return { likeCount: 12 + id * 7 + own, viewCount: 970 + id * 13 + (this.views.get(id) ?? 0) }
  }
}

export const communityOf = (world: World) => world.slice('community', () => new Community())

/** A post in the caller's language. */
function wordsOf(c: Call, { title, text, author, cover, tall, goods, model = '' }: Post) {
  const language = c.get('language')
  // The category is the first one that has the post's model as a key. When none has it, category
  // and productName stay undefined, and the readers of these fields have to allow for that.
  const category = categories.find(({ models }) => model in models)
  const picture = (name: string) => pictureAddress(c, `/pictures/community/${name}.png`)
  return {
    title: title[language],
    text: text[language],
    author: author?.[language] ?? 'TAVEMI',
    cover: picture(cover[language]),
    thumb: picture(tall ?? cover[language]),
    goods: goods && picture(goods[language]),
    category: category && { id: category.id, name: category.name[language] },
    productName: category?.models[model][language],
  }
}

/** The brand's posts for young families: banners and cards of the first page, lists and single posts. */
export const community: Resource = (app, world) => {
  const COMMUNITY = '/aep/app/community'
  const stored = () => communityOf(world())

  /** The posts of the lists, the newest first. */
  const listed = (c: Call) =>
    Object.entries(stored().posts)
      .flatMap(([id, post]) => {
        // Kinds without a number in TYPES, such as offer, give an empty array here and so drop out
        // of the lists. Their details can still be opened by number. Integer keys come in
        // ascending order, so the reversal below puts the highest number first.
        const type = TYPES[post.kind]
        return type ? [{ id: Number(id), type, model: post.model, ...wordsOf(c, post) }] : []
      })
      .reverse()
  // Matches a part of any of these words, regardless of case and of spaces around the keyword. An
  // empty keyword matches every post, since each title contains it.
  const finds = (keyword: string) => (post: ReturnType<typeof listed>[number]) =>
    [post.title, post.text, post.category?.name, post.productName, post.model].some((words) =>
      words?.toLowerCase().includes(keyword.trim().toLowerCase()),
    )

  app.get(`${COMMUNITY}/banners`, (c) => {
    caller(c, world())
    return ok(
      c,
      BANNERS.map((banner) => {
        const { title, cover } = wordsOf(c, posts[banner.contentId ?? Number(banner.link)])
        return { ...banner, title, cover }
      }),
    )
  })

  app.get(`${COMMUNITY}/explore`, (c) => {
    caller(c, world())
    const { title, text, cover } = wordsOf(c, posts[HERO])
    return ok(c, {
      hero: { id: HERO, title, textContent: text, cover },
      items: ITEMS.map((id) => ({ id, cover: wordsOf(c, posts[id]).cover })),
    })
  })

  app.get(`${COMMUNITY}/categories`, (c) => {
    caller(c, world())
    const language = c.get('language')
    return ok(
      c,
      categories.map(({ id, name, models }) => ({
        id,
        name: name[language],
        children: Object.entries(models).map(([model, words]) => ({
          name: model,
          productName: words[language],
        })),
      })),
    )
  })

  app.get(`${COMMUNITY}/suggestions`, (c) => {
    caller(c, world())
    // A post can match by its text, category or product, so a suggested title need not contain the
    // keyword itself.
    const titles = listed(c).filter(finds(c.req.query('keyword') ?? ''))
    return ok(
      c,
      titles.slice(0, SUGGESTIONS).map(({ title }) => title),
    )
  })

  app.get(`${COMMUNITY}/list/:pageNum/:pageSize`, (c) => {
    const { uid } = caller(c, world())
    const { type, categoryId, productModel, keyword = '' } = c.req.query()
    // Each filter lets everything pass when its parameter is absent, and those given must all
    // match. Query values are strings, hence the conversion of type and categoryId before the
    // strict comparison.
    const list = listed(c)
      .filter((post) => !type || post.type === Number(type))
      .filter((post) => !categoryId || post.category?.id === Number(categoryId))
      .filter((post) => !productModel || post.model === productModel)
      .filter(finds(keyword))
      .map(({ id, type, title, author, thumb }) => ({
        ...{ id, type, title, author, cover: thumb },
        ...stored().counts(id),
        isLiked: stored().isLiked(uid, id),
      }))
    const [current, size] = [c.req.param('pageNum'), c.req.param('pageSize')].map(Number)
    return ok(c, page(list, { current, size }))
  })

  app.get(`${COMMUNITY}/detail/:id`, (c) => {
    const { uid } = caller(c, world())
    const id = Number(c.req.param('id'))
    // A number that isn't in the record, or text that converts to NaN, finds nothing and is
    // answered as a missing post.
    const post = stored().posts[id]
    if (!post) return fail(c, NO_SUCH_POST, '内容不存在')
    const { title, author, cover, thumb, goods, text, productName } = wordsOf(c, post)
    const { origin } = new URL(c.req.url)
    // The link of an offer leads to a shop page on the host that the request came to; the other
    // kinds carry just their own number as text.
    const common = {
      ...{ title, author, cover },
      isLiked: stored().isLiked(uid, id),
      likeCount: stored().counts(id).likeCount,
      link: post.kind === 'offer' ? `${origin}/shop/v2/goods/${id}` : `${id}`,
    }
    const clip = post.clip && { previewUrl: cover, resourceUrl: `${origin}/clips/${post.clip}.mp4` }
    // Guides put their text and clip into a single content item. The other kinds show pictures
    // above the text: the thumb and the goods if there are goods, else cover and thumb, where the
    // set avoids showing one picture twice when the post has no tall version.
    const detail: CommunityDetailRecord =
      post.kind === 'guide'
        ? {
            ...common,
            type: TUTORIAL,
            productName,
            productModel: post.model,
            contentItems: [{ tutorialTitle: '', tutorialText: text, mediaResources: clip ? [clip] : [] }],
          }
        : {
            ...common,
            type: ACTIVITY,
            activityContent: {
              bannerImages: goods ? [thumb, goods] : [...new Set([cover, thumb])],
              textContent: text,
            },
          }
    return ok(c, detail)
  })

  app.post(`${COMMUNITY}/view/:id`, (c) => {
    caller(c, world())
    stored().view(Number(c.req.param('id')))
    return ok(c)
  })

  app.post(`${COMMUNITY}/like/:id`, (c) => {
    const { uid } = caller(c, world())
    const id = Number(c.req.param('id'))
    if (!stored().posts[id]) return fail(c, NO_SUCH_POST, '内容不存在')
    // Only the exact text true adds a like; another value, or none, takes it away.
    stored().like(uid, id, c.req.query('isLike') === 'true')
    return ok(c)
  })

  // Stands in for the web page of a post at another service.
  app.get('/notes/discovery/item/:id', (c) => {
    const post = stored().posts[Number(c.req.param('id'))]
    if (!post) return c.notFound()
    const { title, text, cover } = wordsOf(c, post)
    return c.html(`<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title><body style="max-width:480px;margin:24px auto;padding:0 20px;font:17px/1.6 system-ui">
<img src="${cover}" alt="" style="width:100%;border-radius:16px">
<h1 style="font-size:22px">${title}</h1><p style="white-space:pre-line">${text.replaceAll('\\n', '\n')}</p>`)
  })
}
