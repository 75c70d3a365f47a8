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
  /** Parameters with which the panel opens from an alarm. */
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

/** Placeholder for a panel that is a web page: `MiniTemplate.tsx` shows that page. */
const WebPanel: PanelComponent = () => null

/** Runs a panel's code in the global scope, where it finds the app's libraries as global variables. */
function run(code: string): PanelComponent | undefined {
  // The code is the maker's: nothing unpacks into a panel's folder before its release was checked.
  const { eval: evaluate } = globalThis
  // Without this directive Hermes drops the source of functions, which charts need.
  return evaluate(`'show source';${code}`)?.default
}

/** Loads the panel in an unpacked folder; returns an error if that is impossible. */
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
