import type { ComponentType } from 'react'
import { wait } from '@/config/utils/wait'

const RETRY_DELAY = 5000

type Overlays = Record<string, ComponentType<any>>

/** Overlays that are loaded after the first page, so that it needn't wait for them. */
const lateOverlays: Record<string, () => Promise<ComponentType<any>>> = {
  AlarmPopup: async () => (await import('@/containers/AlarmPopup')).AlarmPopup,
  TavemiToast: async () => (await import('@/containers/TavemiToast')).TavemiToast,
  DeviceNoResponseModal: async () =>
    (await import('@/containers/DeviceNoResponseModal')).DeviceNoResponseModal,
  UpgradeModel: async () => (await import('@/containers/UpgradeModel')).UpgradeModel,
  SelectConfigModal: async () => (await import('@/containers/SelectConfigModal')).SelectConfigModal,
  LogViewerOverlay: async () => (await import('./LogViewerOverlay')).LogViewerOverlay,
}

const earlyOverlays: typeof lateOverlays = {
  MediaPickerSheet: async () => (await import('@/containers/MediaPickerSheet')).MediaPickerSheet,
  MiniProgramShopPrompt: async () =>
    (await import('@/containers/MiniProgramShopPrompt')).MiniProgramShopPrompt,
}

/** Loads overlays, each with a second attempt if the network fails. One that can't be loaded is left out. */
async function load(files: typeof lateOverlays): Promise<Overlays> {
  const loaded = await Promise.all(
    Object.entries(files).map(async ([name, read]) => {
      try {
        return [[name, await read().catch(() => wait(RETRY_DELAY).then(read))]]
      } catch (error) {
        console.warn(`The overlay ${name} could not be loaded.`, error)
        return []
      }
    }),
  )
  return Object.fromEntries(loaded.flat())
}

export const loadEarlyOverlays = () => load(earlyOverlays)
export const loadLateOverlays = () => load(lateOverlays)
