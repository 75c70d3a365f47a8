/*
 * Builds a panel component that supplies the app's props and the colours to its content through
 * context. For a virtual device it puts a simulated appliance in between, which replaces the
 * device data and answers the commands.
 */
import type { ComponentType } from 'react'
import { type PanelProps, React, Screen } from '../published.ts'
import { PanelContext } from './context.ts'
import { demoAppliance, type Product } from './demoAppliance.ts'
import { dark, type Look, light } from './look.ts'

type ScreenProps = PanelProps['screenProps']

/** Makes a product's panel from its page, whose components read the panel's props by `usePanel`. */
export function panelOf(product: Product, Content: ComponentType, look?: Look) {
  function PanelPage({ screenProps }: PanelProps) {
    // Follows the phone's dark mode.
    const ofPhone = Screen.useColorScheme() === 'dark' ? dark : light
    const panel = { ...screenProps, look: look ?? ofPhone }
    return (
      <PanelContext.Provider value={panel}>
        <Content />
      </PanelContext.Provider>
    )
  }

  function Demo({ screenProps }: PanelProps) {
    // The simulated appliance changes its state in place, which React doesn't notice, so this
    // counter forces a render after each change.
    const [, redraw] = React.useReducer((count: number) => count + 1, 0)
    const [appliance] = React.useState(() => demoAppliance(product, redraw))
    React.useEffect(appliance.live, [])
    // Only `sendCmd` stays within the simulation; other calls still reach the app. It is spread
    // after the app's props so that it replaces their `callService`.
    const callService = (name: string, ...args: any[]) =>
      name === 'sendCmd' ? appliance.command(args[0]) : screenProps.callService(name, ...args)
    return <PanelPage screenProps={{ ...appliance.within(screenProps), callService } as ScreenProps} />
  }

  return ({ screenProps }: PanelProps) =>
    screenProps.device?.isVirtual ? (
      <Demo screenProps={screenProps} />
    ) : (
      <PanelPage screenProps={screenProps} />
    )
}
