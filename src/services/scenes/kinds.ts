// The ids are kept in scenes and sent to the servers. Titles and tips are keys of texts, icons names for `SvgIcon`.

export const CONDITION_TYPES = [
  {
    id: 'COMPLETE_MANUALLY',
    title: 'MANUAL_EXECUTION',
    tips: 'WHEN_CLICKING_ON_THE_SCENE',
    icon: 'shoudongzhihang',
  },
  { id: 'TIMER', title: 'TIMER', tips: 'CONDITION_TYPES_TIMER_TIPS', icon: 'naozhong' },
  {
    id: 'FENCE',
    title: 'WHEN_GEOGRAPHICAL_LOCATION_CHANGES',
    tips: 'CONDITION_TYPES_FENCE_TIPS',
    icon: 'diliweizhi',
  },
  {
    id: 'WEATHER',
    title: 'WHEN_OUTDOOR_WEATHER_CHANGES',
    tips: 'CONDITION_TYPES_WEATHER_TIPS',
    icon: 'tianqibianhua',
  },
] as const

export const RESULTS_TYPES = [
  { id: 'COMPLETE_MANUALLY', title: 'SELECT_MANNUAL_SCENE', tips: '', icon: 'chufa' },
  { id: 'NOTICE', title: 'SEND_NOTIFICATION', tips: '', icon: 'shoujitongzhi' },
  { id: 'DELAY', title: 'DELAY', tips: '', icon: 'yanshi' },
] as const

export const NOTIFICATION_TYPES = [
  { id: 'NOTICE', text: 'SEND_NOTIFICATION_TO_PHONE', noticeType: 'notice' },
  { id: 'SMS', text: 'SEND_MESSAGE_TO_CONTACT', noticeType: 'sms' },
  { id: 'PHONE', text: 'CALL_CONTACT', noticeType: 'tel' },
] as const
