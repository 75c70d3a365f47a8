/*
 * Stands in for the phone's camera and photo album, so that tests can show the scanner any
 * picture. `withCamera` has to run before the app is loaded, as it stores permissions and adds a
 * script that runs at page load. `holdBefore` needs the loaded page, because that script creates
 * the image it changes.
 */
import type { Page } from '@playwright/test'
import { xiaoman } from '../sandbox/families/xiaoman.ts'
import { qrCodes } from '../sandbox/resources/qrCodes.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, withStored } from './app.ts'

/** Gives the phone a camera, which sees the picture of `holdBefore`. */
export async function withCamera(page: Page, camera: 'granted' | 'blocked' = 'granted') {
  // With 'blocked' only the stored permission differs. The stream below is there all the same, so
  // the scanner can work as soon as a test allows the camera.
  await withStored(page, { 'phone.permissions': JSON.stringify({ camera, bluetooth: 'granted' }) })
  await page.addInitScript(() => {
    const canvas = document.createElement('canvas')
    const picture = new Image()
    Object.assign(window, { cameraSees: picture })
    // Drawn again and again, since a canvas stream delivers new frames only when something is
    // painted. Until a picture is loaded its width is 0 and nothing is drawn.
    setInterval(() => {
      if (!picture.width) return
      Object.assign(canvas, { width: picture.width, height: picture.height })
      canvas.getContext('2d')?.drawImage(picture, 0, 0)
    }, 100)
    navigator.mediaDevices.getUserMedia = async () => canvas.captureStream(10)
  })
}

/** Holds a picture before the camera until another one is. */
export const holdBefore = (page: Page, picture: Buffer) =>
  page.evaluate(
    (address) => {
      ;(window as unknown as { cameraSees: HTMLImageElement }).cameraSees.src = address
    },
    `data:image;base64,${picture.toString('base64')}`,
  )

export async function openScanner(page: Page) {
  await page.getByTestId('ADD_BUTTON').click()
  await page.getByText('扫一扫').click()
  await expect(page.getByTestId('ALBUM')).toBeVisible()
}

export async function choosePicture(page: Page, picture: Buffer) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByTestId('ALBUM').click()
  await (await chooser).setFiles({ name: 'code.png', mimeType: 'image/png', buffer: picture })
}

/** A picture of one of the QR codes on the sandbox's page, by its title. */
export async function pictureOfCode(page: Page, sandbox: Sandbox, title: string) {
  // Encoded because a code can hold an address whose own `?` and `&` would otherwise break up this
  // query.
  const text = encodeURIComponent(new Map(qrCodes(sandbox.world, xiaoman, sandbox.address)).get(title)!)
  return (await page.request.get(`${sandbox.address}/sandbox/qr?text=${text}`)).body()
}
