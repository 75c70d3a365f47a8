import type { ComponentType } from 'react'
import { settings } from '@/config/settings'
import { pageAddress } from '@/platform/pageAddress'

/** The page that shows all components, if the browser's address is /ComponentPage. Not in releases. */
export async function developerPage(): Promise<ComponentType | undefined> {
  if (settings.production || pageAddress.initialScreen() !== 'ComponentPage') return undefined
  return (await import('../screens/ComponentPage/ComponentPage')).ComponentPage
}
