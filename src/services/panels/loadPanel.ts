import type { ComponentType } from 'react'
import { files } from '@/platform/files'
import type { AlarmInfo } from '@/services/device/types'
import { panelRuntime } from './runtime'

/** A panel's root component; it may carry functions that other parts of the app ask for. */
export type PanelComponent = ComponentType<any> & {
  /** A picture for the appliance's card. */
  getStateIcon?(of: { device: any; deviceData: any; productConfig: any }): string | undefined
  /** A short text for the appliance's card. */
  renderDeviceState?(of: { device: any; deviceData: any; productConfig: any; languageKey: string }): unknown
  /** How the panel is to open on an alarm. */
  getRouterParams?(alarm: AlarmInfo): object
  getSceneTaskTypes?(templateConfig: any): any[]
  /** The product's own texts. */
  i18n?: { t(key: string, options?: object): string }
}

export const ComponentError = {
  NotExist: 'not exist',
  GetComponentError: 'get commponent error',
} as const

const ENTRY = 'panel.js'
const PAGE = 'index.html'

/** A web panel is shown by its page; this only says that it is there. */
const WebPanel: PanelComponent = () => null

/** Runs in the app's own context, where the libraries have their global names. */
function run(code: string): PanelComponent | undefined {
  // The code is the maker's: nothing unpacks into a panel's folder before its release was checked.
  const { eval: evaluate } = globalThis
  // Without the first words the phone's engine drops the text of functions, which charts take into their pages.
  return evaluate(`'show source';${code}`)?.default
}

/** The panel in an unpacked folder, or what is wrong with it. */
export async function loadPanel(folder: string): Promise<PanelComponent | Error> {
  const [hasEntry, hasPage] = await Promise.all([
    files.exists(`${folder}/${ENTRY}`),
    files.exists(`${folder}/${PAGE}`),
  ])
  if (hasPage) return WebPanel
  if (!hasEntry) return new Error(ComponentError.NotExist)
  try {
    const [code] = await Promise.all([files.readText(`${folder}/${ENTRY}`), panelRuntime.ready()])
    const panel = run(code)
    if (panel) return panel
  } catch (error) {
    console.warn('A panel could not be started.', error)
  }
  return new Error(ComponentError.GetComponentError)
}
