/*
 * Provides SHA-256 and random bytes on phones through expo-crypto.
 */
import { CryptoDigestAlgorithm, digest, getRandomBytes } from 'expo-crypto'

export const sha256 = (bytes: Uint8Array<ArrayBuffer>) => digest(CryptoDigestAlgorithm.SHA256, bytes)
export const randomBytes = (count: number) => getRandomBytes(count)
