import { ConnectStateStore } from './connectState/ConnectStateStore'
import { pageStores } from './registry'

// Whoever adds an appliance needs it; nobody else does.
pageStores.connectState = ConnectStateStore
