import type { PanelProps } from '../names.ts'
import asleep from '../pumpR86/files/img/asleep.png'
import { forApp, PumpPanel } from '../pumpR86/index.tsx'

/** A pump that is used like the others; its card shows the product's own picture. */
export const otherPump = (adapt = (screenProps: PanelProps['screenProps']) => screenProps) =>
  Object.assign(
    ({ screenProps }: PanelProps) => <PumpPanel screenProps={adapt(screenProps)} asleep={asleep} />,
    forApp,
  )
