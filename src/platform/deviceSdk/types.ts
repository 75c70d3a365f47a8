export type SdkModuleName = 'RNQenSDKManagerModule' | 'RNQenDeviceManagerModule' | 'RNQenUserManagerModule'

/** What a native call ends with: the record of a failure, or its result. */
export type SdkCompletion = (error: any, result?: any) => void

/** One of the device SDK's native modules. Every method takes an argument record and a completion. */
export interface SdkModule {
  /** Throws when the module has no such method. Without `args` the method gets the completion alone. */
  call(method: string, args: object | undefined, done: SdkCompletion): void
  /** Returns the function that ends the subscription. */
  on(event: string, listener: (payload: any) => void): () => void
}

/** The device SDK, which reaches the user's appliances over Bluetooth, the local network and the cloud. */
export interface DeviceSdk {
  /** In a build that lacks the module every call fails and says so. */
  module(name: SdkModuleName): SdkModule
}
