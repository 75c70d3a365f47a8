/*
 * Stores the babies' measurements and derives from them the overview, the curve and the texts that
 * the app shows. Only the measurements are kept; everything else is computed on request from one
 * baby's list, which must be sorted by date because interpolation and comparison look at
 * neighbours in it. The query's type selects a metric, and the metric names the field to read, so
 * the same functions serve weight, height and head size. Routes that take a record's id or a baby
 * check first that the baby is the caller's.
 */
import dayjs from 'dayjs'
import type { GrowthFields } from '../../src/services/rest/babies.ts'
import { type Call, caller, FORBIDDEN, ok, Refusal, type Resource } from '../http.ts'
import type { Language } from '../language.ts'
import { local } from '../times.ts'
import type { World } from '../world.ts'
import { firstBabies, ownBaby } from './babies.ts'
import { enveloped, isDay, isNumber, shape } from './bodyChecks.ts'
import { page } from './deviceLogs.ts'
import { thinking } from './feedings.ts'

interface Measures {
  weight: number
  height: number
  headCircumference: number
}
interface GrowthRecord extends Measures {
  id: number
  babyId: number
  /** "YYYY-MM-DD" */
  measureDate: string
}

/** Measurements of the families' babies: age in days, weight in kilograms, height and head size in centimetres. */
const GROWN = [
  [1, 3.3, 50, 34.1],
  [42, 4.6, 55.2, 37.2],
  [70, 5.6, 58.6, 38.8],
  [98, 6.3, 61.2, 39.9],
  [126, 6.9, 63.4, 40.8],
]

class Growth {
  all: GrowthRecord[] = []
  private nextId = 1

  constructor(world: World) {
    for (const { baby, days } of firstBabies(world)) {
      // The rows are in order of age, so the first one beyond the baby's age ends the loop. A baby
      // of 100 days gets the rows for 1, 42, 70 and 98 days, and the one for day 42 is dated 58
      // days ago.
      for (const [age, weight, height, headCircumference] of GROWN) {
        if (age > days) break
        const measureDate = local(world.now() - (days - age) * 24 * 3600_000).format('YYYY-MM-DD')
        this.add({ babyId: baby.id, weight, height, headCircumference, measureDate })
      }
    }
  }

  /**
   * Each record gets a fresh id, which also orders measurements of the same day.
   */
  add = (record: Omit<GrowthRecord, 'id'>) => this.all.push({ ...record, id: this.nextId++ })

  /** A baby's measurements, the oldest first. */
  of = (babyId: number) =>
    this.all
      .filter((record) => record.babyId === babyId)
      .sort((a, b) => a.measureDate.localeCompare(b.measureDate) || a.id - b.id)
}

export const growthRecords = (world: World) => world.slice('growth', () => new Growth(world))

/**
 * The keys are the numbers that the app sends as the type; "of" is the field of a measurement that
 * holds the value.
 */
const METRICS = {
  1: { of: 'weight', unit: 'kg', zh: '体重', en: 'weight' },
  2: { of: 'height', unit: 'cm', zh: '身高', en: 'height' },
  3: { of: 'headCircumference', unit: 'cm', zh: '头围', en: 'head size' },
} as const
type Metric = (typeof METRICS)[keyof typeof METRICS]

/**
 * Two decimals remove the noise of binary fractions: 6.3 - 5.6 gives 0.7000000000000002 and
 * becomes 0.7.
 */
const rounded = (value: number) => Math.round(value * 100) / 100

/** The value on a day between two measurements, interpolated; undefined before the first one. */
function at(list: GrowthRecord[], { of }: Metric, day: dayjs.Dayjs) {
  // Finds the first measurement after the day. With none, the last value still holds, or undefined
  // for an empty list; if it is the very first, nothing is known yet for that day.
  const next = list.findIndex(({ measureDate }) => dayjs(measureDate).isAfter(day))
  if (next < 0) return list.at(-1)?.[of]
  if (!next) return undefined
  const [from, to] = [list[next - 1], list[next]]
  // The share of the way from one measurement to the next. With 5.6 kg on day 70 and 6.3 kg on day
  // 98, day 84 is halfway and gives 5.95 kg. The divisor can't be 0, because the second date is
  // after the day and the first is not.
  const part = day.diff(from.measureDate) / dayjs(to.measureDate).diff(from.measureDate)
  return from[of] + part * (to[of] - from[of])
}

