/*
 * Makes the page and the card of a warmer by combining shared settings for heaters with its own
 * pictures.
 */
import picture from '../../pictures/products/warmerW60.png'
import { panelOf } from '../parts/panelOf.tsx'
import { appliancePage } from '../shared/AppliancePage.tsx'
import { cardOf, warmerDoes } from '../shared/appExports.ts'
import { warmer } from '../shared/heaters.ts'
import { heaterTasks } from '../shared/heaterTasks.ts'
import { i18n } from '../shared/texts.ts'
import done from './card/done.png'
import off from './card/off.png'
import working from './card/working.png'

/**
 * The picture stands after the spread, so it wins over one in warmer.
 */
export default Object.assign(panelOf('warmerW60', appliancePage({ ...warmer, picture })), {
  ...cardOf(warmerDoes, { off, working, done }),
  getSceneTaskTypes: () => heaterTasks,
  i18n,
})
