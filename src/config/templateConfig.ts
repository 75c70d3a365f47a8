/*
 * Builds the one configuration that the app runs with, once, while the module loads. Values from
 * the build's settings go into the brand's document, which is laid over the framework's defaults;
 * in a trial build further features are laid over a copy of the document first. Then the language
 * tables are completed from Chinese. Merging writes into its target, so the brand's document is
 * copied beforehand and can still be read without defaults.
 */
import { allFeatures } from '@/platform/allFeatures'
import { furtherFeatures } from './furtherFeatures'
import { settings } from './settings'

export interface ServiceInfo {
  openAPIInfo: string
  siteInfo: string
  aepInfo: string
  uploadApiUrl: string
  gatewayInfo: string
  qmApplicationUrl: string
  oAuthInfo: string
  fepInfo: string
  uploadClient: string
  fepApiInfo: string
}

/** A piece of a help text. Only the first field that is set is shown. */
export interface HelpItem {
  id?: string | number
  /** Keys of texts. */
  title?: string
  text?: string
  /** Addresses. */
  image?: string
  video?: string
}

export interface QuickLoginEntry {
  id: string
  enable?: boolean
  appID?: string
  secret?: string
  label?: string
}

interface AreaLevel {
  enable?: boolean
  /** Translation keys. */
  areaName?: string
  defaultName?: string
}

/**
 * A missing `enable` is neither on nor off in itself: the function that reads the switch decides,
 * and these defaults differ from feature to feature.
 */
interface Switch {
  enable?: boolean
}

type Texts = Record<string, string>

/**
 * The shape after merging. A required field must come from the framework's defaults or the app's
 * document; the optional ones may still be missing, so readers need a fallback for them.
 */
export interface TemplateConfig {
  app: {
    name: string
    appleID: string | number
    color: Record<string, string>
    fontSize: Record<string, number>
    darkColor: { tintColor: string }
    networkConfigType: string[]
    JPush: object
    cloudServiceInfo?: ServiceInfo | null
  }
  /**
   * Required, but without a framework default: each app has to bring its own.
   */
  quenmar: {
    androidAppID: string
    androidAppSecret: string
    iosAppID: string
    iosAppSecret: string
    wxAppID?: string
    wxAppSecret?: string
  }
  AMap?: { androidKey?: string }
  aboutUs: {
    title: string
    logo: string | null
    copyRight: boolean
    content: HelpItem[]
    customerServiceNumber?: string
  }
  quickLogin: QuickLoginEntry[]
  needLicense: boolean
  voiceTips: Record<string, Switch & Record<string, any>>
  supportThirdDevices: boolean
  supportStatistical: boolean
  login: { logo?: string }
  notificationCenter: Switch
  /**
   * Each language listed here gets a table in `language`, if need be the Chinese one.
   */
  supportLanguages: { key: string }[]
  supportNotice: { id: string; enable?: boolean }[]
  language: Record<string, Texts>
  widget: Record<string, Switch>
  areaConfig?: { firstArea?: AreaLevel; secondArea?: AreaLevel }
  /**
   * Above 10, this log-in comes before the normal page; a missing level counts as 0.
   */
  supportMobileNumberQuickLogin?: Switch & { level?: number }
  JPush?: { key?: string }
  packageCode?: string
  updated_at?: number
  wallet?: {
    wechat?: Switch & { appid?: string; universalLink?: string }
    alipay?: Switch
  }
  supportDrakMode?: boolean
  experienceCenter?: Switch
  supportWeather?: Switch
  sceneSupport?: Switch & { conditions?: { id: string; [field: string]: any }[] }
  emergencyContact?: Switch
  homeShareConfig?: { shareTimeLimit?: any }
  appStoreInfo?: { googleInAppStore?: boolean }
  supportShortcut?: Switch
  supportWechatBind?: boolean
  isSuperApp?: boolean
  internetContentProvider?: string
}

/**
 * Lists are not made partial, because the merge replaces them whole: an app that gives a list must
 * give complete entries.
 */
type DeepPartial<T> = T extends any[] ? T : T extends object ? { [K in keyof T]?: DeepPartial<T[K]> } : T
export type AppTemplateConfig = DeepPartial<TemplateConfig>

/** The brand's own configuration. Some functions read it directly, to get no defaults. */
const ownConfig: AppTemplateConfig = {
  app: {
    name: 'TAVEMI塔维米',
    appleID: settings.appleID,
    color: {
      topNavBackground: '#fff',
      bottomNavActivationColor: '#385392',
      topNavColor: '#000',
      bottomNavBackground: '#fff',
      bottomNavColor: '#909090',
      tintColor: 'rgba(240,138,87,1)',
    },
  },
  quenmar: settings.quenmar,
  quickLogin: [
    { id: 'wechat', enable: true, appID: settings.wechat.appID, secret: settings.wechat.secret },
    ...(settings.google.enable ? [{ id: 'google', enable: true, appID: settings.google.clientID }] : []),
    { id: 'apple', enable: true, label: 'APPLE' },
  ],
  login: { logo: settings.logo },
  notificationCenter: { enable: true },
  supportNotice: [{ id: 'SMS' }, { id: 'PHONE' }],
  language: { zh: { APP_NAME: 'TAVEMI塔维米' } },
  widget: { supportPumpIslandWidget: { enable: true } },
  areaConfig: { secondArea: { defaultName: 'FULL_HOME' } },
  supportMobileNumberQuickLogin: { enable: true, level: 11 },
  JPush: { key: settings.jpushKey },
  packageCode: settings.packageCode,
  updated_at: settings.updatedAt,
  wallet: {
    wechat: { enable: true, appid: settings.wechat.appID, universalLink: settings.wechat.universalLink },
  },
  supportDrakMode: false,
  experienceCenter: { enable: false },
  supportWeather: { enable: false },
}