/** The growth in the month before the last measurement, and in the month before that. */
function overview(list: GrowthRecord[], metric: Metric) {
  // The months are counted back from the last measurement, not from today. For an empty list this
  // becomes the present day, but no value is found for it, so the figures are null and the trend
  // is unknown.
  const last = dayjs(list.at(-1)?.measureDate)
  const [now, before, earlier] = [0, 1, 2].map((months) => at(list, metric, last.subtract(months, 'month')))
  // Null tells the app that the measurements don't reach back far enough, which differs from a
  // growth of 0.
  const growthBetween = (to?: number, from?: number) =>
    to === undefined || from === undefined ? null : rounded(to - from)
  const [monthGrowth, lastMonthGrowth] = [growthBetween(now, before), growthBetween(before, earlier)]
  // How this month's growth compares with the last one's: 0.6 after 1.0 is 0.6 and steady, 0.4
  // after 1.0 is slow, 1.6 after 1.0 is fast. Exactly 0.5 and 1.5 are still steady. A division by
  // zero does no harm, since the trend is unknown unless the former growth is above 0.
  const pace = (monthGrowth ?? 0) / (lastMonthGrowth ?? 0)
  const growthTrend =
    monthGrowth === null || !(Number(lastMonthGrowth) > 0)
      ? 'unknown'
      : pace > 1.5
        ? 'fast'
        : pace < 0.5
          ? 'slow'
          : 'steady'
  return { currentValue: now ?? null, monthGrowth, lastMonthGrowth, growthTrend }
}

const comparison = (record: Measures, former: Measures, language: Language) =>
  Object.values(METRICS)
    .map((metric) => {
      // The plus sign is added by hand, also for 0, while a negative number brings its own sign.
      // The rows for days 70 and 98 give "weight +0.7 kg, height +2.6 cm, head size +1.1 cm".
      const more = rounded(record[metric.of] - former[metric.of])
      return `${metric[language]} ${more < 0 ? '' : '+'}${more} ${metric.unit}`
    })
    .join(language === 'zh' ? '，' : ', ')

function analyseRecord(record: GrowthRecord, former: GrowthRecord | undefined, language: Language) {
  if (!former) {
    return language === 'zh'
      ? '这是宝宝的第一次测量，已经为成长曲线留下起点。以后每月测量一次，就能看到变化。'
      : 'This is your baby’s first measurement, and the start of the curve. Once a month is often enough to see it grow.'
  }
  const changes = comparison(record, former, language)
  return language === 'zh'
    ? `和 ${former.measureDate} 相比：${changes}。每个宝宝都有自己的节奏，继续记录就好。`
    : `Since ${former.measureDate}: ${changes}. Every baby has a pace of its own: just keep measuring.`
}

function analyseMetric(list: GrowthRecord[], metric: Metric, language: Language) {
  // A single measurement is too little for an analysis.
  if (list.length < 2) return ''
  // Only the first and last measurements count for the change; those between them add to the
  // number of measurements alone.
  const [first, last] = [list[0], list[list.length - 1]]
  const more = rounded(last[metric.of] - first[metric.of])
  return language === 'zh'
    ? `从 ${first.measureDate} 到 ${last.measureDate} 测量了 ${list.length} 次，${metric.zh}从 ${first[metric.of]} ${metric.unit} 变为 ${last[metric.of]} ${metric.unit}（${more < 0 ? '' : '+'}${more}）。看整条曲线的走向，比看某一次的数字更重要。`
    : `${list.length} measurements from ${first.measureDate} to ${last.measureDate}: the ${metric.en} went from ${first[metric.of]} to ${last[metric.of]} ${metric.unit}. The whole curve tells more than any single number.`
}

const isMeasure = (value: unknown) => isNumber(value) && (value as number) > 0

