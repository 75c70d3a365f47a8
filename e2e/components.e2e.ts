import type { Page } from '@playwright/test'
import { expect, openComponents, test } from './app.ts'

/** Waits until the app has drawn its latest changes. */
const untilDrawn = (page: Page) =>
  page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))))

/** Texts that don't fit: cut off, wider than their place, or higher than the button they stand in. */
const misfits = (page: Page) =>
  page.evaluate(() => {
    const found: string[] = []
    for (const element of document.querySelectorAll<HTMLElement>('[dir=auto]')) {
      const text = element.textContent?.trim() ?? ''
      const box = element.getBoundingClientRect()
      // Meant to be shortened, or not shown at all.
      if (!text || !box.width || /far too long|TAVEMI-\d/.test(text)) continue
      const button = element.closest('[role=button]')?.getBoundingClientRect()
      const style = getComputedStyle(element)
      const hidden = style.overflowX === 'hidden' || style.overflowY === 'hidden'
      if (
        hidden &&
        (element.scrollWidth > element.clientWidth + 1 || element.scrollHeight > element.clientHeight + 3)
      )
        found.push(`cut: ${text}`)
      const place = element.parentElement!.getBoundingClientRect()
      if (box.left < place.left - 1 || box.right > place.right + 1)
        found.push(`wider than its place: ${text}`)
      if (button && box.height - 2 * Number.parseFloat(style.paddingTop) > button.height)
        found.push(`higher than its button: ${text}`)
    }
    return found
  })

test('no text of a component is cut on narrow and wide phones', async ({ page, sandbox }) => {
  await openComponents(page, sandbox)
  for (const language of ['zh', 'en', 'de']) {
    const choice = page.getByText(language, { exact: true })
    await choice.click()
    await expect(choice).toHaveCSS('font-weight', '600')
    for (const width of [430, 360]) {
      await page.setViewportSize({ width, height: 900 })
      await untilDrawn(page)
      await expect.poll(() => misfits(page), `${language}, ${width}`).toEqual([])
    }
  }
})

test('every component is drawn in both modes', async ({ page, sandbox }, info) => {
  await openComponents(page, sandbox)
  const background = () =>
    page.getByText('Dark', { exact: true }).evaluate((text) => {
      const bar = text.closest('[role=button]')!.parentElement!
      return getComputedStyle(bar).backgroundColor
    })
  // Screenshots for people to look at. The page scrolls within the window, so the window is made as high as the whole
  // page.
  for (const width of [360, 430]) {
    await page.setViewportSize({ width, height: 900 })
    await untilDrawn(page)
    const last = (await page.getByTestId('Panel kit').boundingBox())!
    await page.setViewportSize({ width, height: Math.ceil(last.y + last.height) + 24 })
    for (const [mode, colour] of [
      ['Light', 'rgb(255, 255, 255)'],
      ['Dark', 'rgb(35, 35, 35)'],
    ]) {
      await page.getByText(mode, { exact: true }).click()
      await expect.poll(background).toBe(colour)
      await page.evaluate(() => document.fonts.ready)
      await page.screenshot({ path: info.outputPath(`${mode} ${width}.png`) })
    }
  }
})
