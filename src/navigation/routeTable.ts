/*
 * Merges the groups of `routes` whose check in `isOffered` returns true into one flat table from
 * page name to `Route`. The checks run at each call.
 */
import { settings } from '@/config/settings'
import {
  getFirstAreaSupport,
  getSceneSupport,
  getSecondAreaSupport,
  getSupportDrakMode,
  getSupportExperienceCenter,
  getSupportNotificationCenter,
  getSupportVoicePlatform,
  haveSupportWallet,
  supportWidget,
} from '@/config/templateAccess'
import { type Route, routes } from './routes'

/** Whether the configuration offers a group of pages. */
const isOffered: Record<keyof typeof routes, () => boolean> = {
  always: () => true,
  homes: getFirstAreaSupport,
  scenes: getSceneSupport,
  rooms: getSecondAreaSupport,
  wallet: haveSupportWallet,
  darkMode: getSupportDrakMode,
  widgets: supportWidget,
  notifications: getSupportNotificationCenter,
  voicePlatforms: getSupportVoicePlatform,
  experienceCenter: getSupportExperienceCenter,
  development: () => !settings.production,
}

/** The pages of all groups that are offered. */
export function routeTable(): Record<string, Route> {
  const groups = Object.keys(routes) as (keyof typeof routes)[]
  // With only `always` and `wallet` offered, two groups are spread into the call. The fresh `{}`
  // as target keeps the groups in `routes` unchanged.
  return Object.assign({}, ...groups.filter((group) => isOffered[group]()).map((group) => routes[group]))
}
