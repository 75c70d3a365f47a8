export { keptWidgets as widgets } from './kept'