/** The defaults of all apps on this framework. */
const frameworkDefaults = (appName = 'Quenmar') => ({
  app: {
    name: '智能插座',
    appleID: '',
    color: {
      topNavBackground: '#fff',
      bottomNavActivationColor: '#fd9d38',
      topNavColor: '#000',
      bottomNavBackground: '#fff',
      bottomNavColor: '#909090',
      tintColor: '#FFB32E',
    },
    fontSize: {
      title: 30,
      deviceState: 26,
      pageTitle: 24,
      blockTitle: 18,
      text: 15,
      subText: 13,
      smallText: 12,
    },
    darkColor: { tintColor: '#FED530' },
    networkConfigType: ['SOFT_AP'],
    JPush: {},
    cloudServiceInfo: null,
  },
  AMap: { androidKey: settings.amapKey },
  aboutUs: { title: appName, logo: null, copyRight: false, content: [] },
  quickLogin: [],
  needLicense: true,
  voiceTips: {},
  supportThirdDevices: false,
  supportStatistical: false,
  login: {},
  notificationCenter: { enable: false },
  supportLanguages: [],
  supportNotice: [
    { id: 'SMS', enable: false },
    { id: 'PHONE', enable: false },
  ],
  language: { zh: { LOGIN_TITLE: appName } },
  widget: {
    supportControlWidget: { enable: false },
    supportSceneWidget: { enable: false },
    supportStateWidget: { enable: false },
  },
})

/**
 * `typeof` also says "object" for null and lists, so both are ruled out by hand; otherwise lists
 * would be merged by index.
 */
const isMap = (value: unknown): value is Record<string, any> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Lays `source` over `target` in place: maps are merged key by key, everything else is replaced whole. */
export function deepMerge<T>(target: T, source: unknown): T {
  // Something that is no map can't replace a map: a 5 laid over `{ x: 1 }` leaves `{ x: 1 }`. The
  // same line covers a source that is missing altogether.
  if (!isMap(source)) return target
  for (const [key, value] of Object.entries(source)) {
    const fields = target as Record<string, any>
    if (isMap(fields[key])) deepMerge(fields[key], value)
    else fields[key] = value
  }
  return target
}

/**
 * Turns an app's document into the full configuration without changing it. The app's name also
 * goes into the defaults, as the title of `aboutUs` and the Chinese `LOGIN_TITLE`; without a name,
 * "Quenmar" is used there.
 */
export function buildTemplateConfig(own: AppTemplateConfig): TemplateConfig {
  // The merge writes into its target, and the app's own document must stay as it is.
  const config = deepMerge(frameworkDefaults(own.app?.name), structuredCopy(own)) as unknown as TemplateConfig
  config.language ??= { zh: {} }
  const { language } = config
  // "en" is completed even if it isn't listed. A language with texts gets a new table, Chinese
  // first and its own on top; copying one level is enough as the texts are plain strings. A
  // language without texts shares the Chinese table itself, so a later write to one would show in
  // both.
  for (const key of ['en', ...(config.supportLanguages ?? []).map((entry) => entry.key)]) {
    // Texts that a language lacks are taken from Chinese.
    if (key !== 'zh')
      language[key] = language[key] ? deepMerge({ ...language.zh }, language[key]) : language.zh
  }
  // Runs after the languages are completed, so it reaches the texts taken from Chinese as well. A
  // language's own empty text still counts as given: it becomes a space and not the Chinese text.
  for (const table of Object.values(language)) {
    for (const key of Object.keys(table)) if (table[key] === '') table[key] = ' '
  }
  return config
}

/**
 * Going through JSON also drops fields that are undefined, so such a field in the app's document
 * leaves the default standing; the merge alone would overwrite it. Being a `const`, this must
 * stand above the first call that runs while the module loads.
 */
const structuredCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value))

/**
 * Decided once per start. In a production build `allFeatures` isn't even asked.
 */
const isTrial = !settings.production && allFeatures()
/**
 * The further features go over a copy, so they show in the merged configuration but not in
 * `rawTemplateConfig`. They win over the brand's values, and both win over the defaults.
 */
const merged = buildTemplateConfig(
  isTrial ? deepMerge(structuredCopy(ownConfig), furtherFeatures) : ownConfig,
)

/** The app's configuration. Everybody gets the same object and only reads it. */
export const getTemplateConfig = () => merged
/**
 * The document itself and not a copy: a write through this name would change what all its readers
 * see, but no longer the merged configuration.
 */
export const rawTemplateConfig = ownConfig
