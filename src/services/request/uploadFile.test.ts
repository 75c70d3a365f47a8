/*
 * Drives an upload through a fake `XMLHttpRequest` and a fake clock, to check that progress keeps
 * it alive, that silence ends it and how the outcome is told. `begin` brings an upload to 114
 * seconds, and each test then answers it or lets it stall.
 */
import { globals } from '@/config/globals'
import { uploadFile } from './uploadFile'

class Upload {
  static last: Upload
  upload: { onprogress?: () => void } = {}
  onload = () => {}
  status = 0
  responseText = ''
  open = jest.fn()
  setRequestHeader = jest.fn()
  send = jest.fn()
  abort = jest.fn()
  constructor() {
    Upload.last = this
  }

  answer(status: number, body: string) {
    Object.assign(this, { status, responseText: body })
    this.onload()
  }
}

beforeEach(() => {
  jest.useFakeTimers()
  window.XMLHttpRequest = Upload as never
  globals.token = 'token'
})
afterEach(() => jest.useRealTimers())

/** Begins an upload of which a part leaves every 19 seconds, for two minutes. */
async function begin() {
  const answer = uploadFile(new FormData())
  for (let i = 0; i < 6; i++) {
    // Each step stays below the limit of 20 seconds. The async form also lets pending promises
    // run, so that `Upload.last` is this upload afterwards.
    await jest.advanceTimersByTimeAsync(19_000)
    Upload.last.upload.onprogress?.()
  }
  // Wrapped in an object, since an async function that returned the promise itself would wait for
  // the upload to end.
  return { answer }
}

test.each([
  [
    'its answer counts',
    200,
    '{"code":200,"data":{"sourceUrl":"a"}}',
    { success: true, data: { sourceUrl: 'a' } },
  ],
  ['an error page is a failure', 502, '<html>', { success: false, code: 0 }],
])('an upload may take any time while it makes progress: %s', async (_, status, body, expected) => {
  const { answer } = await begin()
  expect(Upload.last.setRequestHeader.mock.calls).toEqual([['Authorization', 'token']])
  Upload.last.answer(status, body)
  expect(await answer).toMatchObject(expected)
})

test('a stalled upload is given up; after the end of its session the failure has `isStale`', async () => {
  const { answer } = await begin()
  globals.session += 1
  // The limit counts from the last progress, not from the start.
  await jest.advanceTimersByTimeAsync(20_000)
  expect(await answer).toMatchObject({ success: false, isStale: true })
  expect(Upload.last.abort).toHaveBeenCalled()
})
