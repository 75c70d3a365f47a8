/*
 * Runs the file operations against real storage paths, one step building on the files that the
 * former left.
 */
import { files } from './index'

test('files and folders are written, listed, moved and removed', async () => {
  await Promise.all(['塔', '维', '米'].map((text) => files.appendText('logs/a.txt', text)))
  expect(await files.readText('logs/a.txt')).toBe('塔维米')
  // Three characters of three bytes each in UTF-8.
  expect(await files.size('logs/a.txt')).toBe(9)

  await files.writeText('logs/deep/b.txt', 'b')
  // This folder's name begins like "logs", so matching by a bare prefix would wrongly list and
  // move it too.
  await files.writeText('logs-of-others/c.txt', 'c')
  expect(await files.list('logs')).toEqual(['a.txt', 'deep'])

  await files.writeText('new/old.txt', 'gone with the move')
  await files.move('logs', 'new')
  expect(await files.list('new')).toEqual(['a.txt', 'deep'])
  expect(await files.exists('logs')).toBe(false)
  await expect(files.readText('logs/a.txt')).rejects.toThrow()

  await files.remove('new')
  expect(await files.list('')).toEqual(['logs-of-others'])
})

test('no path leads out of the documents folder', async () => {
  await expect(files.writeText('panel/../../other.txt', 'x')).rejects.toThrow('leads out')
})
