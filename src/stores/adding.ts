import { BleConnectStateStore } from './BleConnectStateStore'
import { ConnectStateStore } from './connectState/ConnectStateStore'
import { pageStores } from './registry'

// Whoever adds an appliance needs these; nobody else does.
Object.assign(pageStores, { bleConnectState: BleConnectStateStore, connectState: ConnectStateStore })
