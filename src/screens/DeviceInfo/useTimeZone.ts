import dayjs from 'dayjs'
import { useState } from 'react'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useLoad } from '@/components/loading/useLoad'
import { translate } from '@/config/i18n/translate'
import { getCityItem, getUTCTimeString } from '@/config/reference/timeZones'
import type { DeviceRecord } from '@/services/device/types'
import { getDeviceTimeZone, setDeviceTimeZone } from '@/services/rest/platform'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

/** Handed to the page of cities, which puts the choice into it. */
export interface DeviceTimeZoneSelection {
  /** Id of the chosen city; undefined until one is chosen. */
  cityId?: string
}

const NO_ZONE = '-1'
/** The server's error code for an appliance that never had a time zone. */
const NEVER_SET = '010203'

async function zoneOf({ did = '', productKey }: DeviceRecord) {
  const answer = await getDeviceTimeZone({ did, productKey })
  const { error_code } = (answer.data ?? {}) as { error_code?: unknown }
  const isUnset = !answer.success && error_code === NEVER_SET
  return isUnset
    ? { success: true, data: NO_ZONE }
    : { success: answer.success, data: answer.success ? answer.data?.timezone_id : undefined }
}

/**
 * An appliance's time zone as the server has it. A city that was chosen on the next page is saved at the return from
 * there.
 */
export function useTimeZone(device?: DeviceRecord) {
  const { language } = useStore()
  const [selection] = useState<DeviceTimeZoneSelection>({})
  const [openedAt] = useState(() => dayjs())
  const [chosen, setChosen] = useState<string>()
  const zone = useLoad(() => zoneOf(device!), device?.did ?? null)

  useRefocus(async () => {
    const { cityId } = selection
    selection.cityId = undefined
    if (cityId === undefined || cityId === zone.data) return
    const { did = '', productKey = '' } = device ?? {}
    setChosen(cityId)
    const answer = device
      ? await whileLoading(setDeviceTimeZone({ did, productKey, timezone_id: cityId }))
      : { success: false }
    if (answer.success) zone.set(cityId)
    else showRefusal(answer as { success: boolean }, 'UPDATE_FAILED')
    setChosen(undefined)
  })

  const shown = chosen ?? zone.data
  const city = shown === undefined ? undefined : getCityItem(shown)
  const text = city && `${city.cityName[language.key] ?? ''} ${getUTCTimeString(city.name, openedAt)}`
  return { selection, text: shown === NO_ZONE ? translate('NOT_SET') : text }
}
