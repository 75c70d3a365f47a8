import { type PanelProps, React } from '../published.ts'

/** A gateway has no panel of its own: the app's page with its appliances opens. */
export default function Gateway({ screenProps: { appNavigation, device } }: PanelProps) {
  React.useEffect(() => {
    ;(appNavigation as any).replace('GatewayScreen', { did: device?.did })
  }, [])
  return null
}
