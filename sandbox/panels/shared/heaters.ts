import type { Values } from '../members.ts'
import { type ApplianceLook, appliancePage, type MainAction } from './AppliancePage.tsx'
import { AMOUNT, TEMPERATURE } from './ranges.ts'
import type { Translate } from './texts.ts'

const STATES = ['heating', 'keeping', 'cooling'] as const

/** The key of a state's text. The cloud sends the state's name, the appliance itself its number. */
export const temperatureState = (state?: unknown) =>
  state === undefined
    ? 'loading'
    : (STATES.find((name, i) => i === state || name === String(state).toLowerCase()) ?? 'keeping')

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

/**
 * The button that makes a bottle, or stops that. It sends the amount that its label shows, as somebody may have set
 * another one by hand. Until all makers have reported their state, it only stops them.
 */
export function pouring(makers: Values[], t: Translate): MainAction {
  const isIdle = (data: Values) => data.water_output === false && data.wateryield && data.temp_set
  if (!makers.every(isIdle)) return { label: t('stop'), values: { water_output: false } }
  const isAgreed = (name: string) =>
    makers.length > 0 && makers.every((data) => data[name] === makers[0][name])
  const settings = ['temp_set', 'wateryield'].filter(isAgreed).map((name) => [name, makers[0][name]])
  return {
    label: isAgreed('wateryield') ? t('pourAmount', { amount: makers[0].wateryield }) : t('pour'),
    values: { switch: true, ...Object.fromEntries(settings), water_output: true },
  }
}

const temperature = { name: 'temp_set', label: 'target', range: TEMPERATURE } as const

const maker: ApplianceLook = {
  now,
  steps: [temperature, { name: 'wateryield', label: 'amount', range: AMOUNT }],
  action: pouring,
  switches: [
    ['boiling', 'boiling'],
    ['mute', 'mute'],
    ['night_mode', 'night'],
  ],
}

export const MakersPage = appliancePage(maker)

export const warmer: ApplianceLook = {
  now,
  steps: [temperature],
  switches: [['mute', 'mute']],
}
