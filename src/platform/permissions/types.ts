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
  /** Shows the phone's permission dialog if that is still allowed. */
  request(permission: PhonePermission): Promise<PermissionStatus>
}
