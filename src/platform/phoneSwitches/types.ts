export type PhoneSwitch = 'location' | 'bluetooth'

/** What the phone's owner switches for all apps at once; permissions are another matter. */
export interface PhoneSwitches {
  /** "unauthorized" where a phone only tells apps that may use Bluetooth. Rejects when the phone doesn't tell. */
  bluetooth(): Promise<'on' | 'off' | 'unauthorized'>
  location(): Promise<boolean>
  /** The phone's settings, at this switch where the phone allows that. */
  openSettings(at: PhoneSwitch): Promise<void>
}
