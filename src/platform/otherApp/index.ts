import { appStarter } from '../../../modules/app-starter'
import { appLife } from '../appLife'
import { isIPhone } from '../phoneSystem'
import type { OtherApp } from './types'

export const canBeOpened = (app: OtherApp) => !!(isIPhone() ? app.iOS : app.android)

/** False when the phone doesn't have it. */
export const openApp = async ({ iOS, android }: OtherApp) =>
  isIPhone() ? appLife.openLink(iOS) : ((await appStarter?.start(android).catch(() => false)) ?? false)
