export type PhoneSwitch = 'location' | 'bluetooth'

/** The phone's switches for all apps, as opposed to this app's permissions. */
export interface PhoneSwitches {
  /** "unauthorized" if the phone only tells apps with the permission. Rejects if the state is unknown. */
  bluetooth(): Promise<'on' | 'off' | 'unauthorized'>
  /** Called when Bluetooth may have changed, without its new state. */
  onBluetooth(listener: () => void): () => void
  location(): Promise<boolean>
  /** Opens the phone's settings, on this page if the phone allows it. */
  openSettings(at: PhoneSwitch | 'wifi'): Promise<void>
  /** Whether the app runs in an emulator; false in browsers. */
  isEmulator(): boolean
}
