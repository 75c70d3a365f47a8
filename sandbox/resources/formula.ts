/*
 * Keeps the formulas that each baby has had and works out how long each lasted, how many cans it
 * took and what it cost. A stage stores little more than its start and price; end, progress, cans
 * and cost are computed anew on each request from the baby's other stages, its birthday and the
 * world's clock. Adding, moving or deleting one stage can therefore change the figures of its
 * neighbour. The routes that take a stage's id reach it through one lookup, which also checks that
 * the baby is the caller's.
 */
import type { Dayjs } from 'dayjs'
import { type Call, caller, FORBIDDEN, fail, ok, Refusal, type Resource } from '../http.ts'
import type { Language } from '../language.ts'
import { local, timeText } from '../times.ts'
import type { World } from '../world.ts'
import { babies, firstBabies, ownBaby } from './babies.ts'
import { enveloped, isAmount, isMoment, isNumber, isText, shape } from './bodyChecks.ts'

/** A formula that a baby drinks for some time. */
interface Stage {
  id: number
  babyId: number
  formulaOrigin: string
  formulaBrand: string
  formulaType: string
  /** 1 to 4, printed on the can. */
  formulaStage: number
  image: string
  /**
   * Stages are sorted by comparing this as text, so it must keep a format in which text order is
   * time order.
   */
  stageStartTime: string
  /** Missing until somebody enters it. */
  stageEndTime?: string
  singleCanPrice: number
  /** 1 formula alone, 2 mixed, 3 breast milk. */
  currentFeedType: number
  nextFeedType: number
  /** Counted by a parent; replaces the estimate. */
  manualCanCount?: number
}

const MIXED = 2
/**
 * One can lasts a week when the baby drinks formula alone.
 */
const CANS_A_DAY = 1 / 7
/** Age in months at which the formula of each stage ends. */
const MADE_UNTIL = [6, 12, 36, 84]

class Formulas {
  all: Stage[] = []
  private readonly world: World
  private nextId = 1

  constructor(world: World) {
    this.world = world
    for (const { baby, days, formulas = [] } of firstBabies(world)) {
      // A formula with a start of 30 for a baby of 100 days began 70 days ago.
      for (const { from, brand, series, price } of formulas) {
        this.add({
          babyId: baby.id,
          formulaOrigin: '新西兰',
          formulaBrand: brand,
          formulaType: series,
          formulaStage: 1,
          image: '',
          stageStartTime: timeText(world.now() - (days - from) * 24 * 3600_000),
          singleCanPrice: price,
          currentFeedType: MIXED,
          nextFeedType: 1,
        })
      }
    }
  }

  /**
   * The id is set after the spread, so an id that came along with the stage can't replace the new
   * one.
   */
  add = (stage: Omit<Stage, 'id'>) => this.all.push({ ...stage, id: this.nextId++ })

  /**
   * Filtering makes a new array, so the sorting doesn't touch the stored order. The stages in it
   * are still the stored objects, which the search in span relies on.
   */
  of = (babyId: number) =>
    this.all
      .filter((stage) => stage.babyId === babyId)
      .sort((a, b) => a.stageStartTime.localeCompare(b.stageStartTime) || a.id - b.id)

  /** A stage without an end date lasts until the next one begins, or until the baby is too old for it. */
  span(stage: Stage) {
    const start = local(stage.stageStartTime)
    if (stage.stageEndTime) return { start, end: local(stage.stageEndTime) }
    const list = this.of(stage.babyId)
    // The stage is found by identity and must be a stored one. A copy would give index -1, and the
    // baby's first stage would pass for the next one.
    const next = list[list.indexOf(stage) + 1]
    if (next) return { start, end: local(next.stageStartTime) }
    const { birthday } = babies(this.world).all.find(({ id }) => id === stage.babyId)!
    // Stage 1 is entry 0, six months: for a birthday on 10 January it ends on 10 July.
    const outgrown = local(birthday).add(MADE_UNTIL[stage.formulaStage - 1], 'month')
    // If the baby had already outgrown the stage when it began, the end would lie before the
    // start, so six months are counted from the start instead.
    return { start, end: outgrown.isAfter(start) ? outgrown : start.add(6, 'month') }
  }

  /** The present day within the stage: its first day before it begins, its last one when it is over. */
  presentDay(stage: Stage) {
    // The end is applied first and the start last, so the result is never before the start.
    const { start, end } = this.span(stage)
    return local(Math.max(+start, Math.min(+end, this.world.now())))
  }

  /** Cans used so far, estimated in halves unless a parent has counted them. */
  cans(stage: Stage) {
    // Only whole days count. After 25 days of mixed feeding the estimate is 25 / 7 × 0.5 = 1.79
    // cans, which rounds to 2; with formula alone it is 3.57, which rounds to 3.5.
    const days = this.presentDay(stage).diff(local(stage.stageStartTime), 'day')
    const used = days * CANS_A_DAY * (stage.currentFeedType === MIXED ? 0.5 : 1)
    // A count of 0 is a count too and replaces the estimate; only a missing one doesn't.
    return stage.manualCanCount ?? Math.round(used * 2) / 2
  }

  /**
   * An arrow function, because the detail route hands it to map without its object. The result is
   * rounded to two decimals.
   */
  cost = (stage: Stage) => Math.round(this.cans(stage) * stage.singleCanPrice * 100) / 100
}

export const formulas = (world: World) => world.slice('formulas', () => new Formulas(world))

