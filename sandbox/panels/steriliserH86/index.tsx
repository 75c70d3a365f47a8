import { appliancePanel } from '../shared/AppliancePanel.tsx'

const STORING = 2

export default appliancePanel({
  now: ({ status, work_remain_time: minutes }, t) =>
    status === STORING || !minutes
      ? { figure: '', state: t(status === STORING ? 'storing' : 'idle') }
      : { figure: String(minutes), state: t('left') },
  choices: { name: 'work_mode', options: ['auto', 'disinfect', 'dry'] },
  switches: [
    ['storage_switch', 'storage'],
    ['anion', 'anion'],
    ['night_mode', 'night'],
  ],
})
