import {
  configOf,
  conversionBookingList,
  conversionTimeAndDate,
  type TimeOfDay,
} from '@/services/deviceTimers'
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

function forServer(timer: PanelTimer, was?: scheduler.ServerTimer) {
  const { attrs, enabled, remark, attrs_config } = timer
  const moment = conversionTimeAndDate(timer.time, timer.date, timer.repeat)
  return { attrs, enabled, remark, ...moment, attrs_config: configOf({ ...moment, attrs_config }, was) }
}

/** The timers of the panel's device, which the IoT platform stores. */
export const timers = ({ service }: Panel) => {
  const did = () => service._device.did ?? ''
  /** The timers as the panel last read them: edits are compared with these. */
  let lastRead: scheduler.ServerTimer[] = []
  return {
    async timingQuery() {
      const { success, data } = await scheduler.query({ did: did() })
      if (success && data) lastRead = data
      return success ? { data: conversionBookingList(data ?? []), success } : { data: [], success }
    },
    timingCreate: (timer: PanelTimer) => scheduler.create({ ...forServer(timer), did: did() }),
    timingUpdate(timer: PanelTimer & { id: Id }) {
      const was = lastRead.find(({ id }) => String(id) === String(timer.id))
      return scheduler.edit({ ...forServer(timer, was), did: did(), id: timer.id }, was)
    },
    timingDelete: (id: Id) => scheduler.deleteItem({ did: did(), id }),
  }
}