function ageAt(birthday: string, day: Dayjs, language: Language) {
  // Under one month the age is told in days: 20 days give "20 days", 45 days give "1 month". A day
  // before the birthday gives "0 days" rather than a negative age.
  const months = Math.max(0, day.diff(birthday, 'month'))
  const count = months || Math.max(0, day.diff(birthday, 'day'))
  if (language === 'zh') return months ? `${count}个月` : `${count}天`
  return `${count} ${months ? 'month' : 'day'}${count === 1 ? '' : 's'}`
}

/**
 * Accepts whole numbers from 1 up to the last one; the text "2" fails.
 */
const isOneOf = (last: number) => (value: unknown) =>
  Number.isInteger(value) && Number(value) >= 1 && Number(value) <= last
const isPrice = (value: unknown) => isNumber(value) && Number(value) > 0
const isCount = (value: unknown) => isAmount(value) && Number.isInteger(value)

/** The formulas that each baby has had, with the cans used and their cost. */
export const formulaArchive: Resource = (app, world) => {
  const ARCHIVE = '/aep/tavemi/app/babyFormulaArchive'

  /** A stage of one of the caller's own babies. */
  const findStage = (c: Call, id: unknown) => {
    // Ids from the address are text, hence the conversion. The stage is looked up among all babies
    // first, and the check of the baby then keeps a caller away from other families' stages.
    const { uid } = caller(c, world())
    const stage = formulas(world()).all.find((one) => one.id === Number(id))
    if (!stage) throw new Refusal(FORBIDDEN, '记录不存在')
    ownBaby(world(), uid, stage.babyId)
    return stage
  }

  app.post(ARCHIVE, async (c) => {
    const { uid } = caller(c, world())
    // The present feeding can be 1 or 2 only, as a stage always involves formula; breast milk
    // alone can only be what comes next.
    const stage = await enveloped(
      c,
      shape({
        babyId: isNumber,
        formulaOrigin: isText,
        formulaBrand: isText,
        formulaType: isText,
        formulaStage: isOneOf(4),
        image: isText,
        stageStartTime: isMoment,
        singleCanPrice: isPrice,
        currentFeedType: isOneOf(2),
        nextFeedType: isOneOf(3),
      }),
    )
    ownBaby(world(), uid, stage.babyId)
    formulas(world()).add(stage)
    return ok(c)
  })

  app.get(`${ARCHIVE}/:babyId`, (c) => {
    const baby = ownBaby(world(), caller(c, world()).uid, c.req.param('babyId'))
    const archive = formulas(world())
    const list = archive.of(baby.id).map((stage) => {
      const [{ start, end }, now] = [archive.span(stage), archive.presentDay(stage)]
      const label = (day: Dayjs) => day.format('YYYY.MM.DD')
      // The computed end replaces the stored one, so the app gets an end date even for an open
      // stage. The present day lies within the span, which keeps the progress between 0 and 100:
      // day 45 of 180 gives 25. A span of no length divides by 1 and gives 0.
      return {
        ...stage,
        formulaName: `${stage.formulaBrand} ${stage.formulaType}`,
        progressPercent: Math.round((100 * now.diff(start)) / (end.diff(start) || 1)),
        startDateLabel: label(start),
        currentDateLabel: label(now),
        endDateLabel: label(end),
        stageEndTime: timeText(+end),
        babyAgeLabel: ageAt(baby.birthday, start, c.get('language')),
      }
    })
    return ok(c, list)
  })
  app.get(`${ARCHIVE}/:babyId/detail`, (c) => {
    const stage = findStage(c, c.req.query('archiveId'))
    // The baby in the address must be the stage's own, even if the caller has both babies.
    if (stage.babyId !== Number(c.req.param('babyId'))) throw new Refusal(FORBIDDEN, '记录不存在')
    const archive = formulas(world())
    // The summary is about the one stage, the total about all stages of the baby.
    const costs = archive.of(stage.babyId).map(archive.cost)
    return ok(c, {
      summary: { canCount: archive.cans(stage), costAmount: archive.cost(stage) },
      totalCostAmount: costs.reduce((sum, cost) => sum + cost, 0),
    })
  })

  app.put(`${ARCHIVE}/:id`, async (c) => {
    const stage = findStage(c, c.req.param('id'))
    const times = await enveloped(c, shape({ stageStartTime: isMoment, stageEndTime: isMoment }))
    const { stageStartTime, stageEndTime } = times
    // The times are compared as text, so both need the same format with the year first. Equal
    // times are allowed.
    if (stageEndTime < stageStartTime) return fail(c, 504, '结束日期不能早于开始日期')
    // From now on the stage has an end of its own and no longer follows the start of the next one.
    Object.assign(stage, { stageStartTime, stageEndTime })
    return ok(c)
  })
  app.put(`${ARCHIVE}/:id/canCount`, async (c) => {
    const stage = findStage(c, c.req.param('id'))
    // The count stays fixed from here on: further days don't raise it, and the cost follows it.
    stage.manualCanCount = (await enveloped(c, shape({ manualCanCount: isCount }))).manualCanCount
    return ok(c)
  })
  app.delete(`${ARCHIVE}/:id`, (c) => {
    const stage = findStage(c, c.req.param('id'))
    const archive = formulas(world())
    // If the stage before this one has no end date, it now lasts until the stage after.
    archive.all = archive.all.filter((one) => one !== stage)
    return ok(c)
  })
}
