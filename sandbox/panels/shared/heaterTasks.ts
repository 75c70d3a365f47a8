import { TEMPERATURE } from './ranges.ts'

/** The temperature's range, with the unit as the app's own pages write it. */
export const DEGREES = { ...TEMPERATURE, unit: '℃' }

export const switchTask = (name: string, attr: string, value: boolean, ...support: string[]) => ({
  name,
  attr,
  value,
  dataType: 'Boolean',
  support,
})

/** Conditions and actions in scenes that all appliances with warm water have. The names are keys of their texts. */
export const heaterTasks = [
  switchTask('turnOn', 'switch', true, 'result'),
  switchTask('turnOff', 'switch', false, 'result'),
  switchTask('mute', 'mute', true, 'result'),
  switchTask('nowOn', 'switch', true, 'condition'),
  switchTask('nowOff', 'switch', false, 'condition'),
  { name: 'target', attr: 'temp_set', dataType: 'Number', defaultAttrs: { switch: true }, ...DEGREES },
  {
    name: 'waterNow',
    attr: 'temp_current',
    dataType: 'Number',
    support: ['condition'],
    min: 0,
    max: 100,
    unit: '℃',
  },
]
