import type { Page } from '@playwright/test'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, openLink, readStored, tap, test } from './app.ts'

const brand = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

async function openBrands(page: Page, sandbox: Sandbox) {
  await openHome(page, sandbox)
  // The goto below loads the app afresh, so the homes have to be in storage by then. The optional
  // chaining covers the time before anything is stored.
  await expect.poll(async () => (await readStored(page, 'homes')).data?.length).toBeGreaterThan(0)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Brands').click()
}

/** Presses a button on the brand's own log-in page, which opens in another tab. */
async function answer(page: Page, button: string) {
  // The wait starts before the click, since a popup that opens quickly would otherwise be missed.
  const opened = page.waitForEvent('popup')
  await page.getByTestId('LINK_ACCOUNT').click()
  await (await opened).getByText(button, { exact: true }).click()
}

test('a maker’s account is linked, its appliances are hidden and shown, and it is removed', async ({
  page,
  sandbox,
}) => {
  await openBrands(page, sandbox)
  await brand(page, '半月夜灯').click()
  // This answer is ignored, since the app hasn't asked for an account yet.
  await openLink(page, 'tavemi://maker-account?state=true&user_id=thief')
  await answer(page, '拒绝')
  await expect(page.getByText('授权失败')).toBeVisible()
  await answer(page, '允许')

  await expect(page).toHaveURL(/ThirdPartyDeviceList$/)
  await expect(page.getByText('该设备已被其他用户绑定')).toHaveCount(1)
  const switches = page.getByRole('switch')
  await expect(switches).toHaveCount(2)
  // The two switches start in opposite states, so one click each covers both directions: the first
  // ends as 'false', the second as 'true'.
  for (const [index, isShown] of [
    [0, 'false'],
    [1, 'true'],
  ] as const) {
    await switches.nth(index).click()
    await expect(switches.nth(index)).toHaveAttribute('aria-checked', isShown)
  }

  await page.goBack()
  const added = page.getByRole('tab', { name: '已添加' })
  await added.click()
  await expect(added).toHaveAttribute('aria-selected', 'true')
  await brand(page, '半月夜灯').click()
  await page.getByTestId('MORE').click()
  await page.getByTestId('REMOVE_ACCOUNT').click()
  await page.getByText('移除', { exact: true }).click()
  await expect(page).toHaveURL(/AddDeviceScreen$/)
  await expect(added).toHaveAttribute('aria-selected', 'true')
  await expect(brand(page, '雏菊餐桌')).toBeVisible()
  await expect(brand(page, '半月夜灯')).toHaveCount(0)
})

test('a return without an answer is reported as failed, but a late answer still counts', async ({
  page,
  sandbox,
}) => {
  await openBrands(page, sandbox)
  await brand(page, '半月夜灯').click()
  await page.getByTestId('LINK_ACCOUNT').click()
  await page.keyboard.press('Home')
  await page.getByRole('dialog', { name: '手机桌面' }).getByRole('button').click()
  await expect(page.getByText('授权失败')).toBeVisible()
  await openLink(page, 'tavemi://maker-account?state=true&user_id=nobody')
  await expect(page).toHaveURL(/ThirdPartyDeviceList$/)
})

test('a tap on a letter leads to its brands, and the search also finds words within their names', async ({
  page,
  sandbox,
}) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await openBrands(page, sandbox)
  await expect(brand(page, '通用品牌')).toHaveCount(1)
  const letters = page.getByTestId('LETTER_INDEX').first()
  await tap(page, letters.getByText('N', { exact: true }))
  const tabs = (await page.getByRole('tablist').boundingBox())!
  // The letter strip holds an N too, so last() takes the heading further down in the document.
  const heading = page.getByText('N', { exact: true }).last()
  // Scrolling takes a while, so the position is polled until the heading's top touches the lower
  // edge of the tabs. It is rounded because a scrolled position can have fractions of a pixel.
  await expect.poll(async () => Math.round((await heading.boundingBox())!.y)).toBe(tabs.y + tabs.height)

  await page.getByTestId('SEARCH').click()
  await page.getByTestId('SEARCH_TEXT').fill('夜')
  await expect(brand(page, '半月夜灯')).toBeInViewport()
  await expect(brand(page, '小溪加湿')).toHaveCount(0)
  await page.getByText('取消', { exact: true }).click()
  await expect(brand(page, '小溪加湿')).not.toHaveCount(0)
})
