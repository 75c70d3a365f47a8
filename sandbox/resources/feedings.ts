/*
 * Lists, analyses, edits and deletes the feedings of an account's babies, and takes in those
 * entered by hand. There is no separate store: a feeding is a maker's record that names a baby, so
 * the routes read and change the maker records directly. Each route narrows the records to the
 * caller's own babies, either by selecting from that set or by checking the baby first. Records
 * are turned into the app's form only on the way out.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../appliances/appliances.ts'
import { caller, FORBIDDEN, ok, Refusal, type Resource } from '../http.ts'
import type { Language } from '../language.ts'
import { timeText } from '../times.ts'
import type { World } from '../world.ts'
import { babies, ownBaby } from './babies.ts'
import { enveloped, isAmount, isMoment, isNumber, isText, listOf, optional, shape } from './bodyChecks.ts'
import { page, timeOf } from './deviceLogs.ts'
import { BOTTLE, type Brewing, makerRecords } from './makerRecords.ts'
import { isFrom, within } from './records.ts'

const reportTime = ({ time }: Brewing) => timeText(time)

/** All feedings of an account's babies: bottles that a maker poured for them, and those entered by hand. */
export const feedingsOf = (world: World, uid: string) => {
  const own = new Set(
    babies(world)
      .of(uid)
      .map(({ id }) => id),
  )
  // Records without a baby are dropped here, as are those of other accounts' babies. The product
  // key is taken from the record if it has one, otherwise from the appliance with that serial
  // number; it stays undefined when neither knows it.
  return makerRecords(world)
    .all()
    .filter(({ babyId }) => babyId !== undefined && own.has(babyId))
    .map((feeding) => ({
      feeding,
      sno: feeding.sno,
      productKey: feeding.productKey ?? appliances(world).bySno(feeding.sno)?.productKey,
    }))
}

/**
 * The serial number decides the source: 2 for a feeding from a maker, 1 for one entered by hand. A
 * record without a type counts as a bottle, and the filter by type below assumes the same.
 */
const asRecord = ({ feeding, sno, productKey }: ReturnType<typeof feedingsOf>[number]) => ({
  id: feeding.id,
  babyId: feeding.babyId,
  feedType: feeding.type ?? BOTTLE,
  reportTime: reportTime(feeding),
  waterOutput: feeding.wateryield,
  remark: feeding.remark,
  source: sno ? 2 : 1,
  productKey,
})

const analyse = (list: Brewing[], language: Language) => {
  // A single bottle is too little for an analysis.
  if (list.length < 2) return ''
  // Bottles of 90, 120 and 120 ml give a total of 330 and an average of 110, rounded to whole
  // millilitres.
  const total = list.reduce((sum, { wateryield }) => sum + wateryield, 0)
  const each = Math.round(total / list.length)
  return language === 'zh'
    ? `这段时间宝宝喝了 ${list.length} 次奶，共 ${total} ml，平均每次 ${each} ml。胃口很稳定，按宝宝的节奏继续就好。`
    : `Your baby drank ${list.length} times, ${total} ml in all and about ${each} ml each time. That is a steady appetite: keep following your baby’s rhythm.`
}
/** Waits as long as the AI takes for an analysis. */
export const thinking = () => wait(1200)

/** The feedings of each baby, and the AI's analysis of them. */
export const feedings: Resource = (app, world) => {
  const FEED = '/aep/tavemi/app/babyFeed'
  const filter = {
    babyId: isNumber,
    feedType: isNumber,
    snoList: listOf(isText),
    startTime: isNumber,
    endTime: isNumber,
  }
  const key = { id: isNumber, reportTime: isText, babyId: isNumber }

  // A feedType of 0 means all types. What remains of the request after the named fields is the
  // time range. The newest feeding comes first, and of two at the same time the one with the
  // higher id, so pages keep a fixed order.
  const findFeedings = (uid: string, { babyId, feedType, snoList, ...range }: any) =>
    feedingsOf(world(), uid)
      .filter(({ feeding }) => feeding.babyId === babyId && within(range)(feeding))
      .filter(({ feeding }) => !feedType || (feeding.type ?? BOTTLE) === feedType)
      .filter(isFrom(snoList))
      .sort((a, b) => b.feeding.time - a.feeding.time || b.feeding.id - a.feeding.id)

  // Id, baby and time must all match, the time as the text that the list gave out. The result is
  // the stored record and not a copy: editing assigns to it, and deleting looks for this very
  // object.
  const findFeeding = (uid: string, { id, reportTime: time, babyId }: any) => {
    const known = feedingsOf(world(), uid).find(
      ({ feeding }) => feeding.id === id && feeding.babyId === babyId && reportTime(feeding) === time,
    )
    if (!known) throw new Refusal(FORBIDDEN, '记录不存在')
    return known.feeding
  }

  app.post(`${FEED}/list`, async (c) => {
    const { uid } = caller(c, world())
    const paging = { currentPage: isNumber, pageSize: isNumber }
    const { currentPage, pageSize, ...wanted } = await enveloped(c, shape({ ...filter, ...paging }))
    return ok(c, page(findFeedings(uid, wanted).map(asRecord), { current: currentPage, size: pageSize }))
  })
  app.post(`${FEED}/ai-analysis`, async (c) => {
    const { uid } = caller(c, world())
    const wanted = await enveloped(c, shape({ ...filter, analysisDimension: isNumber }))
    // The feedings are picked before the wait, so one that is added meanwhile isn't counted.
    const list = findFeedings(uid, wanted).map(({ feeding }) => feeding)
    await thinking()
    return ok(c, analyse(list, c.get('language')))
  })
  app.post(`${FEED}/edit`, async (c) => {
    const { uid } = caller(c, world())
    const changes = { waterOutput: optional(isAmount), remark: optional(isText) }
    const { waterOutput, remark, ...wanted } = await enveloped(c, shape({ ...key, ...changes }))
    const feeding = findFeeding(uid, wanted)
    // A field left out of the request keeps its old value; this also holds for the remark.
    feeding.wateryield = waterOutput ?? feeding.wateryield
    feeding.remark = remark ?? feeding.remark
    return ok(c)
  })
  app.post(`${FEED}/delete`, async (c) => {
    const { uid } = caller(c, world())
    const feeding = findFeeding(uid, await enveloped(c, shape(key)))
    return ok(
      c,
      makerRecords(world()).remove((one) => one === feeding),
    )
  })
  app.post('/aep/tavemi/appdataSata/foam/addManual', async (c) => {
    const { uid } = caller(c, world())
    const fields = { babyId: isNumber, type: isNumber, logDate: isMoment, waterOutput: isAmount }
    const { logDate, waterOutput, babyId, type, remark } = await enveloped(
      c,
      shape({ ...fields, remark: optional(isText) }),
    )
    // This comes before the write so that no feeding is stored for a baby that isn't the caller's.
    ownBaby(world(), uid, babyId)
    const time = timeOf(logDate, world().now())
    // No serial number is written, and that is what marks the feeding as entered by hand.
    makerRecords(world()).write({ babyId, type, remark, wateryield: waterOutput, time })
    return ok(c)
  })
}
