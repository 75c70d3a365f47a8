import { callsTo } from '../request/calls'
import { date, number, type ReadAs, readData, record, text } from '../request/readers'

const call = callsTo('tavemi/app/suckAnnualReport')

/** A year of pumping. Days are "YYYY-MM-DD", moments "YYYY-MM-DD HH:mm"; anything may be missing. */
export type AnnualReportRecord = ReadAs<typeof annualReport>
const annualReport = record(
  {},
  {
    statsYear: number,
    /** Day of the first pump, and the days since. */
    firstConnectTime: date,
    withDays: number,
    /** Millilitres of the year, the kilocalories in them, the number of pumpings, and their minutes. */
    totalMilkVolume: number,
    totalKilocalorie: number,
    totalMilkCount: number,
    totalMilkTime: number,
    /** How many songs (or films, from two hours on) last as long as all the pumping. */
    videoCount: number,
    /** Moments with the earliest and the latest time of day. */
    earliestMilkTime: text,
    latestMilkTime: text,
    /** The milk boost: how often it was used, the least and the most millilitres that it gave, and their sum. */
    ppMilkCount: number,
    ppMilkMin: number,
    ppMilkMax: number,
    ppMilkRaise: number,
    /** The largest volume of one pumping and its day; the most pumpings of one day, and that day. */
    milkVolumeMaxDate: date,
    milkVolumeMax: number,
    milkCountMaxDate: date,
    milkCountMax: number,
    suckRushHour: text,
    favoriteMode: text,
    favoriteLevel: number,
    keywords: text,
    /** The sentence that is shown with `keywords`. */
    rhetoric: text,
  },
)

/** Code 200 means that the user is offered the report of the year. */
export const checkAnnualReport = () => call('GET')
/** Code 602 means that the user has none. */
export const getAnnualReport = (year: number) => call('GET', `/${year}`).then(readData(annualReport))
