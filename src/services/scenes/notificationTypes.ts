/** Ways to tell people in a scene. The texts are keys. */
export const NOTIFICATION_TYPES = [
  { id: 'NOTICE', text: 'SEND_NOTIFICATION_TO_PHONE', noticeType: 'notice' },
  { id: 'SMS', text: 'SEND_MESSAGE_TO_CONTACT', noticeType: 'sms' },
  { id: 'PHONE', text: 'CALL_CONTACT', noticeType: 'tel' },
] as const
