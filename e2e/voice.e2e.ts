import type { Page } from '@playwright/test'
import { RECOGNISED_TEXT } from '../sandbox/families/answers.ts'
import { assistant } from '../sandbox/resources/assistant.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { drag, expect, openHome, openShortcut, test, withStored } from './app.ts'

test.use({
  permissions: ['microphone'],
  launchOptions: {
    executablePath: process.env.CHROMIUM,
    // A microphone that beeps once a second, and that nobody is asked for.
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
})

interface Recorder {
  tracks: MediaStreamTrack[]
  files: Set<string>
  /** How often a microphone was requested. */
  requests: number
  /** Every microphone waits for this before it starts. */
  ready: Promise<void>
  go: () => void
}

/** Follows the microphones that were on, and the recordings that are kept. */
const watch = () => {
  const recorder: Recorder = {
    tracks: [],
    files: new Set(),
    requests: 0,
    ready: Promise.resolve(),
    go: () => {},
  }
  Object.assign(window, { recorder })
  const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
  navigator.mediaDevices.getUserMedia = async (wanted) => {
    recorder.requests++
    await recorder.ready
    const microphone = await open(wanted)
    recorder.tracks.push(...microphone.getTracks())
    return microphone
  }
  const [keep, release] = [URL.createObjectURL, URL.revokeObjectURL]
  URL.createObjectURL = (content) => {
    const address = keep(content)
    if (content instanceof Blob && /^(audio|video)/.test(content.type)) recorder.files.add(address)
    return address
  }
  URL.revokeObjectURL = (address) => {
    recorder.files.delete(address)
    release(address)
  }
}

const inPage = <T>(page: Page, read: (recorder: Recorder) => T) =>
  page.evaluate(`(${read})(window.recorder)`) as Promise<T>
/**
 * Waits until no microphone is on and no recording is kept; `begun` is the number of microphones that were on so far.
 */
const seeSilence = (page: Page, begun: number) =>
  expect
    .poll(() =>
      inPage(page, ({ tracks, files }) => {
        const live = tracks.filter(({ readyState }) => readyState === 'live')
        return { begun: tracks.length, live: live.length, files: files.size }
      }),
    )
    .toEqual({ begun, live: 0, files: 0 })

const button = (page: Page) => page.getByTestId('HOLD_TO_TALK')

/** No microphone starts until the test lets it. */
const holdBack = (page: Page) =>
  inPage(page, (recorder) => {
    recorder.ready = new Promise((resolve) => {
      recorder.go = resolve
    })
  })
const letStart = (page: Page) => inPage(page, ({ go }) => go())
const seeRequests = (page: Page, times: number) =>
  expect.poll(() => inPage(page, ({ requests }) => requests)).toBe(times)

async function openTalk(page: Page, sandbox: Sandbox) {
  await withStored(page, { 'phone.permissions': JSON.stringify({ microphone: 'granted' }) })
  await page.addInitScript(watch)
  await openHome(page, sandbox)
  await openShortcut(page, '喂养助手')
  await page.getByTestId('INPUT_MODE').click()
  await expect(button(page)).toHaveText('按住 说话')
}

/** Puts a finger on the button. It moves up by so much, and stays until it is lifted. */
async function hold(page: Page, up = 0) {
  const { x, y, width, height } = (await button(page).boundingBox())!
  return drag(page, x + width / 2, y + height / 2, y + height / 2 - up)
}

test('what was said comes into the field, and isn’t sent by itself', async ({ page, sandbox }) => {
  await openTalk(page, sandbox)
  const takeBack = await hold(page, 90)
  await expect(button(page)).toHaveText('松开 取消')
  await expect(page.getByText('松开手指，取消输入')).toBeVisible()
  await takeBack()
  await expect(button(page)).toHaveText('按住 说话')
  await seeSilence(page, 1)

  const letGo = await hold(page)
  await expect(button(page)).toHaveText('松开 结束')
  // Speaking takes longer than a second.
  await page.waitForTimeout(1200)
  await letGo()
  const field = page.getByTestId('QUESTION')
  await expect(field).toHaveValue(RECOGNISED_TEXT.zh)
  await expect(field).toBeFocused()
  await seeSilence(page, 2)
  expect(assistant(sandbox.world).of('1001')).toEqual([])
})

test('two quick presses leave no microphone on, and the next one records', async ({ page, sandbox }) => {
  await openTalk(page, sandbox)
  await holdBack(page)
  for (const _ of [1, 2]) {
    const letGo = await hold(page)
    await seeRequests(page, 1)
    await letGo()
  }
  await letStart(page)
  // The second press was over before the first recording had ended: it never began.
  await seeSilence(page, 1)

  const letGo = await hold(page)
  await expect(button(page)).toHaveText('松开 结束')
  await letGo()
  await seeSilence(page, 2)
})

test('leaving the app or the page while a recording starts leaves no microphone on', async ({
  page,
  sandbox,
}) => {
  await openTalk(page, sandbox)
  await holdBack(page)
  const letGo = await hold(page)
  await seeRequests(page, 1)
  await page.keyboard.press('Home')
  await letStart(page)
  await seeSilence(page, 1)
  await letGo()
  await page.getByRole('button', { name: 'TAVEMI' }).click()
  await expect(button(page)).toHaveText('按住 说话')

  await holdBack(page)
  await hold(page)
  await seeRequests(page, 2)
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack$/)
  await letStart(page)
  await seeSilence(page, 2)
})
