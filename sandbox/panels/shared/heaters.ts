import type { Values } from '../members.ts'
import { type ApplianceLook, appliancePage } from './AppliancePage.tsx'
import { AMOUNT, TEMPERATURE } from './ranges.ts'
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
const temperature = { name: 'temp_set', label: 'target', range: TEMPERATURE } as const

const maker: ApplianceLook = {
  now,
  steps: [temperature, { name: 'wateryield', label: 'amount', range: AMOUNT }],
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

export const MakersPage = appliancePage(maker)

export const WarmerPage = appliancePage({
  now,
  steps: [temperature],
  switches: [['mute', 'mute']],
})
