import { AsyncLocalStorage } from 'node:async_hooks'
import dayjs, { type ConfigType } from 'dayjs'
import timezone from 'dayjs/plugin/timezone.js'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)
dayjs.extend(timezone)

const zones = new AsyncLocalStorage<string | undefined>()

/** The zone's name as this machine writes it; the machine's own zone for an unknown one. */
function zoneOf(timeZone?: string) {
  try {
    return new Intl.DateTimeFormat('en', { timeZone }).resolvedOptions().timeZone
  } catch {
    return zoneOf()
  }
}

/** Script for the app's page that stores the browser's time zone in a cookie. */
export const zoneScript = `document.cookie = 'zone=' + Intl.DateTimeFormat().resolvedOptions().timeZone + '; path=/'\n`

/** A zone by the hours that its clock is ahead of Greenwich, such as "+05:30". */
export function zoneAhead(hours?: number | null) {
  if (typeof hours !== 'number') return undefined
  const minutes = Math.abs(hours * 60)
  const [h, m] = [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0'))
  return `${hours < 0 ? '-' : '+'}${h}:${m}`
}

/** While `work` runs, `local` and `timeText` use this zone; outside they use the machine's. */
export function inZone<T>(zone: string | undefined, work: () => T) {
  const named = zoneOf(zone)
  return zones.run(named === zoneOf() ? undefined : named, work)
}

/** A moment, or a time text of the servers, in the caller's zone. */
export function local(time?: ConfigType) {
  const zone = zones.getStore()
  return zone ? dayjs.tz(time, zone) : dayjs(time)
}

/** A moment as the servers write it. */
export const timeText = (time: number) => local(time).format('YYYY-MM-DD HH:mm:ss')
