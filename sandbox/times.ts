import { AsyncLocalStorage } from 'node:async_hooks'
import dayjs, { type ConfigType } from 'dayjs'
import timezone from 'dayjs/plugin/timezone.js'
import utc from 'dayjs/plugin/utc.js'

dayjs.extend(utc)
dayjs.extend(timezone)

const zones = new AsyncLocalStorage<string | undefined>()

/** As the machine writes it; its own for one that it doesn't know. */
function zoneOf(timeZone?: string) {
  try {
    return new Intl.DateTimeFormat('en', { timeZone }).resolvedOptions().timeZone
  } catch {
    return zoneOf()
  }
}

/** The app's page tells by a cookie where its browser is. */
export const zoneScript = `document.cookie = 'zone=' + Intl.DateTimeFormat().resolvedOptions().timeZone + '; path=/'\n`

/** A zone by the hours that its clock is ahead of Greenwich, such as "+05:30". */
export function zoneAhead(hours?: number | null) {
  if (typeof hours !== 'number') return undefined
  const minutes = Math.abs(hours * 60)
  const [h, m] = [Math.floor(minutes / 60), minutes % 60].map((part) => String(part).padStart(2, '0'))
  return `${hours < 0 ? '-' : '+'}${h}:${m}`
}

/** Days and hours are those of this zone as long as the work runs; otherwise those of the machine. */
export function inZone<T>(zone: string | undefined, work: () => T) {
  const named = zoneOf(zone)
  return zones.run(named === zoneOf() ? undefined : named, work)
}

/** A moment, or a text of the servers, by the caller's clock. */
export function local(time?: ConfigType) {
  const zone = zones.getStore()
  return zone ? dayjs.tz(time, zone) : dayjs(time)
}

/** A moment as the servers write it. */
export const timeText = (time: number) => local(time).format('YYYY-MM-DD HH:mm:ss')
