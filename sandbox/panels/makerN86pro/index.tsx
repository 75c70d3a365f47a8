/*
 * Publishes the shared `makerPanel`, adding to that same object a card built from four pictures.
 */
import { cardOf, makerDoes } from '../shared/forApp.ts'
import { makerPanel } from '../shared/heaters.ts'
import done from './card/done.png'
import off from './card/off.png'
import ready from './card/ready.png'
import working from './card/working.png'

export default Object.assign(makerPanel, cardOf(makerDoes, { off, ready, working, done }))
