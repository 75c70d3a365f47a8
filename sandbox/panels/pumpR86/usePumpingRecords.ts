import { CONNECTED, membersOf } from '../members.ts'
import type { Panel } from '../parts/context.ts'
import { Dayjs, React } from '../published.ts'

/** Value of `work_status` while a pump works: it reports its time every second then. */
const PUMPING = 1
/** Milliseconds without such a report after which the panel has missed something. */
const GAP = 10_000
/** Value of `deviceSourceType` for a pump that somebody else shares. */
const SHARED = 2

/**
 * Saves a record when a pump ends a pumping. If the panel has missed a part of it, it doesn't know the length, and leaves
 * the record to the pump.
 */
export function usePumpingRecords(panel: Panel) {
  /** By serial number. */
  const running = React.useRef(new Map<string, { duration: number; validUntil: number }>())
  React.useEffect(() => {
    if (panel.device?.isVirtual) return
    for (const { device, data, reach } of membersOf(panel)) {
      const { sno = '', mac, productKey, deviceSourceType } = device
      const last = running.current.get(sno)
      running.current.delete(sno)
      if (reach !== CONNECTED || data.work_status === undefined || deviceSourceType === SHARED) continue
      const duration = Number(data.work_sum_time)
      if (Number(data.work_status)) {
        const isPumping = Number(data.work_status) === PUMPING
        const validUntil = isPumping ? Date.now() + GAP : Number.POSITIVE_INFINITY
        // The panel is also redrawn without a new report: the time is the same then.
        running.current.set(sno, isPumping && last?.duration === duration ? last : { duration, validUntil })
      } else if (last?.duration && Date.now() < last.validUntil) {
        const logDate = Dayjs().format('YYYY-MM-DD HH:mm:ss')
        panel.callService('addSuckRecord', { sno, mac, productKey, duration: last.duration, logDate })
      }
    }
  })
}