/** The measurements of each baby, with the curves, figures and texts that come from them. */
export const growth: Resource = (app, world) => {
  const GROWTH = '/aep/tavemi/app/baby/growth'
  // The type check ties these names to the app's own fields: a field that is added there without a
  // check here doesn't compile. The list also decides what is copied from a body into a record.
  const fields = {
    babyId: isNumber,
    weight: isMeasure,
    height: isMeasure,
    headCircumference: isMeasure,
    measureDate: isDay,
  } satisfies Record<keyof GrowthFields, unknown>
  /** The fields of a measurement in a call's body. */
  const measurement = (body: any) =>
    Object.fromEntries(Object.keys(fields).map((name) => [name, body[name]])) as Omit<GrowthRecord, 'id'>

  /** A record of one of the caller's own babies. */
  const findRecord = (c: Call, id: unknown) => {
    const { uid } = caller(c, world())
    // Looks through the records of all babies, so the check of the baby after it is what keeps
    // other families' records out of reach.
    const record = growthRecords(world()).all.find((one) => one.id === Number(id))
    if (!record) throw new Refusal(FORBIDDEN, '记录不存在')
    ownBaby(world(), uid, record.babyId)
    return record
  }
  /** The baby and the metric that a call asks for. */
  const readQuery = (c: Call) => {
    const baby = ownBaby(world(), caller(c, world()).uid, c.req.query('babyId'))
    // A missing type or one that isn't 1, 2 or 3 finds no metric and is refused.
    const metric = METRICS[Number(c.req.query('type')) as keyof typeof METRICS]
    if (!metric) throw new Refusal(400, '请求格式不正确')
    return { baby, metric, list: growthRecords(world()).of(baby.id) }
  }

  app.post(`${GROWTH}/record/add`, async (c) => {
    const { uid } = caller(c, world())
    // Only the known fields are picked from the body, so nothing else in it ends up in the record.
    const measured = measurement(await enveloped(c, shape(fields)))
    ownBaby(world(), uid, measured.babyId)
    growthRecords(world()).add(measured)
    return ok(c)
  })
  app.post(`${GROWTH}/record/edit`, async (c) => {
    const body = await enveloped(c, shape({ ...fields, id: isNumber }))
    const record = findRecord(c, body.id)
    // A record can't be moved to another baby by editing it.
    if (record.babyId !== body.babyId) throw new Refusal(FORBIDDEN, '记录不存在')
    // Changes the stored record in place. The id isn't among the picked fields and stays as it is.
    Object.assign(record, measurement(body))
    return ok(c)
  })
  app.post(`${GROWTH}/record/delete`, (c) => {
    const record = findRecord(c, c.req.query('id'))
    const growth = growthRecords(world())
    growth.all = growth.all.filter((one) => one !== record)
    return ok(c)
  })
  app.post(`${GROWTH}/record/list`, async (c) => {
    const { uid } = caller(c, world())
    const wanted = await enveloped(c, shape({ babyId: isNumber, currentPage: isNumber, pageSize: isNumber }))
    const list = growthRecords(world()).of(ownBaby(world(), uid, wanted.babyId).id)
    // The list is a new array on each call, so turning it round for the newest first doesn't
    // disturb the stored records.
    return ok(c, page(list.reverse(), { current: wanted.currentPage, size: wanted.pageSize }))
  })

  app.get(`${GROWTH}/overview`, (c) => {
    const { list, metric } = readQuery(c)
    return ok(c, overview(list, metric))
  })
  app.get(`${GROWTH}/curve`, (c) => {
    const { list, metric, baby } = readQuery(c)
    // The age is in whole months, so a baby born on 10 January is at month 1 on 21 February.
    // Counting from the start of the birthday matters because a measurement has no time of day: a
    // birth in the afternoon would otherwise delay each month by a day.
    const babyData = list
      .map((record) => ({
        ageMonth: dayjs(record.measureDate).diff(dayjs(baby.birthday).startOf('day'), 'month'),
        value: record[metric.of],
      }))
      .filter(({ ageMonth }) => ageMonth >= 0)
    return ok(c, { babyData })
  })
  app.get(`${GROWTH}/ai-analysis`, async (c) => {
    const { list, metric } = readQuery(c)
    await thinking()
    return ok(c, analyseMetric(list, metric, c.get('language')))
  })
  app.get(`${GROWTH}/record/ai-analysis`, async (c) => {
    const record = findRecord(c, c.req.query('recordId'))
    const list = growthRecords(world()).of(record.babyId)
    await thinking()
    // For the first measurement the index is -1, which gives undefined and leads to the text about
    // a first measurement. The list was taken before the wait, so the record is in it even if it
    // is deleted meanwhile.
    return ok(c, analyseRecord(record, list[list.indexOf(record) - 1], c.get('language')))
  })
}
