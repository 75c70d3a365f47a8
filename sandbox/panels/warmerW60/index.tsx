import { panelOf } from '../parts/panelOf.tsx'
import { cardOf, warmerDoes } from '../shared/appExports.ts'
import { WarmerPage } from '../shared/heaters.ts'
import { heaterTasks } from '../shared/heaterTasks.ts'
import { i18n } from '../shared/texts.ts'
import done from './card/done.png'
import off from './card/off.png'
import working from './card/working.png'

export default Object.assign(panelOf('warmerW60', WarmerPage), {
  ...cardOf(warmerDoes, { off, working, done }),
  getSceneTaskTypes: () => heaterTasks,
  i18n,
})
