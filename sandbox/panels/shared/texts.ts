/**
 * Holds a panel's texts in Chinese and English and looks them up by key. The Chinese table defines
 * the keys, and `textsIn` binds a locale to a function that picks a text and fills in its
 * placeholders.
 */
const zh = {
  back: '返回',
  power: '开关',
  isOff: '已关机',
  away: '设备离线',
  awayTip: '请检查电源和网络，或让手机靠近它',
  reached: '{{all}} 台中 {{reached}} 台在线',
  faulty: '设备出现故障，请断电检查',
  viewOnly: '仅可查看',
  target: '目标温度',
  amount: '出水量',
  pour: '出水',
  stop: '停止',
  boiling: '煮沸除菌',
  mute: '静音',
  night: '夜间模式',
  anion: '负离子',
  storage: '烘干后保管',
  heating: '加热中',
  keeping: '恒温中',
  cooling: '降温中',
  pouring: '正在出水',
  pourAt: '水温到 {{temperature}}° 时自动出水',
  left: '分钟后完成',
  storing: '洁净保管中',
  idle: '空闲',
  auto: '自动',
  disinfect: '消毒',
  dry: '烘干',
  less: '减少',
  more: '增加',
}

/**
 * A key added to `zh` alone stops `en` from compiling until it is translated.
 */
export type TextKey = keyof typeof zh

const en: Record<TextKey, string> = {
  back: 'Back',
  power: 'Power',
  isOff: 'Off',
  away: 'Offline',
  awayTip: 'Check its power and network, or bring the phone closer',
  reached: '{{reached}} of {{all}} online',
  faulty: 'Something is wrong: unplug it and check',
  viewOnly: 'View only',
  target: 'Temperature',
  amount: 'Amount',
  pour: 'Pour',
  stop: 'Stop',
  boiling: 'Boil once',
  mute: 'Silent',
  night: 'Night mode',
  anion: 'Ionizer',
  storage: 'Keep clean afterwards',
  heating: 'Heating',
  keeping: 'Keeping warm',
  cooling: 'Cooling down',
  pouring: 'Pouring',
  pourAt: 'Pours as soon as it is {{temperature}}°',
  left: 'minutes left',
  storing: 'Keeping clean',
  idle: 'Not in use',
  auto: 'Automatic',
  disinfect: 'Sterilize',
  dry: 'Dry',
  less: 'Less',
  more: 'More',
}

export type Translate = (key: TextKey, values?: Record<string, unknown>) => string

/**
 * Each language may order the placeholders its own way, as they are filled by name.
 */
export const textsIn =
  (locale: string): Translate =>
  (key, values = {}) =>
    (locale.startsWith('zh') ? zh : en)[key].replace(/{{(\w+)}}/g, (_, name) => String(values[name] ?? ''))
