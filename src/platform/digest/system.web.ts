/**
 * Provides SHA-256 and random bytes in browsers through Web Crypto.
 */
export const sha256 = (bytes: Uint8Array<ArrayBuffer>) => crypto.subtle.digest('SHA-256', bytes)
export const randomBytes = (count: number) => crypto.getRandomValues(new Uint8Array(count))
