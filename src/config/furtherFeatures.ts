import { settings } from './settings'
import type { AppTemplateConfig } from './templateConfig'

const skill = {
  enable: true,
  skillName: 'TAVEMI',
  content: [
    { id: 1, title: 'VOICE_HELP' },
    { id: 2, text: 'VOICE_HELP_1' },
    { id: 3, text: 'VOICE_HELP_2' },
    { id: 4, video: `${settings.panels.videos}remote_control_video.mp4` },
    { id: 5, text: 'VOICE_HELP_3' },
  ],
}

/** What the brand's own configuration keeps switched off. Builds that are no release can start with it. */
export const furtherFeatures: AppTemplateConfig = {
  supportDrakMode: true,
  experienceCenter: { enable: true },
  /** Google Play has no page for the app: it fetches newer versions itself. */
  appStoreInfo: { googleInAppStore: false },
  widget: {
    supportControlWidget: { enable: true },
    supportStateWidget: { enable: true },
    supportSceneWidget: { enable: true },
  },
  language: {
    zh: {
      VOICE_HELP: '三步就能用语音控制',
      VOICE_HELP_1: '1. 打开语音助手的应用，在技能里搜索“TAVEMI”。',
      VOICE_HELP_2: '2. 输入这里显示的授权码。',
      VOICE_HELP_3: '3. 对助手说：“发现设备”。',
    },
    en: {
      VOICE_HELP: 'Three steps to your voice',
      VOICE_HELP_1: '1. Open the assistant’s app and look for the skill “TAVEMI”.',
      VOICE_HELP_2: '2. Enter the code that you got here.',
      VOICE_HELP_3: '3. Tell the assistant: “Discover my devices”.',
    },
  },
  voiceTips: { echo: skill, googleHome: skill, Mi: skill, Tmall: skill, Baidu: skill },
}
