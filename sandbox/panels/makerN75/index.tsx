export { makerPanel as default } from '../shared/heaters.ts'
