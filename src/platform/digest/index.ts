/*
 * Computes digests and converts Base64 for texts and bytes alike. Texts first become UTF-8 bytes,
 * so a text and its encoded bytes give equal results.
 */
import { md5 } from 'js-md5'
import { randomBytes, sha256 } from './system'
import type { Digests } from './types'

const bytesOf = (data: string | Uint8Array) =>
  typeof data === 'string' ? new TextEncoder().encode(data) : data

const hex = (bytes: Uint8Array) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')

// Number of bytes per call: a function can't take any number of arguments.
const CHUNK = 0x8000

export const digests: Digests = {
  md5: (data) => md5(bytesOf(data)),
  sha256: async (data) => hex(new Uint8Array(await sha256(new Uint8Array(bytesOf(data))))),
  toBase64(data) {
    const bytes = bytesOf(data)
    let text = ''
    for (let at = 0; at < bytes.length; at += CHUNK) {
      text += String.fromCharCode(...bytes.subarray(at, at + CHUNK))
    }
    // btoa refuses characters above 0xFF, hence one character per byte: "é" is the bytes C3 A9,
    // which give "w6k=".
    return btoa(text)
  },
  fromBase64: (text) => Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)),
  randomBytes,
}
