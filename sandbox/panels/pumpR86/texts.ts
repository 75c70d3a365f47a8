/**
 * Holds the panel's words in three languages and looks them up by key. A component calls `textsIn`
 * with its locale and gets a function that passes key and values to `t`, which picks the table,
 * falls back where needed and has `filled` put in the values. The Chinese table also defines which
 * keys exist.
 */
const zh = {
  mode_1: '催乳',
  mode_2: '吸乳',
  mode_3: '深排',
  mode_4: '牵引',
  mode_5: '吸乳',
  level: '档位 {{level}}',
  resting: '休息片刻',
  cycle: '舒适循环',
  cycleShort: '舒适循环',
  step: '第 {{step}} 段，共 {{steps}} 段 · {{mode}}',
  start: '开始',
  pause: '暂停',
  goOn: '继续',
  softer: '轻一点',
  stronger: '强一点',
  light: '夜灯',
  on: '开机',
  off: '关机',
  isOff: '已关机',
  offTip: '按“开始”即可开机吸奶',
  ready: '准备好了',
  running: '正在吸奶',
  paused: '已暂停',
  connecting: '正在连接…',
  away: '设备离线',
  awayTip: '它会继续工作，靠近后自动连上',
  reached: '{{pumps}} 台中 {{reached}} 台已连接',
  faulty: '有故障，请停用并检查',
  week: '近七天奶量',
  noRecords: '暂时读不到记录',
  again: '重试',
  close: '关闭',
  viewOnly: '仅可查看',
  battery: '电量 {{share}}%',
  charging: '充电中',
  back: '返回',
  atHand: '离开应用时也能调节吸奶器？',
  allow: '允许',
  later: '下次再说',
}

/**
 * Derived from the Chinese table, so a key added there must be added to the English and German
 * ones before the types check again.
 */
type Texts = Record<keyof typeof zh, string>

/**
 * Also the fallback for other languages. Placeholders are filled by name, so their order may
 * differ between languages: `reached` starts with `pumps` in Chinese and with `reached` here.
 */
const en: Texts = {
  mode_1: 'Let-down',
  mode_2: 'Express',
  mode_3: 'Deep',
  mode_4: 'Draw out',
  mode_5: 'Express',
  level: 'Level {{level}}',
  resting: 'A short rest',
  cycle: 'Comfort cycle',
  cycleShort: 'Comfort',
  step: 'Step {{step}} of {{steps}} · {{mode}}',
  start: 'Start',
  pause: 'Pause',
  goOn: 'Resume',
  softer: 'Softer',
  stronger: 'Stronger',
  light: 'Night light',
  on: 'Turn on',
  off: 'Turn off',
  isOff: 'Off',
  offTip: '“Start” turns it on and begins',
  ready: 'Ready',
  running: 'Pumping',
  paused: 'Paused',
  connecting: 'Connecting…',
  away: 'Device is offline',
  awayTip: 'It keeps working, and connects again when it is near',
  reached: '{{reached}} of {{pumps}} connected',
  faulty: 'Something is wrong: stop and check the pump',
  week: 'Milk of the last 7 days',
  noRecords: 'The records can’t be read right now',
  again: 'Try again',
  close: 'Close',
  viewOnly: 'View only',
  battery: 'Battery {{share}} %',
  charging: 'Charging',
  back: 'Back',
  atHand: 'Keep the pump at hand outside the app?',
  allow: 'Allow',
  later: 'Not now',
}

/**
 * The names within the double braces must stay as they are in the other tables, since callers pass
 * values under them.
 */
const de: Texts = {
  mode_1: 'Anregen',
  mode_2: 'Pumpen',
  mode_3: 'Tief',
  mode_4: 'Ziehen',
  mode_5: 'Pumpen',
  level: 'Stufe {{level}}',
  resting: 'Kurze Pause',
  cycle: 'Komfortzyklus',
  cycleShort: 'Komfort',
  step: 'Schritt {{step}} von {{steps}} · {{mode}}',
  start: 'Start',
  pause: 'Pause',
  goOn: 'Weiter',
  softer: 'Sanfter',
  stronger: 'Stärker',
  light: 'Nachtlicht',
  on: 'Ein',
  off: 'Aus',
  isOff: 'Aus',
  offTip: '„Start“ schaltet ein und beginnt',
  ready: 'Bereit',
  running: 'Pumpt ab',
  paused: 'Pausiert',
  connecting: 'Verbindet …',
  away: 'Gerät ist offline',
  awayTip: 'Sie läuft weiter und verbindet sich in der Nähe wieder',
  reached: '{{reached}} von {{pumps}} verbunden',
  faulty: 'Störung: bitte anhalten und nachsehen',
  week: 'Milch der letzten 7 Tage',
  noRecords: 'Die Einträge sind gerade nicht lesbar',
  again: 'Noch einmal',
  close: 'Schließen',
  viewOnly: 'Nur ansehen',
  battery: 'Akku {{share}} %',
  charging: 'Lädt',
  back: 'Zurück',
  atHand: 'Die Pumpe auch außerhalb der App steuern?',
  allow: 'Erlauben',
  later: 'Jetzt nicht',
}

/**
 * Found by the first two letters of a locale, so a further language needs its two-letter code as
 * the key here.
 */
const tables: Record<string, Record<string, string>> = { zh, en, de }

/**
 * Replaces each name in double braces by its value: “Level {{level}}” with a level of 3 becomes
 * “Level 3”. A value of 0 is kept, while a missing one leaves nothing in its place.
 */
const filled = (text: string, values: Record<string, unknown>) =>
  text.replace(/{{(\w+)}}/g, (_, name) => String(values[name] ?? ''))

/** The panel's own texts; languages that it doesn't speak are answered in English. */
export function t(
  key: string,
  { locale = 'zh', ...values }: { locale?: string; [name: string]: unknown } = {},
) {
  // The region is cut off: `de-AT` finds the German table, `fr-FR` finds none and gets the English
  // one. Without a locale the answer is in Chinese.
  const table = tables[locale.slice(0, 2)] ?? en
  // A key that neither table has comes back as it is, so the caller always gets a string.
  return filled(table[key] ?? en[key as keyof Texts] ?? key, values)
}

/**
 * Stricter than `t`, which takes any string: a misspelt key fails the type check here.
 */
export type Translate = (key: keyof Texts, values?: Record<string, unknown>) => string

/**
 * Binds the locale once, so components pass only key and values. The values are spread last, so
 * one named `locale` would replace the language and can't be used as a placeholder.
 */
export const textsIn =
  (locale: string): Translate =>
  (key, values) =>
    t(key, { locale, ...values })
