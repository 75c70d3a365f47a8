import { NativeModules } from 'react-native'
import type { GoogleAnswer, GoogleSignIn } from './types'

interface GoogleModule {
  configure(options: object): Promise<void>
  playServicesAvailable?(showUpdateDialog: boolean): Promise<boolean>
  signIn(options: object): Promise<GoogleAnswer>
}

const module: GoogleModule | undefined = NativeModules.RNGoogleSignin

const missing = () => Promise.reject(Object.assign(new Error('No Google sign-in'), { code: 'NOT_AVAILABLE' }))

let configured: Promise<void> | undefined

export const googleSignIn: GoogleSignIn = {
  available: !!module,
  configure(options) {
    configured = module?.configure(options)
    // A failure shows at the next sign-in.
    configured?.catch(() => {})
  },
  hasPlayServices: async () => (module ? (module.playServicesAvailable?.(true) ?? true) : missing()),
  async signIn() {
    await configured
    return module ? module.signIn({}) : missing()
  },
}
