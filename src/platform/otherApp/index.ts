/*
 * Opens an app by its link on iPhones, otherwise by its package name. An absent native module and
 * a failed start both give false there.
 */
import { appStarter } from '../../../modules/app-starter'
import { appLife } from '../appLife'
import { isIPhone } from '../phoneSystem'
import type { OtherApp } from './types'

export const canBeOpened = (app: OtherApp) => !!(isIPhone() ? app.iOS : app.android)

/** False if the app isn't installed. */
export const openApp = async ({ iOS, android }: OtherApp) =>
  isIPhone() ? appLife.openLink(iOS) : ((await appStarter?.start(android).catch(() => false)) ?? false)
