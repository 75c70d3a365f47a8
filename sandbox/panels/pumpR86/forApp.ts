import off from './card/off.png'
import ready from './card/ready.png'
import working from './card/working.png'

type Values = Record<string, any>

/** The appliance's picture on its card; one that hasn't told yet keeps the product's own. */
export function getStateIcon({ deviceData }: { deviceData: { data?: Values } }) {
  const { power_status, start_status } = deviceData.data ?? {}
  if (power_status === undefined) return undefined
  if (!power_status) return off
  return start_status ? working : ready
}

/** The panel opens on the alarm. */
export const getRouterParams = ({ name, type }: { name: string; type: string }) => ({ alarm: { name, type } })

const BOTH = ['condition', 'result']

const switched = (name: string, attr: string, value: boolean) => ({
  name,
  attr,
  value,
  dataType: 'Boolean',
  support: BOTH,
})

/** What the pump offers to scenes. The names are keys of the product's texts. */
export const getSceneTaskTypes = () => [
  switched('on', 'power_status', true),
  switched('off', 'power_status', false),
  switched('start', 'start_status', true),
  switched('pause', 'start_status', false),
  {
    name: 'DP-work_mode',
    attr: 'work_mode',
    dataType: 'Enumeration',
    support: BOTH,
    options: [1, 2, 3, 4].map((value) => ({ value, label: `mode_${value}` })),
  },
  switched('light', 'Night_light_status', true),
  {
    name: 'DP-battery_percentage',
    attr: 'battery_percentage',
    dataType: 'Number',
    support: ['condition'],
    min: 0,
    max: 100,
    unit: '%',
  },
]
