/*
 * Holds the notices of all accounts in one list and the settings in a map by uid. Other modules
 * can reach the same store through `notices` and add to it, while the routes read and change only
 * the caller's own entries. Marking as read works because the filtered lists hold the stored
 * objects themselves, not copies.
 */
import type { NoticeMessage, UserNoticeSetting } from '../../src/services/rest/messages.ts'
import { caller, ok, type Resource, readBody } from '../http.ts'
import { timeText } from '../times.ts'
import type { World } from '../world.ts'

type Notice = NoticeMessage & { uid: string }

/** The notices to all accounts, the newest first. */
class Notices {
  private all: Notice[] = []
  private readonly settings = new Map<string, UserNoticeSetting>()
  private readonly world: World
  private lastId = 0

  constructor(world: World) {
    this.world = world
  }

  /**
   * Ids are counted over all accounts, starting at 1.
   */
  newId = () => ++this.lastId

  /**
   * `hoursAgo` changes only the time text, not the place in the list: 2 takes 7,200,000 ms off,
   * yet the notice still goes to the front. To keep the order right, add older notices first.
   * `fields` is spread last and so can override any default, even `id` or `ctime`.
   */
  add(uid: string, fields: Partial<NoticeMessage>, hoursAgo = 0) {
    this.all.unshift({
      uid,
      id: this.newId(),
      title: '',
      msgContent: '',
      ctime: timeText(this.world.now() - hoursAgo * 3600_000),
      read: false,
      noticeType: 1,
      msgType: 3,
      type: 0,
      result: 0,
      ...fields,
    })
  }

  /**
   * The array is new but its notices are the stored ones, so setting `read` on them lasts.
   */
  of = (uid: string) => this.all.filter((notice) => notice.uid === uid)

  remove(uid: string, ids: number[]) {
    // Another account's notice stays even if its id is in the list.
    this.all = this.all.filter((notice) => notice.uid !== uid || !ids.includes(notice.id))
  }

  /**
   * The defaults are stored on first use, so a caller can change the returned object directly and
   * the change is kept. The hours 22 to 7 are filled in although `doNotDisturb` starts as off.
   */
  settingOf(uid: string) {
    const known = this.settings.get(uid)
    if (known) return known
    const setting: UserNoticeSetting = {
      alarmMsg: true,
      deviceMsg: true,
      errorMsg: true,
      linkMsg: true,
      doNotDisturb: false,
      jgDoNotDisturb: false,
      beginHour: 22,
      beginMinute: 0,
      endHour: 7,
      endMinute: 0,
      zone: null,
    }
    this.settings.set(uid, setting)
    return setting
  }
}

export const notices = (world: World) => world.slice('notices', () => new Notices(world))

/** Each account's notices, and its settings for them. */
export const userNotices: Resource = (app, world) => {
  const NOTICES = '/aep/app/user/notices'

  app.get(`${NOTICES}/setting`, (c) => ok(c, notices(world()).settingOf(caller(c, world()).uid)))
  app.put(`${NOTICES}/setting`, async (c) => {
    // Only the fields in the body change; the rest keep their values or defaults.
    Object.assign(notices(world()).settingOf(caller(c, world()).uid), await readBody(c))
    return ok(c)
  })

  /** The account's notices, those of one appliance or of one scene if the query names it. */
  const noticesFor = (
    uid: string,
    { productKey, pk = productKey, mac, sceneId }: Partial<Record<string, string>>,
  ) =>
    notices(world())
      .of(uid)
      .filter((notice) => !mac || (notice.mac === mac && notice.pk === pk))
      .filter((notice) => !sceneId || notice.sceneId === Number(sceneId))

  // A `mac` in the query must match together with the product key, which may come as `pk` or as
  // `productKey`. Without `mac` and `sceneId` the whole list is returned, and `uid` is left out of
  // each notice.
  app.get(NOTICES, (c) => {
    const list = noticesFor(caller(c, world()).uid, c.req.query())
    return ok(
      c,
      list.map(({ uid: _uid, ...notice }) => notice),
    )
  })
  app.put(`${NOTICES}/read`, (c) => {
    // Takes the same query as the list, so a request without one marks all of the account's
    // notices.
    for (const notice of noticesFor(caller(c, world()).uid, c.req.query())) notice.read = true
    return ok(c)
  })
  // An id that the account doesn't have changes nothing and is still answered with success.
  app.put(`${NOTICES}/:id/read`, (c) => {
    const list = notices(world()).of(caller(c, world()).uid)
    for (const notice of list) if (notice.id === Number(c.req.param('id'))) notice.read = true
    return ok(c)
  })
  app.delete(NOTICES, async (c) => {
    const { uid } = caller(c, world())
    // The body is itself the list of ids, which must be numbers to match.
    notices(world()).remove(uid, await readBody(c))
    return ok(c)
  })
}
