import { widgetStore } from '../../../modules/widget-store'
import { taskQueue } from '../taskQueue'
import { storedWidgets, widgetsWith } from './storedWidgets'
import type { WidgetLists } from './types'

const NAMES = { control: 'ControlDeviceList', state: 'StateDeviceList', scene: 'SceneList' } as const

const next = taskQueue()

const phoneLists = (store: NonNullable<typeof widgetStore>): WidgetLists => ({
  save: (kind, entries) => next(() => store[`save${NAMES[kind]}`](entries)),
  read: (kind) => next(async () => (await store[`get${NAMES[kind]}`]())?.data ?? undefined),
  clear: () => next(() => store.clearAllData()),
})

/** Keeps the lists where native widgets can read them; builds without the native module use the app's own storage. */
export const widgets = widgetStore ? widgetsWith(phoneLists(widgetStore)) : storedWidgets
