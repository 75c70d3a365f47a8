import type { ImageSourcePropType } from 'react-native'

interface Look {
  /** Pictures of the report's page and of the card. The keyword is drawn in them. */
  page: () => ImageSourcePropType
  card: () => ImageSourcePropType
  /** Colours of the page's button, from top to bottom. */
  button: [string, string]
  /** Colour of the figures on the card. */
  figures: string
}

const watcher: Look = {
  page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_1.png'),
  card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_1.png'),
  button: ['#7BBFF8', '#218FED'],
  figures: '#2155AC',
}

const looks = new Map<string | undefined, Look>([
  ['成长守望者', watcher],
  [
    '母乳探索家',
    {
      page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_2.png'),
      card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_2.png'),
      button: ['#F8A4A6', '#F66969'],
      figures: '#8A2221',
    },
  ],
  [
    '全勤模范生',
    {
      page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_3.png'),
      card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_3.png'),
      button: ['#FEAC79', '#FF8236'],
      figures: '#682E0B',
    },
  ],
  [
    '深夜守护者',
    {
      page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_4.png'),
      card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_4.png'),
      button: ['#775ED1', '#6041CB'],
      figures: '#3C278A',
    },
  ],
  [
    '时光织梦人',
    {
      page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_5.png'),
      card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_5.png'),
      button: ['#6784F4', '#3448CE'],
      figures: '#3555AC',
    },
  ],
  [
    '智慧哺育家',
    {
      page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_6.png'),
      card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_6.png'),
      button: ['#A2D8B9', '#5CBEA6'],
      figures: '#297C69',
    },
  ],
  [
    '追光奋进者',
    {
      page: () => require('@/assets/images/BreastPumpingAnnualReport/page_15_7.png'),
      card: () => require('@/assets/images/BreastPumpingAnnualReport/page_16_7.png'),
      button: ['#F8B34D', '#FA8D2F'],
      figures: '#682E0B',
    },
  ],
])

/** Pictures and colours of a keyword; an unknown one gets those of the first. */
export const lookOf = (keyword?: string) => looks.get(keyword) ?? watcher
