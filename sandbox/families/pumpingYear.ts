import { local } from '../times.ts'

/** First day of the families' year of records, on which the pump was first used. */
const FIRST = '2024-12-28'
export const yearEnds = () => local('2026-01-01').valueOf()

/** The pump's modes, as the report of a year calls them. */
const MODES = ['催乳', '吸乳', '奶阵', '乳头矫正', '舒适循环'] as const

export interface Session {
  leftMilkAmount: number
  rightMilkAmount: number
  /** Seconds. */
  duration: number
  time: number
  mode: (typeof MODES)[number]
  /** Level of suction. */
  level: number
  /** Millilitres that the milk boost has added to the amounts, where it was on. */
  boosted?: number
}

/** A number from 0 up to `below`, as if by chance, but the same in every world. */
function chance(below: number, ...seeds: number[]) {
  const mixed = seeds.reduce(
    (sum, seed) => Math.imul(sum ^ (seed + 0x9e3779b9), 0x85ebca6b) ^ (sum >>> 13),
    7,
  )
  return ((mixed >>> 8) % 9973) % below
}

/**
 * Hours of the day at which she pumps. The last one, rare at first, replaces the one at night after `NIGHTS_END` days.
 */
const HOURS = [3, 7, 11, 15, 19, 22]
const NIGHTS_END = 180
const MODE_OF = [1, 1, 1, 2, 1, 0, 4, 1, 3, 1] as const

/** Five or six pumpings a day, with more milk from month to month. */
export function pumpingYear(withBoost: boolean): Session[] {
  const sessions: Session[] = []
  const [first, end] = [local(FIRST), yearEnds()]
  for (let day = 0; first.add(day, 'day').valueOf() < end; day++) {
    const flow = 28 + day / 6
    HOURS.forEach((hour, i) => {
      const isNightOver = day > NIGHTS_END
      if (isNightOver ? hour === 3 : hour === 22 && chance(3, day, 1) > 0) return
      const luck = (below: number, seed: number) => chance(below, day, hour, seed)
      const milk = Math.round(flow * (hour === 7 ? 1.35 : 1) + luck(15, 2) - 7)
      // The milk boost, on every third morning or so from March on.
      const boosted = withBoost && day > 60 && hour === 7 && luck(3, 3) === 0 ? 15 + luck(46, 4) : undefined
      sessions.push({
        leftMilkAmount: milk + Math.floor((boosted ?? 0) / 2),
        rightMilkAmount: milk + luck(9, 5) - 3 + Math.ceil((boosted ?? 0) / 2),
        duration: (14 + luck(12, 6)) * 60,
        time: first.add(day, 'day').hour(hour).minute(luck(60, 7)).valueOf(),
        mode: MODES[MODE_OF[luck(MODE_OF.length, 8)]],
        level: Math.min(9, 4 + Math.floor(day / 120) + (i % 2)),
        boosted,
      })
    })
  }
  return sessions
}
