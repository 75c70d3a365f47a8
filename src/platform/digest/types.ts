export interface Digests {
  /** Lower-case hexadecimal digest of a text (as UTF-8) or of bytes. */
  md5(data: string | Uint8Array): string
  sha256(data: string | Uint8Array): Promise<string>
  toBase64(data: string | Uint8Array): string
  fromBase64(text: string): Uint8Array
  /** At most 1024 bytes per call. */
  randomBytes(count: number): Uint8Array
}
