import { Platform } from 'react-native'
import { packageInfo } from '@/platform/packageInfo'
import { type TextKey, translateIfKey } from './i18n/translate'
import { getTemplateConfig, rawTemplateConfig } from './templateConfig'

/**
 * Refers to the function and not to its result; the configuration is fetched with each `config()`.
 */
const config = getTemplateConfig

/** Id and secret of the app on the appliances' cloud platform, for this phone's system. */
export const getAppIDInfo = () => {
  const { androidAppID, androidAppSecret, iosAppID, iosAppSecret } = config().quenmar
  // Every system other than Android, the web included, gets the iOS pair.
  return Platform.OS === 'android'
    ? { appId: androidAppID, appSecret: androidAppSecret }
    : { appId: iosAppID, appSecret: iosAppSecret }
}

/**
 * A platform is listed only if it has both id and secret. The wx pair is optional, so '' stands in
 * for it and the filter then drops the entry.
 */
export const getAllAppIDInfos = () => {
  const ids = config().quenmar
  return [
    { appId: ids.androidAppID, appSecret: ids.androidAppSecret, platform: 'android' },
    { appId: ids.iosAppID, appSecret: ids.iosAppSecret, platform: 'ios' },
    { appId: ids.wxAppID ?? '', appSecret: ids.wxAppSecret ?? '', platform: 'wx' },
  ].filter(({ appId, appSecret }) => appId && appSecret)
}

/**
 * Tries the full language code, then its first two letters, then the app's general name: "zh-Hant"
 * has no table of its own here and gets the name from "zh".
 */
export const getAppName = (lang: string) => {
  const { language, app } = config()
  return language[lang]?.APP_NAME ?? language[lang.slice(0, 2)]?.APP_NAME ?? app.name
}

/**
 * The colours lie directly in the result, next to `fontSize`, which stays a map of its own.
 */
export const getTheme = () => {
  const { color, fontSize } = config().app
  return { ...color, fontSize } as Record<string, string | undefined> & {
    tintColor: string
    fontSize: Record<string, number>
  }
}

export const getLanguageConfig = () => config().supportLanguages
/**
 * Reads the app's own texts, without those filled in from Chinese. A language without a table
 * gives the key back, but a table that lacks the key gives undefined: with only "zh" configured,
 * "en" returns the key itself.
 */
export const getTemplateLanguage = (key: string, lang: string) => {
  const texts = rawTemplateConfig.language?.[lang.slice(0, 2)]
  return texts ? texts[key] : key
}
export const getTemplateConfUpdatedAt = () => rawTemplateConfig.updated_at
/**
 * Only a key in the app's own document counts; the framework's default for `AMap` is not seen
 * here.
 */
export const getAmapKey = () => (rawTemplateConfig.AMap ? rawTemplateConfig.AMap.androidKey : '')

// Homes and rooms: the configuration can switch them off or name them differently.
const firstArea = () => config().areaConfig?.firstArea
const secondArea = () => config().areaConfig?.secondArea
/**
 * A configured word wins over the usual one, and both may be keys of texts: the second area's
 * default name "FULL_HOME" is translated in place of "DEFAULT".
 */
const wordFor = (configured: string | undefined, usual: TextKey) => translateIfKey(configured ?? usual)
export const getFirstAreaSupport = () => firstArea()?.enable ?? true
export const getFirstAreaName = () => wordFor(firstArea()?.areaName, 'HOME')
export const getFirstAreaDefaultName = () => wordFor(firstArea()?.defaultName, 'MY_HOME')
export const getSecondAreaSupport = () => secondArea()?.enable ?? true
export const getSecondAreaName = () => wordFor(secondArea()?.areaName, 'ROOM')
export const getSecondAreaDefaultName = () => wordFor(secondArea()?.defaultName, 'DEFAULT')

export const getSceneConfig = () => config().sceneSupport
export const getSceneSupport = () => getSceneConfig()?.enable ?? true
export const getSceneConditionsConfig = () => getSceneConfig()?.conditions
export const getSceneWeatherConfig = () => getSceneConditionsConfig()?.find(({ id }) => id === 'WEATHER')

// Alarm notices by text message and phone call
export const getSupportNotice = () => config().supportNotice
/**
 * An entry without `enable` counts as off. The app's list replaces the framework's whole, so `{
 * id: 'SMS' }` arrives here without the default `enable: false`.
 */
export const getSupportNoticeConfig = (id: string) =>
  Boolean(getSupportNotice()?.find((entry) => entry.id === id)?.enable)
export const getPhoneNotiConfig = () => getSupportNoticeConfig('PHONE')
export const getSMSNotiConfig = () => getSupportNoticeConfig('SMS')
export const supportNotice = () => getPhoneNotiConfig() || getSMSNotiConfig()
/**
 * One notice that is switched on is enough, even if `emergencyContact` is missing or off.
 */
export const supportEmergencyContact = () =>
  (getSupportNotice() ?? []).some(({ id, enable }) => ['SMS', 'PHONE'].includes(id) && enable === true) ||
  (config().emergencyContact?.enable ?? false)

export const getSupportDrakMode = () => config().supportDrakMode ?? false
export const getSupportNotificationCenter = () => config().notificationCenter?.enable ?? false
export const getSupportExperienceCenter = () => config().experienceCenter?.enable ?? false
export const getSupportWeather = () => config().supportWeather?.enable ?? true
export const getSupportVoicePlatform = () =>
  Object.values(config().voiceTips ?? {}).some((entry) => Boolean(entry?.enable))
/**
 * Gives the configured limit itself, whatever its kind, and false if there is none.
 */
export const getHomeShareConfigLimit = () => config().homeShareConfig?.shareTimeLimit ?? false

export const getGoogleInAppStore = () => config().appStoreInfo?.googleInAppStore ?? true
export const getGoogleInAppStoreLink = () =>
  `https://play.google.com/store/apps/details?id=${packageInfo.bundleId}`

export const haveSupportWallet = () =>
  Boolean(config().wallet?.wechat?.enable || config().wallet?.alipay?.enable)

/** Whether the log-in with the phone's own number comes before the normal log-in page. */
export const highLevelThanNormalLogin = () => (config().supportMobileNumberQuickLogin?.level ?? 0) > 10

const widget = (name: string) => Boolean(config().widget?.[name]?.enable)
export const supportControlWidget = () => widget('supportControlWidget')
export const supportStateWidget = () => widget('supportStateWidget')
/**
 * Switching scenes off takes their widget away too, whatever the widget's own switch says.
 */
export const supportSceneWidget = () => getSceneSupport() && widget('supportSceneWidget')
export const supportWidget = () => supportControlWidget() || supportStateWidget() || supportSceneWidget()

export const supportWechatBind = () => config().supportWechatBind ?? true
export const supportsWechatLogin = () => (config().quickLogin ?? []).some(({ id }) => id === 'wechat')
