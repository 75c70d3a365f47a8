import { Dayjs, React } from '../names.ts'
import type { Panel } from '../parts/context.ts'
import type { Pump } from './usePump.ts'

const MINUTE = 60_000

/** A pumping that ends while the panel is open becomes a record of each pump that took part. */
export function useSessionRecord(
  { callService, canCtrl, device, groupDevices }: Panel,
  { isReached, isInSession, seconds }: Pump,
) {
  const session = React.useRef({ duration: 0, seenAt: 0 })
  React.useEffect(() => {
    // Out of reach it may go on.
    if (!isReached) return
    if (isInSession) {
      session.current = { duration: seconds, seenAt: Date.now() }
      return
    }
    const { duration, seenAt } = session.current
    session.current = { duration: 0, seenAt: 0 }
    if (!duration || !canCtrl || device?.isVirtual) return
    // It has ended while it was away.
    const logDate = Date.now() - seenAt > MINUTE ? Dayjs(seenAt).format('YYYY-MM-DD HH:mm:ss') : undefined
    for (const { sno, mac, productKey } of groupDevices.length ? groupDevices : device ? [device] : []) {
      void callService('addSuckRecord', { sno, mac, productKey, duration, logDate })
    }
  }, [isReached, isInSession, seconds])
}
