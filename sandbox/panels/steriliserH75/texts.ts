const zh = {
  auto: '自动',
  disinfect: '消毒',
  dry: '烘干',
  start: '开始',
  stop: '停止',
  minutes: '分钟后完成',
  storing: '洁净保管中',
  idle: '空闲',
  away: '设备离线',
  viewOnly: '仅可查看',
  faulty: '设备出现故障，请断电检查',
  times: '各程序时长',
  minute: '分钟',
  less: '减少',
  more: '增加',
  cancel: '取消',
}

const en: Record<keyof typeof zh, string> = {
  auto: 'Automatic',
  disinfect: 'Sterilize',
  dry: 'Dry',
  start: 'Start',
  stop: 'Stop',
  minutes: 'minutes left',
  storing: 'Keeping clean',
  idle: 'Not in use',
  away: 'Device is offline',
  viewOnly: 'View only',
  faulty: 'Something is wrong: unplug it and check',
  times: 'Time of each programme',
  minute: 'min',
  less: 'Less',
  more: 'More',
  cancel: 'Cancel',
}

const de: Record<keyof typeof zh, string> = {
  auto: 'Automatik',
  disinfect: 'Sterilisieren',
  dry: 'Trocknen',
  start: 'Start',
  stop: 'Stopp',
  minutes: 'Minuten übrig',
  storing: 'Hält sauber',
  idle: 'Nicht in Betrieb',
  away: 'Gerät ist offline',
  viewOnly: 'Nur ansehen',
  faulty: 'Störung: Stecker ziehen und nachsehen',
  times: 'Dauer der Programme',
  minute: 'Min.',
  less: 'Weniger',
  more: 'Mehr',
  cancel: 'Abbrechen',
}

/** Other languages read English. */
const tables: Record<string, typeof en> = { zh, en, de }

export type TextKey = keyof typeof zh

export const textsIn = (language = 'zh') => tables[language.slice(0, 2)] ?? en
