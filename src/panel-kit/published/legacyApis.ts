import InteractionManager from '@/platform/interactions'
import { navigation } from '@/services/navigation'

type Kit = Record<string, any>

/** Gives an emitter back the function that ends listening; by now only what `add` returns can do that. */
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

/** A panel gets the back key only while no page lies over its own. */
const whileInFront = (emitter: Kit) => ({
  ...emitter,
  addEventListener(event: string, listener: () => unknown) {
    const own = panelPage()
    return emitter.addEventListener(
      event,
      () => (!own || own.key === navigation.routes().at(-1)?.key) && listener(),
    )
  },
})

/** What panels of former years call and the phones' screen kit no longer has. */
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
