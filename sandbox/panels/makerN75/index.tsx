/*
 * Publishes a panel made from `MakerPage`, with a card built from its four pictures. `forScenes`
 * is spread last, so it wins where keys coincide.
 */
import { panelOf } from '../parts/panelOf.tsx'
import { cardOf, makerDoes } from '../shared/appExports.ts'
import { MakerPage } from '../shared/maker/MakerPage.tsx'
import { forScenes } from '../shared/maker/scenes.tsx'
import done from './card/done.png'
import off from './card/off.png'
import ready from './card/ready.png'
import working from './card/working.png'

export default Object.assign(panelOf('makerN75', MakerPage), {
  ...cardOf(makerDoes, { off, ready, working, done }),
  ...forScenes,
})
