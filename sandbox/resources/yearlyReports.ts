/*
 * Turns an account's pumpings into the figures and closing words of one year, and serves them over
 * HTTP. The records of the asked year pass through small helpers that add up, find extremes and
 * pick the most frequent value; a year without pumpings ends in a refusal. Years, days and hours
 * are those of `local`. Nothing is kept between requests: they take the current world, which a
 * reset replaces.
 */
import { families } from '../families/index.ts'
import { caller, fail, ok, type Resource } from '../http.ts'
import { local } from '../times.ts'
import { type Pumpings, pumpRecords } from './pumpRecords.ts'

const NO_REPORT = 602
const KILOCALORIES = 0.67
/** Minutes of a song and of a film, with which the report compares the pumping time. */
const SONG = 4
/**
 * Totals below 120 minutes are counted in songs, all others in films: 100 minutes give 25 songs,
 * 300 give 2.5 films, rounded to 3.
 */
const FILM = 120

const sumOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0)

/** The most frequent value with its number; undefined values don't count. */
function mostFrequent<T>(values: (T | undefined)[]) {
  // A map keeps the order of insertion and only a larger number replaces the best, so the value
  // seen first wins a tie: [2, 3, 3, 2] gives [2, 2]. Without values the result is [undefined, 0].
  const counts = new Map<T, number>()
  for (const value of values) if (value !== undefined) counts.set(value, (counts.get(value) ?? 0) + 1)
  return [...counts].reduce<[value: T | undefined, times: number]>(
    (best, one) => (one[1] > best[1] ? one : best),
    [undefined, 0],
  )
}

/** The entry with the largest `size`. */
const largest = <T>(list: T[], size: (entry: T) => number) =>
  list.reduce((best, entry) => (size(entry) > size(best) ? entry : best))

const moment = (time: number) => local(time).format('YYYY-MM-DD HH:mm')
const day = (time: number) => local(time).format('YYYY-MM-DD')
const minuteOfDay = ({ time }: { time: number }) => local(time).hour() * 60 + local(time).minute()

/**
 * Counts in slots of two hours that begin at even hours: 15:40 falls into 14:00-16:00, and 23:10
 * into 22:00-24:00.
 */
function rushHour(list: Pumpings) {
  const [slot = 0] = mostFrequent(list.map(({ time }) => Math.floor(local(time).hour() / 2) * 2))
  return [slot, slot + 2].map((hour) => `${`${hour}`.padStart(2, '0')}:00`).join('-')
}

interface Year {
  days: number
  minutes: number
  nights: number
  boosts: number
  modes: number
}

/** The keywords of a year, each with its sentence; the first that fits is shown. */
const KEYWORDS: [keyword: string, rhetoric: string, fits: (year: Year) => boolean][] = [
  ['深夜守护者', '夜再深，也有你为爱亮着的一盏灯', ({ nights }) => nights >= 100],
  ['全勤模范生', '一天又一天，你从未缺席', ({ days }) => days >= 360],
  ['追光奋进者', '每一次多一点，都是你追着光的样子', ({ boosts }) => boosts >= 30],
  ['时光织梦人', '你把零碎的时间，织成了宝宝的梦', ({ minutes }) => minutes >= 10_000],
  ['母乳探索家', '你试过每一种方式，找到了最适合你们的那一种', ({ modes }) => modes >= 5],
  ['智慧哺育家', '懂得方法，也懂得照顾自己', ({ modes }) => modes >= 3],
  ['成长守望者', '你守望的每一天，都写在宝宝的笑容里', () => true],
]

function keywordOf(list: Pumpings) {
  const year: Year = {
    days: new Set(list.map(({ time }) => day(time))).size,
    minutes: sumOf(list.map(({ duration }) => duration)) / 60,
    nights: list.filter(({ time }) => local(time).hour() < 5).length,
    boosts: list.filter(({ boosted }) => boosted).length,
    modes: new Set(list.map(({ mode }) => mode)).size,
  }
  // The last entry fits every year, so something is always found. Order decides: 120 nights and
  // 365 days give the keyword for nights.
  const [keywords, rhetoric] = KEYWORDS.find(([, , fits]) => fits(year))!
  return { keywords, rhetoric }
}

/** The report of one year; `all` are the pumpings of every year. */
function reportOf(all: Pumpings, statsYear: number, now: number) {
  const list = all.filter(({ time }) => local(time).year() === statsYear)
  // Has to come before the extremes below: `largest` reduces without a start value and would throw
  // on an empty list.
  if (!list.length) return undefined
  // Taken from all years, so a later report still counts its days from the very first pumping.
  const first = Math.min(...all.map(({ time }) => time))
  const totalMilkVolume = sumOf(list.map(({ sum }) => sum))
  const totalMilkTime = Math.round(sumOf(list.map(({ duration }) => duration)) / 60)
  // Pumpings without a boost, or with a boost of 0, drop out here and don't count in the pp
  // figures.
  const boosts = list.flatMap(({ boosted }) => boosted || [])
  const fullest = largest(list, ({ sum }) => sum)
  const [milkCountMaxDate, milkCountMax] = mostFrequent(list.map(({ time }) => day(time)))
  return {
    statsYear,
    firstConnectTime: day(first),
    withDays: local(now).startOf('day').diff(local(first).startOf('day'), 'day'),
    totalMilkVolume,
    totalKilocalorie: Math.round(totalMilkVolume * KILOCALORIES),
    totalMilkTime,
    videoCount: Math.round(totalMilkTime / (totalMilkTime < FILM ? SONG : FILM)),
    totalMilkCount: list.length,
    earliestMilkTime: moment(largest(list, (entry) => -minuteOfDay(entry)).time),
    latestMilkTime: moment(largest(list, minuteOfDay).time),
    ppMilkCount: boosts.length,
    ppMilkMin: boosts.length ? Math.min(...boosts) : 0,
    ppMilkMax: Math.max(0, ...boosts),
    ppMilkRaise: sumOf(boosts),
    milkVolumeMaxDate: day(fullest.time),
    milkVolumeMax: fullest.sum,
    milkCountMaxDate,
    milkCountMax,
    suckRushHour: rushHour(list),
    favoriteMode: mostFrequent(list.map(({ mode }) => mode))[0],
    favoriteLevel: mostFrequent(list.map(({ level }) => level))[0],
    ...keywordOf(list),
  }
}

/** The yearly report of pumpings, and the accounts that are offered it. */
export const yearlyReports: Resource = (app, world) => {
  const REPORT = '/aep/tavemi/app/suckAnnualReport'
  app.get(REPORT, (c) => {
    const { uid } = caller(c, world())
    // Looks only at the families' lists, not at pumpings: an account that is offered the report
    // can still get 602 for a single year.
    return families.some(({ reports }) => uid in reports) ? ok(c) : fail(c, NO_REPORT)
  })
  app.get(`${REPORT}/:year{\\d{4}}`, (c) => {
    const { uid } = caller(c, world())
    const report = reportOf(pumpRecords(world()).of(uid), Number(c.req.param('year')), world().now())
    return report ? ok(c, report) : fail(c, NO_REPORT)
  })
}
