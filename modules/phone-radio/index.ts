import { type NativeModule, requireOptionalNativeModule } from 'expo'

/** "changing": being switched on or off, or not known yet on an iPhone; "missing": the phone has no Bluetooth. */
export type BluetoothState = 'on' | 'off' | 'changing' | 'unauthorized' | 'missing'

declare class PhoneRadio extends NativeModule<{
  wifi(event: { name: string | null }): void
  bluetooth(event: { state: BluetoothState }): void
}> {
  bluetooth(): Promise<BluetoothState>
  /** Null without Wi-Fi or without the permission for the phone's location. */
  wifiName(): Promise<string | null>
}

/** Null in browsers and in Expo Go. */
export const phoneRadio = requireOptionalNativeModule<PhoneRadio>('PhoneRadio')
