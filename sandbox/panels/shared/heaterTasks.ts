import { TEMPERATURE } from './ranges.ts'

/** As the app's own pages write it. */
export const DEGREES = { ...TEMPERATURE, unit: '℃' }

export const switched = (name: string, attr: string, value: boolean, ...support: string[]) => ({
  name,
  attr,
  value,
  dataType: 'Boolean',
  support,
})

/** What every appliance that warms water does in scenes and reports to them. The names are keys of its texts. */
export const heaterTasks = [
  switched('turnOn', 'switch', true, 'result'),
  switched('turnOff', 'switch', false, 'result'),
  switched('mute', 'mute', true, 'result'),
  switched('nowOn', 'switch', true, 'condition'),
  switched('nowOff', 'switch', false, 'condition'),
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
