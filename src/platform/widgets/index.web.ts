export { storedWidgets as widgets } from './storedWidgets'
