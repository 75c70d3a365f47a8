import type { AppTemplateConfig } from './templateConfig'

const skill = { enable: true, skillName: 'APP_NAME', content: [] }

/** What the brand's own configuration keeps switched off. Builds that are no release can start with it. */
export const furtherFeatures: AppTemplateConfig = {
  supportDrakMode: true,
  /** Google Play has no page for the app: it fetches newer versions itself. */
  appStoreInfo: { googleInAppStore: false },
  widget: {
    supportControlWidget: { enable: true },
    supportStateWidget: { enable: true },
    supportSceneWidget: { enable: true },
  },
  voiceTips: { echo: skill, googleHome: skill, Mi: skill, Tmall: skill, Baidu: skill },
}
