/*
 * Describes optional features as plain data in the shape of the app's configuration. Titles and
 * texts in the content lists are keys, whose wording stands under `language` in Chinese and
 * English, so a new key needs an entry in both. Addresses of videos and the product icon are taken
 * from `settings` once, when the module loads; later changes there don't reach this object.
 */
import { settings } from './settings'
import type { AppTemplateConfig } from './templateConfig'

/**
 * All five assistants under `voiceTips` share this one object, so a change here shows for each of
 * them. The name also stands inside both wordings of `VOICE_HELP_1`, which must be changed along
 * with it.
 */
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

/** Features that the brand's configuration keeps off. Builds that are no release can switch them on (`allFeatures`). */
export const furtherFeatures: AppTemplateConfig = {
  supportDrakMode: true,
  experienceCenter: { enable: true },
  internetContentProvider: '粤ICP备00000000号-1A',
  aboutUs: {
    copyRight: true,
    customerServiceNumber: '400-000-0000',
    content: [
      { id: 1, title: 'ABOUT_MAKERS' },
      { id: 2, text: 'ABOUT_MAKERS_1' },
      { id: 3, image: settings.products.pumpK8.icon },
      { id: 4, text: 'ABOUT_MAKERS_2' },
      { id: 5, video: `${settings.panels.videos}remote_control_video.mp4` },
    ],
  },
  /** Without a page on Google Play, the app downloads newer versions by itself. */
  appStoreInfo: { googleInAppStore: false },
  widget: {
    supportControlWidget: { enable: true },
    supportStateWidget: { enable: true },
    supportSceneWidget: { enable: true },
  },
  language: {
    zh: {
      ABOUT_MAKERS: '夜里也有人陪着你',
      ABOUT_MAKERS_1: '我们也是爸爸妈妈，做的都是自己在凌晨三点想要的东西：安静、好用、单手就能操作。',
      ABOUT_MAKERS_2: '吸奶器、温奶器和消毒器都连着这个应用，躺在床上就能控制。',
      VOICE_HELP: '三步就能用语音控制',
      VOICE_HELP_1: '1. 打开语音助手的应用，在技能里搜索“TAVEMI”。',
      VOICE_HELP_2: '2. 输入这里显示的授权码。',
      VOICE_HELP_3: '3. 对助手说：“发现设备”。',
    },
    en: {
      ABOUT_MAKERS: 'With you through the night',
      ABOUT_MAKERS_1:
        'We are parents, too. We make what we wanted at three in the morning: quiet, simple, and fine with one hand.',
      ABOUT_MAKERS_2: 'Pumps, warmers and sterilizers all follow this app, so you can stay in bed.',
      VOICE_HELP: 'Three steps to your voice',
      VOICE_HELP_1: '1. Open the assistant’s app and look for the skill “TAVEMI”.',
      VOICE_HELP_2: '2. Enter the code that you got here.',
      VOICE_HELP_3: '3. Tell the assistant: “Discover my devices”.',
    },
  },
  voiceTips: { echo: skill, googleHome: skill, Mi: skill, Tmall: skill, Baidu: skill },
}
