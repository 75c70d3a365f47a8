import { pageStores } from '../registry'
import { ConnectStateStore } from './ConnectStateStore'

// Loaded with the pages that add an appliance: the app's start does without it.
pageStores.connectState = ConnectStateStore
