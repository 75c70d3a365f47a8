import { observable, runInAction } from 'mobx'

/** The level of each open layer (sheet, dialog, menu), by the layer's place in the stacking order. */
export const openLayers = observable.map<number, number>()

interface Page {
  key: string
  name: string
}

const front = observable.box<Page | undefined>(undefined, { deep: false })
/** The visible page; undefined until the navigator is mounted. It is set after the page's first effects have run. */
export const frontPage = () => front.get()
export const setFrontPage = (page?: Page) => runInAction(() => front.set(page))

let last = 0
/** A place above all those given out before. */
export const nextPlace = () => ++last

/** The place of the highest open layer below `place`; 0 is the page. */
export const layerBelow = (place = Infinity) =>
  Math.max(0, ...[...openLayers.keys()].filter((layer) => layer < place))

/** Milliseconds within which a second tap counts as part of a double tap. */
export const DOUBLE_TAP_TIME = 300
