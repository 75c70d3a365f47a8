import type { TemplateService } from '@/panel-kit/service/TemplateService'
import type { RootStores } from '@/stores/registry'
import { care } from './care'
import { makerRecords } from './makerRecords'
import { menu } from './menu'
import { notices } from './notices'
import { pumpRecords } from './pumpRecords'
import { scenes } from './scenes'
import { surface } from './surface'
import { timers } from './timers'

/** What operations work with. The device and all else of the service is read when a panel calls, not before. */
export interface Panel {
  service: TemplateService
  stores: RootStores
  /** Closes the panel's page, and no other. */
  close: () => void
}

/** Operations that belong together, by the names under which panels call them. */
export type Operations = Record<string, (...args: any[]) => unknown>

/** One file a subject. */
const groups: ((panel: Panel) => Operations)[] = [
  menu,
  care,
  scenes,
  timers,
  notices,
  pumpRecords,
  makerRecords,
  surface,
]

export const operationsFor = (panel: Panel): Operations =>
  Object.assign({}, ...groups.map((group) => group(panel)))
