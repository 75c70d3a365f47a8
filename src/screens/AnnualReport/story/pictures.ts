/*
 * Maps a page's route to the picture that fills its screen. `storyPage` looks up its own route for
 * the background and the next one to load that picture early, both with the same report, so the
 * two lookups agree. For a route without an entry it draws no picture and loads none. Most entries
 * ignore the report; page 11 and the last two choose by it.
 */
import type { ImageSourcePropType } from 'react-native'
import type { RouteName } from '@/services/navigation'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import { lookOf } from '../card/keywords'

/**
 * A function, so that the asset is looked up when a page asks for it and can depend on the report.
 */
type Picture = (report?: AnnualReportRecord) => ImageSourcePropType

/** Full-screen picture of each page. The page before loads it ahead of time. */
export const pictures: Partial<Record<RouteName, Picture>> = {
  // The paths are written out because the bundler has to find them in the source; they can't be
  // put together from the page number.
  AnnualReportPage3: () => require('@/assets/images/BreastPumpingAnnualReport/page_3.png'),
  AnnualReportPage4: () => require('@/assets/images/BreastPumpingAnnualReport/page_4.png'),
  AnnualReportPage5: () => require('@/assets/images/BreastPumpingAnnualReport/page_5.png'),
  AnnualReportPage6: () => require('@/assets/images/BreastPumpingAnnualReport/page_6.png'),
  AnnualReportPage7: () => require('@/assets/images/BreastPumpingAnnualReport/page_7.png'),
  AnnualReportPage8: () => require('@/assets/images/BreastPumpingAnnualReport/page_8.png'),
  AnnualReportPage9: () => require('@/assets/images/BreastPumpingAnnualReport/page_9.png'),
  AnnualReportPage10: () => require('@/assets/images/BreastPumpingAnnualReport/page_10.png'),
  // 奶阵 gives the picture ending in nz. A missing mode, or one that the table below doesn't know,
  // gives the general picture.
  AnnualReportPage11: (report) => ofMode[report?.favoriteMode ?? '']?.() ?? otherMode(),
  AnnualReportPage12: () => require('@/assets/images/BreastPumpingAnnualReport/page_12.png'),
  AnnualReportPage13: () => require('@/assets/images/BreastPumpingAnnualReport/page_13.png'),
  AnnualReportPage14: () => require('@/assets/images/BreastPumpingAnnualReport/page_14.jpg'),
  // This page and the next pass the same keywords to `lookOf`, so the background and the card
  // belong to the same look.
  AnnualReportPage15: (report) => lookOf(report?.keywords).page(),
  AnnualReportPage16: (report) => lookOf(report?.keywords).card(),
}

const otherMode: Picture = () => require('@/assets/images/BreastPumpingAnnualReport/page_11.png')
/** Pictures for page 11: the pump with the wave of the mode that was used most. */
const ofMode: Partial<Record<string, Picture>> = {
  // The keys have to match `favoriteMode` character for character; one that differs raises no
  // error and just leads to the general picture.
  催乳: () => require('@/assets/images/BreastPumpingAnnualReport/page_11_cr.png'),
  奶阵: () => require('@/assets/images/BreastPumpingAnnualReport/page_11_nz.png'),
  乳头矫正: () => require('@/assets/images/BreastPumpingAnnualReport/page_11_rtjz.png'),
  舒适循环: () => require('@/assets/images/BreastPumpingAnnualReport/page_11_sxh.png'),
  吸乳: () => require('@/assets/images/BreastPumpingAnnualReport/page_11_xr.png'),
}
