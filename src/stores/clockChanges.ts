import { keyValue } from '@/platform/keyValue'
import { locale } from '@/platform/locale'
import { phoneZone } from '@/services/clockZone'
import { isOwnDevice } from '@/services/device/identity'
import { afterClockChange } from '@/services/deviceTimers'
import { isSupportWIFIControl } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { type AutoScene, editAuto, queryAuto, queryAutoDetail } from '@/services/rest/scenes'
import * as scheduler from '@/services/rest/scheduler'
import { withZonesNow } from '@/services/scenes/toServer'
import type { RootStores } from './registry'
import { autoBody } from './scenes/saveScene'

/** Storage key of the UTC offsets that the phone last had, by name of the time zone ("Europe/London"). */
const OFFSETS_KEY = 'clock_zones'

async function saveScenesAgain(homeId: number) {
  const asBody = (scene: AutoScene) => autoBody(scene, homeId)
  const { success, data = [] } = await queryAuto(homeId)
  let isDone = success
  for (const { id } of data) {
    const { success: isRead, data: was } = await queryAutoDetail(homeId, id)
    const is = isRead && was && withZonesNow(was)
    const isSaved = !is || (await editAuto({ homeId, was, is: asBody(is), asBody })).success
    isDone &&= isRead && isSaved
  }
  return isDone
}

async function saveTimersAgain(did: string, zoneBefore?: number) {
  const { success, data = [] } = await scheduler.query({ did })
  let isDone = success
  for (const timer of data) {
    const changed = afterClockChange(timer, zoneBefore)
    if (changed) isDone = (await scheduler.edit({ ...changed, did }, timer)).success && isDone
  }
  return isDone
}

/**
 * The servers keep times of day with a UTC offset. Quiet hours follow the phone's, wherever it is. Scenes and timers of
 * the user's own homes are saved again when summer time begins or ends there; a journey doesn't change them.
 */
export async function updateTimesOfDay({ deviceList, homes, messages }: RootStores) {
  const now = phoneZone()
  if (messages.isSettingLoaded && messages.setting.zone !== now) void messages.updateSettingToService()
  const place = locale.current().timeZone
  const offsets: Record<string, number> = JSON.parse((await keyValue.getItem(OFFSETS_KEY)) ?? '{}')
  const before = offsets[place]
  if (before === now || !homes.data.length) return
  const isAway = before === undefined && Object.keys(offsets).length > 0
  if (!isAway) {
    const isDone: boolean[] = []
    for (const { id, owner } of homes.data) if (owner) isDone.push(await saveScenesAgain(id))
    for (const device of deviceList.data) {
      const hasTimers = isOwnDevice(device) && isSupportWIFIControl(getItemForPk(device.productKey))
      if (hasTimers && device.did) isDone.push(await saveTimersAgain(device.did, before))
    }
    if (isDone.includes(false)) return
  }
  await keyValue.setItem(OFFSETS_KEY, JSON.stringify({ ...offsets, [place]: now }))
}
