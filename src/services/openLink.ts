import { getTemplateConfig } from '@/config/templateConfig'
import { appLife } from '@/platform/appLife'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { isIPhone } from '@/platform/phoneSystem'

const pages: Record<string, (() => Promise<unknown>) | undefined> = {
  wifi: () => phoneSwitches.openSettings('wifi'),
  appStore: () =>
    appLife.openLink(`itms-apps://apps.apple.com/app/id${getTemplateConfig().app.appleID}?mt=8`),
}

/**
 * Opens the phone's Wi-Fi settings or the app's page in the App Store. Returns an error where there is no such page.
 */
export function openLink(key: 'wifi' | 'appStore') {
  const open = key === 'appStore' && !isIPhone() ? undefined : pages[key]
  if (!open) return new Error('not support the url')
  open().catch(() => {})
}
