import { ConnectStateStore } from './connectState/ConnectStateStore'
import { pageStores } from './registry'

// Loaded with the pages that add an appliance: the app's start does without it.
pageStores.connectState = ConnectStateStore
