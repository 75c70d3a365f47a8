import off from './card/off.png'
import ready from './card/ready.png'
import working from './card/working.png'

type Values = Record<string, any>

/** The picture on the appliance's card; until its state is known, the product's own is shown. */
export function getStateIcon({ deviceData }: { deviceData: { data?: Values } }) {
  const { power_status, start_status } = deviceData.data ?? {}
  if (power_status === undefined) return undefined
  if (!power_status) return off
  return start_status ? working : ready
}

/** Params with which the panel opens from an alarm. */
export const getRouterParams = ({ name, type }: { name: string; type: string }) => ({ alarm: { name, type } })

const BOTH = ['condition', 'result']

const switchTask = (name: string, attr: string, value: boolean) => ({
  name,
  attr,
  value,
  dataType: 'Boolean',
  support: BOTH,
})

/** The pump's conditions and actions in scenes. The names are keys of the product's texts. */
export const getSceneTaskTypes = () => [
  switchTask('on', 'power_status', true),
  switchTask('off', 'power_status', false),
  switchTask('start', 'start_status', true),
  switchTask('pause', 'start_status', false),
  {
    name: 'DP-work_mode',
    attr: 'work_mode',
    dataType: 'Enumeration',
    support: BOTH,
    options: [1, 2, 3, 4].map((value) => ({ value, label: `mode_${value}` })),
  },
  switchTask('light', 'Night_light_status', true),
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
