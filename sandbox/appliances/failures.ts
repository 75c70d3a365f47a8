/** Error codes of the device SDK. */
export const SESSION_ENDED = 8011
export const NOT_LOGGED_IN = 8012
export const UNREACHABLE = 8201
export const REFUSED = 8202
export const UNKNOWN_CALL = 8203
/** Provisioning: the appliance has not shown up (yet). */
export const STILL_WAITING = 8318
export const CANCELLED = 8363

export class SdkFailure extends Error {
  readonly code: number
  constructor(code: number, message: string) {
    super(message)
    this.code = code
  }
}
