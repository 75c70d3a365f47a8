import InteractionManager from '@/platform/interactions'
import { navigation } from '@/services/navigation'

type Kit = Record<string, any>

/** Adds the method that removes a listener. React Native only lets the subscription do that, which `add` returns. */
const withRemoval =
  (add = 'addEventListener', remove = 'removeEventListener') =>
  (emitter: Kit) => {
    const subscriptions = new WeakMap<object, Record<string, { remove(): void }>>()
    return Object.create(emitter, {
      [add]: {
        value(event: string, listener: (...given: unknown[]) => unknown) {
          const subscription = emitter[add](event, listener)
          subscriptions.set(listener, { ...subscriptions.get(listener), [event]: subscription })
          return subscription
        },
      },
      [remove]: {
        value: (event: string, listener: object) => subscriptions.get(listener)?.[event]?.remove(),
      },
    })
  }

const panelPage = () => navigation.routes().findLast(({ name }) => name.endsWith('TemplateScreen'))

/** Calls a panel's listeners for the back button only while no other page covers the panel's. */
const whileInFront = (emitter: Kit) => ({
  ...emitter,
  addEventListener(event: string, listener: () => unknown) {
    const panel = panelPage()
    return emitter.addEventListener(
      event,
      () => (!panel || panel.key === navigation.routes().at(-1)?.key) && listener(),
    )
  },
})

/** APIs that React Native has removed and older panels still call. */
export const legacyApis: Record<string, (entry: any) => unknown> = {
  AccessibilityInfo: withRemoval(),
  AppState: withRemoval(),
  BackHandler: (entry) => withRemoval()(whileInFront(entry)),
  Dimensions: withRemoval(),
  Linking: withRemoval(),
  Keyboard: withRemoval('addListener', 'removeListener'),
  InteractionManager: () => InteractionManager,
  StyleSheet: (entry) => ({ absoluteFillObject: entry.absoluteFill, ...entry }),
  ViewPropTypes: (entry = { style: require('prop-types').any }) => entry,
}
