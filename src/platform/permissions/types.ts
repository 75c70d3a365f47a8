export type PermissionStatus = 'unavailable' | 'denied' | 'granted' | 'limited' | 'blocked'

export type PhonePermission =
  | 'location'
  | 'locationAlways'
  | 'camera'
  | 'photoLibrary'
  | 'microphone'
  | 'contacts'
  | 'calendar'
  | 'bluetooth'
  | 'notifications'
  | 'assistant'

export interface Permissions {
  check(permission: PhonePermission): Promise<PermissionStatus>
  /** Shows the phone's own question when it may still be asked. */
  request(permission: PhonePermission): Promise<PermissionStatus>
}
