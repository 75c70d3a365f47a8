/*
 * Hands each call on to the push service's native modules, and does nothing in builds that lack
 * them. Results about tags don't come back from the call: they arrive as 'TagAliasEvent' events,
 * to be matched by their sequence number.
 */
import { NativeEventEmitter, NativeModules } from 'react-native'
import type { Push, TagAliasResult } from './types'

/** Native module of the push service, in phone builds that include it. */
interface PushModule {
  init(options: { appKey: string }): void
  setBadge(counts: { badge: number; appBadge: number }): void
  /** Older versions of the service lack these two. */
  stopPush?(): void
  resumePush?(): void
  deleteTags(request: { sequence: number }): void
  getRegistrationID(answer: (result: { registerID?: string }) => void): void
}

const module: PushModule | undefined = NativeModules.JPushModule
/**
 * Created only with a module, because on iPhones NativeEventEmitter throws without one.
 */
const events = module && new NativeEventEmitter(NativeModules.JPushModule)

export const push: Push = {
  // This switch belongs to a second native module, so it is looked up separately from `module`.
  setAuth: (allowed) => NativeModules.JCoreModule?.setAuth?.(allowed),
  start: (appKey) => module?.init({ appKey }),
  setBadge: (counts) => module?.setBadge(counts),
  receive: (on) => (on ? module?.resumePush?.() : module?.stopPush?.()),
  onTagAlias(listener) {
    const subscription = events?.addListener('TagAliasEvent', (result) => listener(result as TagAliasResult))
    return () => subscription?.remove()
  },
  deleteTags: (sequence) => module?.deleteTags({ sequence }),
  getRegistrationID: () =>
    new Promise((resolve) => {
      // Without the module nobody would call back, and the promise would stay open for good; hence
      // the '' at once.
      if (module) module.getRegistrationID(({ registerID }) => resolve(registerID ?? ''))
      else resolve('')
    }),
}
