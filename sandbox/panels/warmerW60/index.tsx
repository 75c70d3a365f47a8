export { warmerPanel as default } from '../shared/heaters.ts'
