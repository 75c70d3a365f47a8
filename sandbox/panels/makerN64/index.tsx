/*
 * Publishes the shared `MakerPanel` itself, with the properties of `forScenes` added.
 */
import { MakerPanel } from '../shared/maker/MakerPanel.tsx'
import { forScenes } from '../shared/maker/scenes.tsx'

export default Object.assign(MakerPanel, forScenes)
