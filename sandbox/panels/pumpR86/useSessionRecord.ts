import { type PanelProps, React } from '../names.ts'
import type { Pump } from './usePump.ts'

/** A pumping that ends while the panel is open becomes a record of each pump that took part. */
export function useSessionRecord(
  { callService, canCtrl, device, groupDevices }: PanelProps['screenProps'],
  { isReached, isInSession, seconds }: Pump,
) {
  const session = React.useRef(0)
  React.useEffect(() => {
    // Out of reach it may go on.
    if (!isReached) return
    if (isInSession) session.current = seconds
    else if (session.current) {
      const duration = session.current
      session.current = 0
      if (!canCtrl || device?.isVirtual) return
      for (const { sno, mac, productKey } of groupDevices.length ? groupDevices : device ? [device] : []) {
        void callService('addSuckRecord', { sno, mac, productKey, duration })
      }
    }
  }, [isReached, isInSession, seconds])
}
