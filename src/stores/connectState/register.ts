import { pageStores } from '../registry'
import { ConnectStateStore } from './ConnectStateStore'

// Imported by the pages that add appliances, so that the app's start doesn't load this store.
pageStores.connectState = ConnectStateStore
