export type SdkModuleName = 'RNQenSDKManagerModule' | 'RNQenDeviceManagerModule' | 'RNQenUserManagerModule'

/** The callback of a native call: gets the record of a failure, or null and the result. */
export type SdkCompletion = (error: any, result?: any) => void

/** One of the device SDK's native modules. Every method takes a record of arguments and a callback. */
export interface SdkModule {
  /** Throws when the module has no such method. Without `args` the method only gets the callback. */
  call(method: string, args: object | undefined, done: SdkCompletion): void
  /** Returns the function that ends the subscription. */
  on(event: string, listener: (payload: any) => void): () => void
}

/** The device SDK, which reaches the user's appliances over Bluetooth, the local network and the cloud. */
export interface DeviceSdk {
  /** In a build that lacks the module every call fails and says so. */
  module(name: SdkModuleName): SdkModule
}
