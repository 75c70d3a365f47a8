import { createContext } from 'react'
import type { CapacityModalHandle } from '@/config/globals'

/** The page of the panel that draws: what comes with the panel's components tells it what it must know. */
interface OpenPanel {
  setCapacityModal(handle: CapacityModalHandle | undefined): void
  close(): void
}

export const OpenPanelContext = createContext<OpenPanel | undefined>(undefined)
