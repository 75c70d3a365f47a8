import { Platform } from 'react-native'
import { getTemplateConfig } from '@/config/templateConfig'
import { appLife } from '@/platform/appLife'
import { phoneSwitches } from '@/platform/phoneSwitches'

const pages: Record<string, (() => Promise<unknown>) | undefined> = {
  wifi: () => phoneSwitches.openSettings('wifi'),
  appStore:
    Platform.OS === 'ios'
      ? () => appLife.openLink(`itms-apps://apps.apple.com/app/id${getTemplateConfig().app.appleID}?mt=8`)
      : undefined,
}

/** Opens one of the phone's own pages; an error where this phone has no such page. */
export function openLink(key: 'wifi' | 'appStore') {
  const open = pages[key]
  if (!open) return new Error('not support the url')
  open().catch(() => {})
}
