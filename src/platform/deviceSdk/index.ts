/*
 * Gives out the device SDK's modules on phones: the native module behind a common interface, else
 * a simulated one in development builds, else a stub whose calls fail. A module is opened when it
 * is first asked for and then kept, so later requests get the same object.
 */
import { NativeEventEmitter, NativeModules } from 'react-native'
import type { DeviceSdk, SdkModule, SdkModuleName } from './types'

let simulated: DeviceSdk | undefined
const modules = new Map<SdkModuleName, SdkModule>()

function open(name: SdkModuleName): SdkModule {
  const native = NativeModules[name]
  if (native) {
    const events = new NativeEventEmitter(native)
    return {
      call: (method, args, done) => (args ? native[method](args, done) : native[method](done)),
      on(event, listener) {
        const subscription = events.addListener(event, listener)
        return () => subscription.remove()
      },
    }
  }
  // Release builds don't contain the simulated SDK.
  if (__DEV__) {
    // One simulated SDK is shared by all module names, so they also share its connection.
    simulated ??= new (require('./simulated') as typeof import('./simulated')).SimulatedSdk()
    return simulated.module(name)
  }
  const message = `This build has no native module ${name}`
  console.warn(message)
  return { call: (_method, _args, done) => done({ success: false, message }), on: () => () => {} }
}

export const deviceSdk: DeviceSdk = {
  module(name) {
    const module = modules.get(name) ?? open(name)
    modules.set(name, module)
    return module
  },
}
