/*
 * Lists the pages of the yearly report for the developer screen. The first three entries take no
 * parameters; the numbered ones share a single set of fixed figures, so they open without a report
 * from the server.
 */
import type { RouteName } from '@/services/navigation'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import type { Example } from './examples'

const reportData: AnnualReportRecord = {
  statsYear: 2025,
  firstConnectTime: '2024-12-28',
  withDays: 373,
  totalMilkVolume: 184320,
  totalKilocalorie: 123494,
  totalMilkTime: 31480,
  videoCount: 262,
  totalMilkCount: 1574,
  earliestMilkTime: '2025-03-14 03:25',
  latestMilkTime: '2025-11-02 23:47',
  ppMilkCount: 96,
  ppMilkMin: 15,
  ppMilkMax: 60,
  ppMilkRaise: 3260,
  milkVolumeMaxDate: '2025-03-08',
  milkVolumeMax: 265,
  milkCountMaxDate: '2025-12-25',
  milkCountMax: 9,
  suckRushHour: '06:00-08:00',
  favoriteMode: '乳头矫正',
  favoriteLevel: 7,
  keywords: '深夜守护者',
  rhetoric: '夜再深，也有你为爱亮着的一盏灯',
}

/** The pages of the yearly report, with the figures of a sample year. */
export const yearlyReport: Example[] = [
  { title: 'First page, with the film', route: 'AnnualReport' },
  { title: 'No pumpings in the year', route: 'AnnualReportNoData' },
  { title: 'Loading animation', route: 'AnnualReportLoading' },
  ...Array.from({ length: 14 }, (_, i) => {
    // The index runs from 0 to 13, so this gives the pages 3 to 16. The cast below is needed
    // because a template string with a plain number isn't known to be a route name.
    const number = i + 3
    return {
      title: `Page ${number}`,
      route: `AnnualReportPage${number}` as RouteName,
      open: () => ({ reportData }),
    }
  }),
]
