/*
 * The steriliser page's own words in three languages, joined into one lookup by `panelTexts`. The
 * Chinese table defines the keys, and the others must have exactly the same ones to compile.
 */
import { panelTexts } from '../parts/words.ts'

/**
 * `minutes` stands apart from the number, as the page shows that in another element; `minute`
 * follows a number directly, as in "30 min".
 */
const zh = {
  auto: '自动',
  disinfect: '消毒',
  dry: '烘干',
  start: '开始',
  stop: '停止',
  minutes: '分钟后完成',
  storing: '洁净保管中',
  idle: '空闲',
  faulty: '设备出现故障，请断电检查',
  times: '各程序时长',
  minute: '分钟',
}

export type TextKey = keyof typeof zh

const en: Record<TextKey, string> = {
  auto: 'Automatic',
  disinfect: 'Sterilize',
  dry: 'Dry',
  start: 'Start',
  stop: 'Stop',
  minutes: 'minutes left',
  storing: 'Keeping clean',
  idle: 'Not in use',
  faulty: 'Something is wrong: unplug it and check',
  times: 'Time of each program',
  minute: 'min',
}

const de: Record<TextKey, string> = {
  auto: 'Automatik',
  disinfect: 'Sterilisieren',
  dry: 'Trocknen',
  start: 'Start',
  stop: 'Stopp',
  minutes: 'Minuten übrig',
  storing: 'Hält sauber',
  idle: 'Nicht in Betrieb',
  faulty: 'Störung: Stecker ziehen und nachsehen',
  times: 'Dauer der Programme',
  minute: 'Min.',
}

export const { textsIn } = panelTexts({ zh, en, de })
