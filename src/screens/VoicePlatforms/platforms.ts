/*
 * Joins three sources into one entry per platform: the fixed table, the configuration's
 * `voiceTips` and the account's links.
 */
import { translate } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'
import type { VoiceLink } from '@/services/rest/voicePlatforms'
import type { VoicePlatformEntry } from '@/stores/VoicePlatformStore'

/**
 * The order here is the order on the page. `type` is the key in `voiceTips`, while `typeNum`
 * matches the `type` of a link.
 */
const PLATFORMS = [
  {
    type: 'echo',
    typeNum: 1,
    name: 'ALEXA',
    scheme: { iOS: 'alexa://', android: 'com.amazon.dee.app' },
    statisticsType: 'Alexa',
  },
  {
    type: 'googleHome',
    typeNum: 2,
    name: 'GOOGLEHOME',
    scheme: { iOS: 'googlehome://', android: 'com.google.android.apps.chromecast.app' },
    statisticsType: 'Google Home',
  },
  {
    type: 'Mi',
    typeNum: 5,
    name: 'MI_VOICE',
    scheme: { iOS: 'mihome://', android: 'com.xiaomi.smarthome' },
    statisticsType: 'Mi',
  },
  {
    type: 'Tmall',
    typeNum: 3,
    name: 'TMALL_VOICE',
    scheme: { iOS: 'assistant://', android: 'com.alibaba.ailabs.tg' },
    statisticsType: 'Tmall',
  },
  {
    type: 'Baidu',
    typeNum: 4,
    name: 'BAIDU_VOICE',
    scheme: { iOS: '', android: 'com.xiaodu.smartspeaker' },
    statisticsType: 'Baidu',
  },
] as const

/** The platforms that the configuration offers, each with its link to the account, if there is one. */
export function offeredPlatforms(links: VoiceLink[]): VoicePlatformEntry[] {
  const { voiceTips } = getTemplateConfig()
  // A platform missing from `voiceTips` is left out just like a disabled one.
  return PLATFORMS.filter(({ type }) => voiceTips[type]?.enable).map((platform) => {
    // The mere presence of a link means open: a link of type 5 opens 'Mi' and supplies its code,
    // and without one `authCode` is undefined.
    const link = links.find(({ type }) => type === platform.typeNum)
    return {
      ...voiceTips[platform.type],
      ...platform,
      name: translate(platform.name),
      authCode: link?.authCode,
      open: !!link,
    }
  })
}
