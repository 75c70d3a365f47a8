/**
 * Holds the menu's texts in Chinese and English, and looks them up by key for a locale. The
 * Chinese table defines which keys exist; the other table and the lookup take their type from it.
 */
const zh = {
  menu: '更多',
  close: '关闭',
  name: '名称',
  room: '房间',
  editGroup: '编辑群组',
  timers: '定时',
  remove: '删除设备',
  removeTip: '删除后，需要重新添加才能使用。',
  cancel: '取消',
  confirm: '删除',
  noTimers: '还没有定时',
  newTimer: '添加定时',
  time: '时间',
  turnOn: '开机',
  turnOff: '关机',
  once: '仅一次',
  removeTimer: '删除 {{time}} 的定时',
  timerAt: '{{time}} 的定时',
  failed: '没有成功，请重试',
  TODAY: '今天',
  EVERY_DAY: '每天',
  WORKING_DAYS: '工作日',
  WEEKENDS: '周末',
  SUN: '周日',
  MON: '周一',
  TUE: '周二',
  WED: '周三',
  THU: '周四',
  FRI: '周五',
  SAT: '周六',
}

export type MenuText = keyof typeof zh

/**
 * A key that is added to `zh` must be added here too, or the type check fails.
 */
const en: Record<MenuText, string> = {
  menu: 'More',
  close: 'Close',
  name: 'Name',
  room: 'Room',
  editGroup: 'Edit group',
  timers: 'Timers',
  remove: 'Delete device',
  removeTip: 'To use it again, you will have to add it anew.',
  cancel: 'Cancel',
  confirm: 'Delete',
  noTimers: 'No timers yet',
  newTimer: 'Add a timer',
  time: 'Time',
  turnOn: 'Turn on',
  turnOff: 'Turn off',
  once: 'Once',
  removeTimer: 'Delete the timer at {{time}}',
  timerAt: 'Timer at {{time}}',
  failed: 'That didn’t work, please try again',
  TODAY: 'Today',
  EVERY_DAY: 'Every day',
  WORKING_DAYS: 'Work days',
  WEEKENDS: 'Weekends',
  SUN: 'Sun',
  MON: 'Mon',
  TUE: 'Tue',
  WED: 'Wed',
  THU: 'Thu',
  FRI: 'Fri',
  SAT: 'Sat',
}

export type MenuTranslate = (key: MenuText, values?: { time: string }) => string

/**
 * Locales that begin with `zh`, such as `zh-CN`, get Chinese and others English. Without `values`,
 * the place for the time becomes empty; only its first occurrence is replaced.
 */
export const menuTexts =
  (locale: string): MenuTranslate =>
  (key, values) =>
    (locale.startsWith('zh') ? zh : en)[key].replace('{{time}}', values?.time ?? '')
