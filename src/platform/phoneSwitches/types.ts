export type PhoneSwitch = 'location' | 'bluetooth'

/** What the phone's owner switches for all apps at once; permissions are another matter. */
export interface PhoneSwitches {
  /** "unauthorized" where a phone only tells apps that may use Bluetooth. Rejects when the phone doesn't tell. */
  bluetooth(): Promise<'on' | 'off' | 'unauthorized'>
  /** Says only that something has changed: ask for the state then. */
  onBluetooth(listener: () => void): () => void
  location(): Promise<boolean>
  /** The phone's settings, at this place where the phone allows that. */
  openSettings(at: PhoneSwitch | 'wifi'): Promise<void>
  /** A phone that a computer plays; the browser's doesn't count as one. */
  isEmulator(): boolean
}
