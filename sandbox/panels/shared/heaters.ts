import type { Values } from '../members.ts'
import { type ApplianceLook, appliancePanel } from './AppliancePanel.tsx'
import type { Translate } from './texts.ts'

const STATES = ['heating', 'keeping', 'cooling'] as const

/** The cloud names a state where the appliance itself gives its number. */
export const temperatureState = (state: unknown = 0) =>
  STATES.find((name, i) => i === state || name === String(state).toLowerCase()) ?? 'keeping'

/** Values of `output_process`. */
export const POURING = 1
export const POURED = 2

const now = (data: Values, t: Translate) => ({
  figure: `${data.temp_current ?? '–'}°`,
  state: data.water_output
    ? Number(data.output_process) === POURING
      ? t('pouring')
      : t('pourAt', { temperature: data.temp_set })
    : t(temperatureState(data.work_state)),
})
const temperature = { name: 'temp_set', label: 'target', min: 37, max: 95, step: 1, unit: '°' } as const

const maker: ApplianceLook = {
  now,
  steps: [temperature, { name: 'wateryield', label: 'amount', min: 30, max: 500, step: 10, unit: ' ml' }],
  action: ({ water_output }, t) =>
    water_output
      ? { label: t('stop'), values: { water_output: false } }
      : { label: t('pour'), values: { switch: true, water_output: true } },
  switches: [
    ['boiling', 'boiling'],
    ['mute', 'mute'],
    ['night_mode', 'night'],
  ],
}

export const makerPanel = appliancePanel(maker)

export const warmerPanel = appliancePanel({
  now,
  steps: [temperature],
  switches: [['mute', 'mute']],
})
