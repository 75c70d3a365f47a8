/*
 * Writes, extends, reads and deletes log files through the platform's file access. The folder is
 * removed after each test, so that counts and names start afresh.
 */
import { files } from '@/platform/files'
import { LogFileWriter } from './logFiles'

afterEach(() => LogFileWriter.deleteFile())

// Both calls may fall into the same millisecond, and even then the second must not be appended to
// the first.
test('each export is a file of its own', async () => {
  await LogFileWriter.writeFile('first')
  await LogFileWriter.writeFile('second')
  const names = await files.list('appLog')
  expect(await Promise.all(names.map((name) => files.readText(`appLog/${name}`)))).toEqual([
    'first',
    'second',
  ])
})

test('text added to an existing file is read back as an entry', async () => {
  const onText = jest.fn()
  const onError = jest.fn()
  await LogFileWriter.writeFile('{"run":1}', 'run.txt')
  await LogFileWriter.writeFile('and more', 'run.txt')
  expect(await LogFileWriter.readFile('appLog/run.txt', 'run', onText)).toEqual({
    name: 'run',
    content: [{ run: 1 }, 'and more'],
  })
  // The first text is stored as it is, but appended text as JSON, hence the quotes.
  expect(onText).toHaveBeenCalledWith('{"run":1}####log header####"and more"')

  await LogFileWriter.writeFile('no JSON', 'broken.txt')
  expect(await LogFileWriter.readFile('appLog/broken.txt', 'broken', undefined, onError)).toBeUndefined()
  expect(onError).toHaveBeenCalledTimes(1)
  // The folder holds two files, but the one that can't be parsed is left out.
  expect(await LogFileWriter.readDir()).toHaveLength(1)

  await LogFileWriter.deleteFile()
  expect(await LogFileWriter.readDir()).toEqual([])
})
