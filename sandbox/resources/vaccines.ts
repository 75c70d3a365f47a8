/*
 * Keeps a list of planned doses for each baby and answers the app's calls to read and change it. A
 * plan is filled with the free doses when it is first asked for; paid doses are added and removed
 * by request. A planned dose counts as given once it has an injection date. Due dates and the
 * current stage are worked out on each call from the birthday and the world's time, so they are
 * not stored. The routes reach a plan through `ownBaby`, with the caller's uid.
 */
import dayjs from 'dayjs'
import { type Call, caller, FORBIDDEN, ok, Refusal, type Resource } from '../http.ts'
import type { Language } from '../language.ts'
import type { World } from '../world.ts'
import { type Baby, firstBabies, ownBaby } from './babies.ts'
import { enveloped, isDay, isNumber, isText, listOf, shape } from './bodyChecks.ts'
import { doses, labelOfMonths, type VaccineDose } from './vaccineDoses.ts'

interface PlannedDose {
  id: number
  babyId: number
  dose: VaccineDose
  /** "YYYY-MM-DD"; missing until the dose was given. */
  injectionDate?: string
  remark: string
}

/** The vaccination plan of each baby: all free doses, and the paid ones that were added. */
class Plans {
  /**
   * By baby id. A missing entry means that the plan has not been asked for yet, which differs from
   * an empty list.
   */
  private readonly plans = new Map<number, PlannedDose[]>()
  private nextId = 1

  constructor(world: World) {
    for (const { baby, days } of firstBabies(world)) {
      if (days < 0) continue
      // The first babies were given each dose two days after it was due.
      for (const planned of this.of(baby)) {
        // `due` is a constant declared below this class, so no `Plans` may be built while the
        // module is still loading.
        const given = due(baby, planned.dose).add(2, 'day')
        // A dose due three days ago counts as given yesterday. One due yesterday would be given
        // tomorrow, so it stays open.
        if (given.valueOf() < world.now()) planned.injectionDate = given.format('YYYY-MM-DD')
      }
    }
  }

  /**
   * The empty list must be in the map before the loop, because `add` only appends to a list that
   * exists. Later calls return the same stored list, so a free dose is not filled in twice.
   */
  of(baby: Baby) {
    if (!this.plans.has(baby.id)) {
      this.plans.set(baby.id, [])
      for (const dose of doses) if (!dose.isPaid) this.add(baby, dose)
    }
    return this.plans.get(baby.id) ?? []
  }

  /**
   * Does nothing for a baby without a plan, so `of` has to be called first. Ids count on across
   * all babies, which lets `find` and `remove` tell entries apart by id alone.
   */
  add(baby: Baby, dose: VaccineDose) {
    this.plans.get(baby.id)?.push({ id: this.nextId++, babyId: baby.id, dose, remark: '' })
  }

  find = (id: number) => [...this.plans.values()].flat().find((planned) => planned.id === id)

  remove({ id, babyId }: PlannedDose) {
    this.plans.set(
      babyId,
      (this.plans.get(babyId) ?? []).filter((planned) => planned.id !== id),
    )
  }
}

export const plans = (world: World) => world.slice('vaccines', () => new Plans(world))

/** The due date, computed from the birthday, which may be corrected later. */
const due = ({ birthday }: Baby, { months }: VaccineDose) => dayjs(birthday).add(months, 'month')

/** Entries by the age at which they are due. */
function stages<T>(world: World, baby: Baby, language: Language, all: T[], doseOf: (one: T) => VaccineDose) {
  // The `true` keeps the fraction of the month. At 2.6 months, with stages at 2 and 3, the current
  // one is 2. Before the first stage's age there is no current one.
  const age = dayjs(world.now()).diff(baby.birthday, 'month', true)
  // The set leaves one stage for each age, however many vaccines share it. The comparison is
  // needed because the default sort goes by text and would put 12 before 2.
  const ages = [...new Set(all.map((one) => doseOf(one).months))].sort((a, b) => a - b)
  const current = ages.findLast((months) => months <= age)
  return ages.map((months) => ({
    ageMonths: months,
    ageStageLabel: labelOfMonths(months, language),
    currentStage: months === current,
    entries: all.filter((one) => doseOf(one).months === months),
  }))
}

