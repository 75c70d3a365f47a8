import { type ApplianceLook, appliancePanel, type Values } from './AppliancePanel.tsx'
import type { Translate } from './texts.ts'

const STATES = ['heating', 'keeping', 'cooling'] as const

/** The cloud names a state where the appliance itself gives its number. */
const stateOf = (state: unknown = 0) =>
  STATES.find((name, i) => i === state || name === String(state).toLowerCase()) ?? 'keeping'

const now = (data: Values, t: Translate) => ({
  figure: `${data.temp_current ?? '–'}°`,
  state: t(data.water_output ? 'pouring' : stateOf(data.work_state)),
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
    ['switch', 'power'],
    ['boiling', 'boiling'],
    ['mute', 'mute'],
    ['night_mode', 'night'],
  ],
}

export const makerPanel = appliancePanel(maker)

export const warmerPanel = appliancePanel({
  now,
  steps: [temperature],
  switches: [
    ['switch', 'power'],
    ['mute', 'mute'],
  ],
})
