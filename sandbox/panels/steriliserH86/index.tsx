/*
 * Builds the page and the card of a steriliser from shared parts; what is set here is its picture,
 * its state line and the names of the properties behind its controls.
 */
import picture from '../../pictures/products/steriliserH86.png'
import { panelOf } from '../parts/panelOf.tsx'
import { appliancePage } from '../shared/AppliancePage.tsx'
import { cardOf, steriliserDoes } from '../shared/appExports.ts'
import { i18n } from '../shared/texts.ts'
import done from './card/done.png'
import off from './card/off.png'
import ready from './card/ready.png'
import working from './card/working.png'

const STORING = 2

const SteriliserPage = appliancePage({
  picture,
  now({ status, work_remain_time: minutes }, t) {
    // Storing comes first, so minutes that remain aren't shown then. Otherwise 25 gives the figure
    // '25', 0 reads as idle and undefined as loading.
    if (status === STORING) return { figure: '', state: t('storing') }
    if (minutes) return { figure: String(minutes), state: t('left') }
    return { figure: '', state: t(minutes === undefined ? 'loading' : 'idle') }
  },
  choices: { name: 'work_mode', options: ['auto', 'disinfect', 'dry'] },
  switches: [
    ['storage_switch', 'storage'],
    ['anion', 'anion'],
    ['night_mode', 'night'],
  ],
})

export default Object.assign(panelOf('steriliserH86', SteriliserPage), {
  ...cardOf(steriliserDoes, { off, ready, working, done }),
  i18n,
})
