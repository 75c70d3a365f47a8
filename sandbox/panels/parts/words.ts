type Language = 'zh' | 'en' | 'de'
type Tables<Key extends string> = Record<Language, Record<Key, string>>

/** Texts that all panels share. */
const common = {
  zh: {
    back: '返回',
    close: '关闭',
    cancel: '取消',
    save: '保存',
    delete: '删除',
    again: '重试',
    less: '减少',
    more: '增加',
    loading: '正在读取…',
    noRecords: '暂时读不到记录',
    connecting: '正在连接…',
    away: '设备离线',
    viewOnly: '仅可查看',
  },
  en: {
    back: 'Back',
    close: 'Close',
    cancel: 'Cancel',
    save: 'Save',
    delete: 'Delete',
    again: 'Try again',
    less: 'Less',
    more: 'More',
    loading: 'One moment…',
    noRecords: 'The records can’t be read right now',
    connecting: 'Connecting…',
    away: 'Device is offline',
    viewOnly: 'View only',
  },
  de: {
    back: 'Zurück',
    close: 'Schließen',
    cancel: 'Abbrechen',
    save: 'Speichern',
    delete: 'Löschen',
    again: 'Noch einmal',
    less: 'Weniger',
    more: 'Mehr',
    loading: 'Einen Moment …',
    noRecords: 'Die Einträge sind gerade nicht lesbar',
    connecting: 'Verbindet …',
    away: 'Gerät ist offline',
    viewOnly: 'Nur ansehen',
  },
}
type Common = keyof typeof common.zh

/** The language of the texts for a locale; English where there is none. */
const textLanguage = (locale: string) => {
  const language = locale.slice(0, 2)
  return language in common ? (language as Language) : 'en'
}

/** Makes the translating function of a table of texts. */
const translator =
  <Key extends string>(tables: Tables<Key>) =>
  (locale: string) => {
    const table = tables[textLanguage(locale)]
    return (key: Key, values: Record<string, unknown> = {}) =>
      table[key].replace(/{{(\w+)}}/g, (_, name) => String(values[name] ?? ''))
  }

export const words = translator(common)

/** A panel's own texts together with the common ones. */
export function panelTexts<Key extends string>(own: Tables<Key>) {
  const all = Object.fromEntries(
    Object.entries(common).map(([language, table]) => [language, { ...table, ...own[language as Language] }]),
  ) as Tables<Key | Common>
  const textsIn = translator(all)
  /** For pages of the app that name the appliance's settings. Keys of other texts are returned as they are. */
  const i18n = {
    t: (key: string, { locale = 'en', ...values }: { locale?: string; [name: string]: unknown } = {}) =>
      key in own.en ? textsIn(locale)(key as Key, values) : key,
  }
  return { textsIn, i18n }
}
