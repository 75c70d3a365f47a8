/*
 * Checks digests against known values, and Base64 in both directions.
 */
import { digests } from './index'

test('digests and Base64 encode texts as UTF-8', async () => {
  expect(digests.md5('塔维米')).toBe(digests.md5(new TextEncoder().encode('塔维米')))
  expect(digests.md5('abc')).toBe('900150983cd24fb0d6963f7d28e17f72')
  expect(await digests.sha256('abc')).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad')
  // 100,000 bytes are more than three chunks of 0x8000 (32,768), so toBase64 must join four pieces
  // correctly.
  const bytes = Uint8Array.from({ length: 100_000 }, (_, i) => i % 251)
  expect(digests.fromBase64(digests.toBase64(bytes))).toEqual(bytes)
  expect(digests.toBase64('é')).toBe('w6k=')
})
