import { conversionBookingList, conversionTimeAndDate, type TimeOfDay } from '@/services/deviceTimers'
import * as scheduler from '@/services/rest/scheduler'
import type { Panel } from '.'

type Id = string | number

/** A timer as panels write it, in the phone's time. */
interface PanelTimer {
  attrs: Record<string, unknown>
  enabled: boolean
  time: TimeOfDay
  /** "YYYY-MM-DD", '' for one that repeats. */
  date: string
  repeat: string
  remark?: string
  /** What the panel keeps with it. */
  attrs_config?: unknown
}

const forServer = ({ attrs, enabled, time, date, repeat, remark, attrs_config }: PanelTimer) => ({
  attrs,
  enabled,
  remark,
  attrs_config,
  ...conversionTimeAndDate(time, date, repeat),
})

/** The timers that the platform keeps for the panel's device. */
export const timers = ({ service }: Panel) => {
  const did = () => service._device.did ?? ''
  /** As the panel has seen them last. */
  let seen: scheduler.ServerTimer[] = []
  return {
    async timingQuery() {
      const { success, data } = await scheduler.query({ did: did() })
      if (success && data) seen = data
      return success ? { data: conversionBookingList(data ?? []), success } : { data: [], success }
    },
    timingCreate: (timer: PanelTimer) => scheduler.create({ ...forServer(timer), did: did() }),
    timingUpdate: (timer: PanelTimer & { id: Id }) =>
      scheduler.edit(
        { ...forServer(timer), did: did(), id: timer.id },
        seen.find(({ id }) => String(id) === String(timer.id)),
      ),
    timingDelete: (id: Id) => scheduler.deleteItem({ did: did(), id }),
  }
}
