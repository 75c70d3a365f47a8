import { type PanelProps, React } from '../names.ts'

/** A gateway: the app has a page for what hangs on it. */
export default function Gateway({ screenProps: { appNavigation, device } }: PanelProps) {
  React.useEffect(() => {
    ;(appNavigation as any).replace('GatewayScreen', { did: device?.did })
  }, [])
  return null
}
