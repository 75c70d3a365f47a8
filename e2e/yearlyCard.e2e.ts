/*
 * Checks the card that sums up the year: its saved picture, the charts on two report pages, and
 * the results of sharing and saving. The tests log in first, then reach a numbered page through
 * the developers' list. `differences` compares two PNG pictures, whether from a screenshot or from
 * the app's own saving. The table `messages` drives the last test, which works through its rows on
 * one open card, so a row must leave no dialog behind.
 */
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { decode } from 'fast-png'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, loggedIn, test, withStored } from './app.ts'

// Makes screenshots as sharp as the saved picture.
test.use({ deviceScaleFactor: 3 })

async function openPage(page: Page, { address }: Sandbox, number: number) {
  await page.goto(`${address}/Developer`)
  await page.getByTestId(`Page ${number}`).click()
}

const story = (page: Page, number: number) => page.getByTestId(`AnnualReportPage${number}`)

/** Number of pixels that differ clearly, without the card's round corners, where the saved picture is empty. */
function differences(shown: Buffer, saved: Buffer) {
  // Points are compared by their index, so both pictures need the same size; a different one fails
  // here.
  const [a, b] = [decode(shown), decode(saved)]
  expect([b.width, b.height]).toEqual([a.width, a.height])
  // The first pixel must be fully transparent: the saved picture has nothing outside of its round
  // corners, while a screenshot shows what lies behind them.
  expect(b.data.slice(0, 4)).toEqual(new Uint8Array(4))
  // Squares of 60 pixels, which are 20 points of the page at scale 3. The point (59, 59) belongs
  // to a corner, (60, 59) doesn't.
  const isCorner = (x: number, y: number) =>
    Math.min(x, a.width - x - 1) < 60 && Math.min(y, a.height - y - 1) < 60
  let different = 0
  for (let point = 0; point < a.width * a.height; point++) {
    // Uses the picture's own number of channels, so one without transparency can be compared with
    // one that has it.
    const at = (image: typeof a, colour: number) => image.data[point * image.channels + colour]
    // A colour may be off by up to 59 of 255: 200 against 141 passes, 200 against 140 counts as
    // different.
    if ([0, 1, 2].every((colour) => Math.abs(at(a, colour) - at(b, colour)) < 60)) continue
    if (!isCorner(point % a.width, Math.floor(point / a.width))) different++
  }
  return different
}

test('the saved card is the whole card and nothing else', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  await withStored(page, { 'phone.permissions': '{"photoLibrary":"granted"}' })
  await openPage(page, sandbox, 16)
  const card = page.getByTestId('YEARLY_CARD')
  await expect(card).toContainText('184320 mL')
  const shown = await card.screenshot()

  const save = async () => {
    // Waits before the tap, since a download that starts earlier would be missed.
    const arrival = page.waitForEvent('download')
    await page.getByTestId('SAVE_CARD').click()
    const picture = await arrival
    expect(picture.suggestedFilename()).toMatch(/^annual_report_\d{13}\.png$/)
    // Closes the message, which would otherwise cover the card at the next saving.
    await page.getByRole('dialog').getByRole('button').click()
    return readFileSync(await picture.path())
  }
  expect(differences(shown, await save())).toBeLessThan(100)

  // The same card on two short screens: on the second one, a part of it is out of sight.
  await page.setViewportSize({ width: 390, height: 541 })
  const whole = await save()
  await page.setViewportSize({ width: 390, height: 440 })
  // The wheel scrolls what is under the pointer, so the pointer has to be over the card.
  await page.mouse.move(195, 150)
  // The window with the message may still be on its way out.
  await expect(async () => {
    await page.mouse.wheel(0, 150)
    await expect(page.getByText('2025年度吸乳报告分享')).not.toBeInViewport({ timeout: 500 })
  }).toPass()
  expect(differences(whole, await save())).toBeLessThan(100)
})

