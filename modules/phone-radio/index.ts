import { type NativeModule, requireOptionalNativeModule } from 'expo'

/** "changing" also while an iPhone still finds out, "missing" where there is no Bluetooth. */
export type BluetoothState = 'on' | 'off' | 'changing' | 'unauthorized' | 'missing'

declare class PhoneRadio extends NativeModule<{
  wifi(event: { name: string | null }): void
  bluetooth(event: { state: BluetoothState }): void
}> {
  bluetooth(): Promise<BluetoothState>
  /** Null without Wi-Fi or without the permission for the phone's location. */
  wifiName(): Promise<string | null>
}

/** Null where the app runs without its native part. */
export const phoneRadio = requireOptionalNativeModule<PhoneRadio>('PhoneRadio')
