/*
 * Tests the key-value store through the file it writes, so both the answers and the JSON on disk
 * are checked. Each test begins with a new store of the same name. Failures are produced by
 * replacing single file functions or by putting unfinished or invalid content in place.
 */
import { files } from '@/platform/files'
import { FileStorage } from './FileStorage'

let store: FileStorage
const text = () => files.readText('products.rnjs')

beforeEach(async () => {
  await files.remove('')
  store = new FileStorage('products')
})

test('overlapping changes are all written, and a read sees earlier ones', async () => {
  // None of the 20 changes is awaited before the keys are read. The read still finds all 20,
  // because it queues behind them.
  const changes = Array.from({ length: 20 }, (_, i) => store.setItem(`k${i}`, i))
  expect(await store.getAllKeys()).toHaveLength(20)
  await Promise.all(changes)
  expect(JSON.parse(await text())).toMatchObject({ k0: 0, k19: 19 })
})

test('an interrupted write leaves the former file', async () => {
  await store.setItem('a', 1)
  const write = jest.spyOn(files, 'writeText').mockImplementation(async (path) => {
    // Leaves half an object at the path before failing, as a full disk would. It uses `writeBytes`
    // because `writeText` is the mocked function.
    await files.writeBytes(path, new TextEncoder().encode('{"a":'))
    throw new Error('no space')
  })
  await expect(store.setItem('a', 2)).rejects.toThrow(/^no space$/)
  write.mockRestore()
  expect(await text()).toBe('{"a":1}')
  expect(await store.getItem('a')).toBe(1)
})

test('a replacement that the end of the app has interrupted is completed', async () => {
  // Only the `.new` file exists here, as if the app had ended between deleting the old file and
  // renaming the new one.
  await files.writeText('products.rnjs.new', '{"a":1}')
  expect(await store.getItem('a')).toBe(1)
})

test('pairs are set, merged, read and removed together', async () => {
  expect(await store.getItem('a')).toBeUndefined()
  expect(await text()).toBe('{}')
  // `['lonely']` has no value and `'text'` is no array, so both are skipped; the cast lets them
  // past the type check.
  await store.multiSet([['a', { x: 1, list: [1, { y: 2 }] }], ['lonely'], 'text'] as never)
  await store.multiMerge([
    ['a', { z: 3, x: undefined, list: [9] }],
    ['b', { n: 1 }],
    ['__proto__', { admin: true }],
  ])
  const callback = jest.fn()
  const pairs = [
    ['a', { x: 1, list: [9, { y: 2 }], z: 3 }],
    ['none', undefined],
  ]
  expect(await store.multiGet(['a', 'none'], callback)).toEqual(pairs)
  expect(callback).toHaveBeenCalledWith(null, pairs)
  expect('admin' in {}).toBe(false)
  await store.multiRemove(['a', '__proto__'])
  expect(await store.getAllKeys()).toEqual(['b'])
  await store.clear()
  expect(await text()).toBe('{}')
})

test('failures name their operation', async () => {
  await expect(store.multiRemove('a' as never)).rejects.toThrow(/^input to multiRemove is not an array\.$/)
  await files.writeText('products.rnjs', 'no JSON')
  const callback = jest.fn()
  await expect(store.getItem('a')).rejects.toThrow(/^error in getItem /)
  await expect(store.getAllKeys(callback)).rejects.toThrow(/^error in getAllKeys /)
  expect(callback.mock.calls[0][0].message).toMatch(/^error in getAllKeys /)
  await files.remove('products.rnjs')
  // With the file gone, reading fails and `setItem` goes on to `exists`, whose error is then named
  // after init.
  jest.spyOn(files, 'exists').mockRejectedValueOnce(new Error('locked'))
  await expect(store.setItem('a', 1)).rejects.toThrow(/^error in init locked$/)
})
