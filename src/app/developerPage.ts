import type { ComponentType } from 'react'
import { settings } from '@/config/settings'
import { pageAddress } from '@/platform/pageAddress'

/** The page of all components, when the address of a build that is no release asks for it: /ComponentPage */
export async function developerPage(): Promise<ComponentType | undefined> {
  if (settings.production || pageAddress.asked() !== 'ComponentPage') return undefined
  return (await import('../screens/ComponentPage/ComponentPage')).ComponentPage
}
