import { conversionBookingList, conversionTimeAndDate, type TimeOfDay } from '@/services/deviceTimers'
import * as scheduler from '@/services/rest/scheduler'
import type { Panel } from '.'

type Id = string | number

/** A timer as panels write it, in the phone's time zone. */
interface PanelTimer {
  attrs: Record<string, unknown>
  enabled: boolean
  time: TimeOfDay
  /** "YYYY-MM-DD", '' for one that repeats. */
  date: string
  repeat: string
  remark?: string
  /** The panel's own data about the timer. */
  attrs_config?: unknown
}

function forServer({ attrs, enabled, remark, attrs_config, time, date, repeat }: PanelTimer) {
  return { attrs, enabled, remark, ...conversionTimeAndDate(time, date, repeat), attrs_config }
}

/** The timers of the panel's device, which the IoT platform stores. */
export const timers = ({ service }: Panel) => {
  const did = () => service._device.did ?? ''
  return {
    async timingQuery() {
      const { success, data } = await scheduler.query({ did: did() })
      return success ? { data: conversionBookingList(data ?? []), success } : { data: [], success }
    },
    timingCreate: (timer: PanelTimer) => scheduler.create({ ...forServer(timer), did: did() }),
    timingUpdate: (timer: PanelTimer & { id: Id }) =>
      scheduler.edit({ ...forServer(timer), did: did(), id: timer.id }),
    timingDelete: (id: Id) => scheduler.deleteItem({ did: did(), id }),
  }
}
