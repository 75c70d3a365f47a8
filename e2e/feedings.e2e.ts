import type { Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { makerRecords } from '../sandbox/resources/makerRecords.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, seeBanner, test } from './app.ts'

const rows = (page: Page) => page.locator('[data-testid^=RECORD_]').filter({ visible: true })
const open = (page: Page, name: string) => page.getByRole('button', { name }).click()

/** Two babies, of whom each has drunk as many millilitres as its list says. */
function twoBabies({ world }: Sandbox, amounts: [number[], number[]]) {
  const { uid = '' } = accounts(world).byPhone(DEMO_PHONE) ?? {}
  babies(world).add(uid, { name: '安安', gender: 1, birthday: '2026-10-01' })
  makerRecords(world).remove(() => true)
  const own = babies(world).of(uid)
  for (const [index, { id: babyId }] of own.entries())
    for (const [hours, wateryield] of amounts[index].entries())
      makerRecords(world).write({ babyId, type: 1, wateryield, time: world.now() - hours * 60_000 })
  return own
}

test('no feeding stands under another baby’s name, however late its answer comes', async ({
  page,
  sandbox,
}) => {
  const [first, second] = twoBabies(sandbox, [[111, 112], [222]])
  await openHome(page, sandbox)
  await open(page, '喂养记录')
  await expect(rows(page)).toHaveText([/111/, /112/])

  const late = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'babyFeed/list', until: late.promise, times: 1 })
  const choose = async ({ id }: { id: number }) => {
    await page.getByTestId('BABY').click()
    await page.getByTestId(`BABY_${id}`).click()
  }
  const answered = page.waitForResponse((answer) => answer.url().includes('babyFeed/list'))
  await choose(second)
  await expect(page.getByTestId('BABY')).toContainText(second.name)
  await expect(rows(page)).toHaveCount(0)
  await choose(first)
  await answered
  await expect(rows(page)).toHaveText([/111/, /112/])
  const overtaken = page.waitForResponse((answer) => answer.url().includes('babyFeed/list'))
  late.resolve()
  await (await overtaken).finished()
  await page.waitForTimeout(300)
  await expect(page.getByTestId('BABY')).toContainText(first.name)
  await expect(rows(page)).toHaveText([/111/, /112/])
  await choose(second)
  await expect(rows(page)).toHaveText([/222/])
})

for (const [home, sources, list] of [
  ['喂养记录', 'foamDevices', 'babyFeed/list'],
  ['吸奶记录', 'suckDevices', 'v2/detail'],
]) {
  test(`${home}: a server that refuses makes nothing look lost`, async ({ page, sandbox }) => {
    const { faults } = ordersOf(sandbox.world)
    const retry = page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true })
    await openHome(page, sandbox)
    faults.push({ path: sources, code: 500, message: '服务器开小差了', times: 1 })
    await open(page, home)
    await seeBanner(page, '服务器开小差了')
    faults.push({ path: list, code: 500, message: '', times: 1 })
    await retry.click()
    await seeBanner(page, '获取记录失败')
    await retry.click()
    await expect(rows(page).first()).toBeVisible()

    // What was there stays.
    faults.push({ path: sources, code: 500, message: '还是不行', times: 1 })
    faults.push({ path: list, code: 500, message: '还是不行', times: 1 })
    await page.getByTestId('DEVICE_SETTINGS').click()
    await page.goBack()
    await seeBanner(page, '还是不行')
    await expect(rows(page).first()).toBeVisible()
  })
}