const texts = ({ name, label, about }: VaccineDose, language: Language) => ({
  vaccineName: name[language],
  doseLabel: label?.[language] ?? '',
  description: about[language],
})

/** Each baby's vaccinations, due and given. */
export const vaccines: Resource = (app, world) => {
  const VACCINE = '/aep/tavemi/app/vaccine'
  const readBaby = (c: Call) => ownBaby(world(), caller(c, world()).uid, c.req.query('babyId'))
  // Looks through the plans of all babies, then passes the entry's baby to `ownBaby` for the
  // caller's uid. That call is there for its check; its result is not used.
  const findDose = (c: Call, id: unknown) => {
    const { uid } = caller(c, world())
    const planned = plans(world()).find(Number(id))
    if (!planned) throw new Refusal(FORBIDDEN, '记录不存在')
    ownBaby(world(), uid, planned.babyId)
    return planned
  }

  app.get(`${VACCINE}/records`, (c) => {
    const [baby, language] = [readBaby(c), c.get('language')]
    const plan = stages(world(), baby, language, plans(world()).of(baby), ({ dose }) => dose)
    const record = ({ id, dose, injectionDate, remark }: PlannedDose) => ({
      id,
      ...texts(dose, language),
      vaccineType: dose.isPaid ? 2 : 1,
      status: injectionDate ? 1 : 0,
      recommendedDate: due(baby, dose).format('YYYY-MM-DD'),
      injectionDate: injectionDate ?? null,
      injectionMethod: dose.way[language],
      remark,
    })
    return ok(
      c,
      plan.map(({ entries, ...stage }) => ({ ...stage, records: entries.map(record) })),
    )
  })

  app.get(`${VACCINE}/listPaidVaccines`, (c) => {
    const [baby, language] = [readBaby(c), c.get('language')]
    // The plan refers to the same objects as `doses`, so `includes` can compare them by identity.
    const planned = plans(world())
      .of(baby)
      .map(({ dose }) => dose)
    const paid = doses.filter(({ isPaid }) => isPaid)
    const option = (dose: VaccineDose) => ({
      vaccineInfoId: dose.id,
      ...texts(dose, language),
      added: planned.includes(dose),
    })
    return ok(
      c,
      stages(world(), baby, language, paid, (dose) => dose).map(({ entries, ...stage }) => ({
        ...stage,
        vaccines: entries.map(option),
      })),
    )
  })

  app.post(`${VACCINE}/addPaidVaccines`, async (c) => {
    const { uid } = caller(c, world())
    const body = await enveloped(c, shape({ babyId: isNumber, vaccineInfoIds: listOf(isNumber) }))
    const baby = ownBaby(world(), uid, body.babyId)
    // Starting from `doses` drops unknown ids, free doses and repeats: [21, 21, 3, 99] leaves just
    // dose 21.
    const wanted = doses.filter(({ id, isPaid }) => isPaid && body.vaccineInfoIds.includes(id))
    const planned = plans(world()).of(baby)
    // Checked before anything is added, so one dose that is already planned refuses the whole
    // request and leaves the plan as it was.
    if (!wanted.length || planned.some(({ dose }) => wanted.includes(dose)))
      throw new Refusal(400, '疫苗已在接种计划中')
    for (const dose of wanted) plans(world()).add(baby, dose)
    return ok(c)
  })

  app.post(`${VACCINE}/markCompleted`, async (c) => {
    const fields = { recordId: isNumber, injectionDate: isDay, remark: isText }
    const { recordId, injectionDate, remark } = await enveloped(c, shape(fields))
    // Changes the stored entry itself. Marking a dose again replaces its date and remark.
    Object.assign(findDose(c, recordId), { injectionDate, remark })
    return ok(c)
  })

  app.post(`${VACCINE}/record/delete`, (c) => {
    const planned = findDose(c, c.req.query('recordId'))
    // A free dose could not be brought back: `of` fills them in once, and `addPaidVaccines` takes
    // paid ones only.
    if (!planned.dose.isPaid) throw new Refusal(FORBIDDEN, '免费疫苗不能删除')
    plans(world()).remove(planned)
    return ok(c)
  })
}
