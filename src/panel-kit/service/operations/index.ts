import type { TemplateService } from '@/panel-kit/service/TemplateService'
import type { RootStores } from '@/stores/registry'
import { deviceManagement } from './deviceManagement'
import { makerRecords } from './makerRecords'
import { menu } from './menu'
import { notices } from './notices'
import { pumpRecords } from './pumpRecords'
import { scenes } from './scenes'
import { surface } from './surface'
import { timers } from './timers'

/** Context of the operations. Read `service._device` in each call, not before, since it can change. */
export interface Panel {
  service: TemplateService
  stores: RootStores
  /** Closes the panel's page, and no other. */
  close: () => void
}

/** A group of operations, by the names that panels call. */
export type Operations = Record<string, (...args: any[]) => unknown>

const groups: ((panel: Panel) => Operations)[] = [
  menu,
  deviceManagement,
  scenes,
  timers,
  notices,
  pumpRecords,
  makerRecords,
  surface,
]

export const operationsFor = (panel: Panel): Operations =>
  Object.assign({}, ...groups.map((group) => group(panel)))