test('a tap on a chart shows the month and turns no page', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  for (const [number, path] of [
    [8, 'ppCurve'],
    [12, 'YEAR_REPORT'],
  ] as const) {
    // Listens before the page opens, or the answer could be gone already.
    const response = page.waitForResponse((answer) => answer.url().includes(path))
    await openPage(page, sandbox, number)
    const { data } = await (await response).json()
    // The two answers name date and amount differently. Characters 5 and 6 of a date are its
    // month: "2025-05-17" gives "05".
    const amounts = data.map((item: any) =>
      (item.statDate ?? item.date).slice(5, 7) === '05' ? (item.totalMilkAmount ?? item.data.sum) : 0,
    )
    // Removes the noise of adding fractions: 0.1 + 0.2 gives 0.30000000000000004, which becomes
    // 0.3.
    const may = Math.round(amounts.reduce((sum: number, one: number) => sum + one, 0) * 100) / 100
    const chart = page.frameLocator('iframe')
    // Taps again until the month appears, because a tap before the chart is drawn has no effect.
    await expect(async () => {
      const box = (await chart.locator('canvas').boundingBox())!
      await chart.locator('canvas').click({ position: { x: box.width * 0.42, y: 60 }, timeout: 1000 })
      await expect(chart.getByText(`5月奶量`)).toBeVisible({ timeout: 500 })
    }).toPass()
    await expect(chart.getByText(`${may}`, { exact: true })).toBeVisible()
    await expect(story(page, number + 1)).toHaveCount(0)
  }

  // Without data there is no chart, and a tap in its place turns the page.
  ordersOf(sandbox.world).faults.push({ path: 'ppCurve', code: 500 })
  await openPage(page, sandbox, 8)
  // As on other pages, the first tap only ends the animation.
  await page.getByText('暂无数据').click()
  await page.getByText('暂无数据').click()
  await expect(story(page, 9)).toBeVisible()
})

const wechat = 'com.tencent.mm'
const douyin = 'com.ss.android.ugc.aweme'

/** The phone's settings, the button, the answer of the other app, and title and text of the message that follows. */
const messages: [
  phone: Record<string, string>,
  button: string,
  answer: string,
  title?: string,
  text?: string,
][] = [
  [{}, 'SHARE_WECHAT', '发送'],
  [{}, 'SHARE_WECHAT', '取消'],
  [{}, 'SHARE_WECHAT', '失败，说明原因', '分享失败', '网络不可用'],
  [{}, 'SHARE_WECHAT', '失败，不说原因', '分享失败', '分享到微信时出现错误'],
  [{}, 'SHARE_MOMENTS', '失败，不说原因', '分享失败', '分享到朋友圈时出现错误'],
  [{ 'phone.missingApps': wechat }, 'SHARE_MOMENTS', '', '提示', '请先安装微信'],
  [{}, 'SHARE_DOUYIN', '发布', '成功', '已调起抖音发布'],
  [{}, 'SHARE_DOUYIN', '打不开', '提示', '发布失败'],
  [{}, 'SHARE_DOUYIN', '出错', '发布失败', '发布到抖音时出现错误'],
  [{ 'phone.missingApps': douyin }, 'SHARE_DOUYIN', '', '提示', '请先安装抖音'],
  [{ 'phone.system': 'ios' }, 'SHARE_DOUYIN', '', '提示', '抖音发布功能不可用'],
  [{ 'phone.permissions': '{"photoLibrary":"limited"}' }, 'SAVE_CARD', '', '权限不足', '是否前往设置开启？'],
  [{ 'phone.permissions': '{"photoLibrary":"blocked"}' }, 'SAVE_CARD', '', '权限不足', '是否前往设置开启？'],
  [{ 'phone.albumFull': '1' }, 'SAVE_CARD', '', '保存失败', '保存图片时出现错误'],
  [{}, 'SAVE_CARD', '', '保存成功', '图片已保存到相册'],
]

test('every way to share or save the card reports its result', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  await openPage(page, sandbox, 15)
  // The second tap lands where the card has a button.
  await page.getByTestId('SHARE_YEAR').dblclick()
  for (const [phone, button, answer, title, text] of messages) {
    await page.evaluate(
      (entries) => {
        // Settings of the previous row must not reach this one, such as an app that was missing
        // there.
        for (const key of Object.keys(localStorage))
          if (key.startsWith('phone.')) localStorage.removeItem(key)
        for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value)
      },
      { 'phone.permissions': '{"photoLibrary":"granted"}', ...phone },
    )
    await page.getByTestId(button).click()
    const dialog = page.getByRole('dialog')
    // Rows with an empty answer expect no other app to open.
    if (answer) {
      await expect(dialog.getByRole('img')).toBeVisible()
      await dialog.getByRole('button', { name: answer, exact: true }).click()
    }
    if (title && text) {
      await expect(dialog).toContainText(title)
      await expect(dialog).toContainText(text)
      await dialog.getByRole('button').first().click()
    } else await page.waitForTimeout(300)
    await expect(dialog).toHaveCount(0)
  }
  await page.getByTestId('CLOSE_CARD').click()
  await expect(page.getByTestId('YEARLY_CARD')).toHaveCount(0)
  await expect(story(page, 15)).toBeVisible()
})
