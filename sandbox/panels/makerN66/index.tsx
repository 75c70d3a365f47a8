/*
 * Publishes a panel made from `MakerPage`, with the properties of `forScenes` added.
 */
import { panelOf } from '../parts/panelOf.tsx'
import { MakerPage } from '../shared/maker/MakerPage.tsx'
import { forScenes } from '../shared/maker/scenes.tsx'

export default Object.assign(panelOf('makerN66', MakerPage), forScenes)
