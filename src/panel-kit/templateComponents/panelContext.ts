import { createContext } from 'react'
import type { CapacityModalHandle } from '@/config/globals'

/** The page that shows the panel, for the components in `templateComponents`. */
interface OpenPanel {
  setCapacityModal(handle: CapacityModalHandle | undefined): void
  close(): void
}

export const OpenPanelContext = createContext<OpenPanel | undefined>(undefined)
