/*
 * Wraps the native module registered as `RNGoogleSignin`, which may be absent. In that case
 * `available` is false and both methods reject with the code NOT_AVAILABLE.
 */
import { NativeModules } from 'react-native'
import type { GoogleAnswer, GoogleSignIn } from './types'

interface GoogleModule {
  configure(options: object): Promise<void>
  playServicesAvailable?(showUpdateDialog: boolean): Promise<boolean>
  signIn(options: object): Promise<GoogleAnswer>
}

const module: GoogleModule | undefined = NativeModules.RNGoogleSignin

const missing = () =>
  Promise.reject(
    Object.assign(new Error('This build has no native module for Google sign-in'), { code: 'NOT_AVAILABLE' }),
  )

export const googleSignIn: GoogleSignIn = {
  available: !!module,
  // A module without `playServicesAvailable` counts as having the services.
  hasPlayServices: async () => (module ? (module.playServicesAvailable?.(true) ?? true) : missing()),
  async signIn(options) {
    // The settings go in here and are awaited, so `signIn` itself gets an empty object.
    await module?.configure(options)
    return module ? module.signIn({}) : missing()
  },
}
