/*
 * Removes appliances and groups from the list and checks what remains when the server refuses,
 * stays silent or is slow. The tests select checkboxes, confirm, and compare the remaining cells
 * with the faults they queued. In the first test the page's clock is under control, so the app's
 * waiting time can be skipped. Its stages build on each other: what one removal leaves selected is
 * the input of the next.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, expect, hadBanner, openHome, openTab, readStored, seeBanner, test } from './app.ts'

const names = (page: Page) => page.getByTestId('DEVICE_NAME')
const cells = (page: Page) => page.getByRole('checkbox')

test('several appliances are removed together; one that can’t be removed stays selected, and is there after a restart', async ({
  page,
  sandbox,
}) => {
  const { faults, calls } = ordersOf(sandbox.world)
  const countRequests = () => calls.filter(({ path }) => path.includes('deleteDeviceByMac')).length
  // The clock is installed before the app starts, so that timers set by the app obey `fastForward`
  // later.
  await page.clock.install()
  await openHome(page, sandbox)
  await expect(names(page)).toHaveCount(5)
  await page.getByTestId('FILTER_RIGHT_BUTTON').click()
  await page.getByText('删除设备').click()
  // One of the five appliances, 办公室的冲奶机, isn't offered for removal and is still on the home page
  // at the end.
  await expect(cells(page)).toHaveCount(4)
  await expect(page.getByTestId('REMOVE_BUTTON')).toBeDisabled()

  await page.getByTestId('SELECT_ALL').click()
  // With all four selected, this click takes the pump out again, which leaves three to remove.
  await cells(page).filter({ hasText: '妈妈的吸奶器' }).click()
  const confirm = async () => {
    await page.getByTestId('REMOVE_BUTTON').click()
    await page.getByRole('button', { name: '确定' }).click()
  }
  // One of the three requests is refused and two succeed. Two cells remain: the pump, not
  // selected, and the refused appliance, still selected.
  faults.push({ path: 'deleteDeviceByMac', times: 1, code: 500 })
  await confirm()
  await expect(cells(page)).toHaveCount(2)
  await expect(cells(page).filter({ hasText: '妈妈的吸奶器' })).not.toBeChecked()
  const left = page.getByRole('checkbox', { checked: true })
  await expect(left).toHaveCount(1)
  // Which appliance is hit by the fault isn't fixed, so its name is read from the page. The cell's
  // text goes on with the room, which is cut off.
  const name = (await left.textContent())!.replace(/(厨房|婴儿房).*/, '')
  await seeBanner(page, `删除失败${name}`)

  faults.push({ path: 'deleteDeviceByMac', times: 1, silent: true })
  await confirm()
  await expect(page.getByRole('progressbar')).toBeVisible()
  // Three requests from the first attempt and one from this make 4. The time may only be moved
  // once that request is out, or the app's wait wouldn't have begun.
  await expect.poll(countRequests).toBe(4)
  await page.clock.fastForward(10_000)
  await seeBanner(page, `删除失败${name}`)
  await expect(left).toHaveText(new RegExp(name))

  // One of the selected appliances is unbound elsewhere meanwhile.
  await cells(page).filter({ hasText: '妈妈的吸奶器' }).click()
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.revoke(pump, '1001')
  await expect(cells(page)).toHaveText([new RegExp(name)])

  // The store held seven entries at first; two removals and one unbinding leave four. Restarting
  // before they are written could bring back the old list.
  await expect.poll(async () => (await readStored(page, 'deviceList')).data.length).toBe(4)
  await page.goto(sandbox.address)
  await expect(names(page)).toHaveText([name, '办公室的冲奶机'])
})

test('a group is removed together with its only appliance, and no failure is reported', async ({
  page,
  sandbox,
}) => {
  const all = homes(sandbox.world)
  const home = all.get(1)!
  // Takes the first room that isn't empty, since the group needs an appliance from it as its only
  // member.
  const room = home.rooms.find((one) => all.contents(home, one).length)!
  const [{ sno }] = all.contents(home, room)
  room.groups.push({ id: all.newId(), name: '一起', snos: [sno] })
  const { faults } = ordersOf(sandbox.world)
  // Requests about groups are answered half a second late, so the appliance can be gone before its
  // group is.
  faults.push({ path: '/group/', delay: 500 })
  await openHome(page, sandbox)
  await page.getByTestId('FILTER_RIGHT_BUTTON').click()
  await page.getByText('删除设备').click()
  // The four removable appliances and the new group.
  await expect(cells(page)).toHaveCount(5)
  // From here on the homes can't be loaded again, so the list has to become empty without that
  // answer.
  faults.push({ path: 'v2/homes', method: 'GET', silent: true })
  await page.getByTestId('SELECT_ALL').click()
  await page.getByTestId('REMOVE_BUTTON').click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(cells(page)).toHaveCount(0)
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  expect(await hadBanner(page, '删除失败')).toBe(false)
})

test('the list of appliances isn’t called empty before it is loaded; the bin on a card opens the list of appliances to remove', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  const answer = Promise.withResolvers<void>()
  // The answer is first held back and then fails, so the page passes through loading and failure
  // but never gets a list.
  faults.push({ path: 'smartHome/v2/homes', until: answer.promise, status: 500 })
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_DEVICE_MANAGE').click()
  await expect(page.getByLabel('加载中').last()).toBeVisible()
  answer.resolve()
  const again = page.getByText('加载数据失败，请重试').last()
  await expect(again).toBeVisible()
  await expect(page.getByText('还没有设备')).toHaveCount(0)
  // The fault has no limit on its uses and has to be taken away before trying again.
  faults.length = 0
  await again.click()
  await page.getByTestId('CARD_奶瓶消毒柜').getByTestId('DELETE').click()
  // The bin leads to the list without selecting the appliance for removal.
  await expect(page.getByRole('checkbox', { name: '奶瓶消毒柜' })).not.toBeChecked()
})
