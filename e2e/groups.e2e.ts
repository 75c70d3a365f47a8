/*
 * Drives groups of appliances and a gateway's page through the app, and compares the screen with
 * the state of the sandbox behind it. The tests put their appliances or groups into the sandbox's
 * world before the home is opened, so that the app finds them when it loads. Failures are queued
 * in the world's list of faults right before the tap that has to meet them, and the same tap is
 * then repeated to show that the app recovers.
 */
import type { Page } from '@playwright/test'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { extras } from '../sandbox/families/extras.ts'
import { xiaoman } from '../sandbox/families/xiaoman.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  applianceOf,
  ask,
  card,
  expect,
  hadBanner,
  openHome,
  readStored,
  seeBanner,
  test,
  withCaller,
} from './app.ts'

const UPSTAIRS = '楼上的暖奶器'
const DOWNSTAIRS = '楼下的暖奶器'
const BY_NIGHT = '夜里的暖奶器'

const choice = (page: Page, name: string) => page.getByRole('checkbox').filter({ hasText: name })
const confirm = (page: Page) => page.getByRole('button', { name: '确定' }).click()

/** Opens one of the developers' examples once the home is known. */
async function openExample(page: Page, sandbox: Sandbox, title: string) {
  await openHome(page, sandbox)
  await expect(card(page, UPSTAIRS)).toBeVisible()
  // The goto that follows loads the app anew, so the homes must have reached its storage by then.
  // The visible card proves only that they are on the screen.
  await expect.poll(async () => JSON.stringify(await readStored(page, 'homes'))).toContain('SNA4C13800C')
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId(title).click()
}

test('two appliances become a group, which gets a new name and another member, and is dissolved', async ({
  page,
  sandbox,
}) => {
  const { world } = sandbox
  const { gateway, behind } = extras.gateway.add(world, xiaoman)
  const [home] = homes(world).of('1001')
  // Looks through the rooms afresh at each call and gives the first group together with its room's
  // name, or undefined while no room has a group. The test therefore must not have a second group
  // in this home.
  const group = () =>
    home.rooms.flatMap(({ name, groups }) => groups.map((one) => ({ room: name, ...one })))[0]
  await withCaller(page, 'com.tavemi.rn.nuannai.6010')
  await openExample(page, sandbox, 'Group members: new group')
  await choice(page, UPSTAIRS).click()
  await page.getByTestId('SUBMIT').click()
  await seeBanner(page, '请至少选择两个设备')
  await choice(page, DOWNSTAIRS).click()
  await page.getByTestId('SUBMIT').click()
  await page.getByText('厨房').click()
  await page.getByTestId('GROUP_NAME_INPUT').fill('一起暖奶')
  await confirm(page)
  await card(page, '一起暖奶').click()
  const mesh = { room: '厨房', gwDid: gateway.did, multicastId: '8001' }
  // toMatchObject ignores the group's other fields, but snos has to agree in length and order with
  // the two appliances behind the gateway.
  expect(group()).toMatchObject({ ...mesh, snos: behind.map(({ sno }) => sno) })

  await ask(page, 'renameDevice', '晚安奶')
  await expect.poll(() => group().name).toBe('晚安奶')
  await ask(page, 'editGroup')
  await expect(choice(page, UPSTAIRS)).toBeChecked()
  await choice(page, BY_NIGHT).click()
  // The fault is spent by one request: the first submit gets the 500 and has to keep the third
  // choice ticked, and the second submit then saves it without another tap on the list.
  ordersOf(world).faults.push({ path: '/group/', times: 1, code: 500 })
  await page.getByTestId('SUBMIT').click()
  await seeBanner(page, '更新失败')
  await expect(choice(page, BY_NIGHT)).toBeChecked()
  await page.getByTestId('SUBMIT').click()
  await expect(page).toHaveURL(/TemplateScreen$/)
  expect(group()).toMatchObject({ ...mesh, name: '晚安奶' })
  // Two members from the start and the one added now make three. The name set before must survive
  // the change of members.
  expect(group().snos).toHaveLength(3)
  await page.goBack()

  await page.getByTestId('FILTER_RIGHT_BUTTON').click()
  await page.getByText('删除设备').click()
  await choice(page, '晚安奶').click()
  await page.getByTestId('REMOVE_BUTTON').click()
  await confirm(page)
  await expect(choice(page, '晚安奶')).toHaveCount(0)
  // Asked only after the group has left the list, when its deletion has had an outcome that a
  // banner could report.
  expect(await hadBanner(page, '删除失败')).toBe(false)
  // A fresh load shows that the group is gone from the server's answer and not just from the
  // screen. Another card is awaited first, since a count of 0 would also hold on a page that is
  // still empty.
  await page.goto(sandbox.address)
  await expect(card(page, UPSTAIRS)).toBeVisible()
  await expect(card(page, '晚安奶')).toHaveCount(0)
})

test('a gateway’s page shows and switches its appliances, follows its connection, and renames and removes it', async ({
  page,
  sandbox,
}) => {
  const all = appliances(sandbox.world)
  const { gateway, behind } = extras.gateway.add(sandbox.world, xiaoman)
  await openHome(page, sandbox)
  await card(page, '走廊的网关').click()
  await expect(page.getByRole('switch')).toHaveCount(2)
  await page.getByRole('switch').last().click()
  // Only the second switch was tapped, so the first appliance has to stay off. The sandbox is
  // polled because the command arrives some time after the tap.
  await expect.poll(() => behind.map(({ points }) => points.switch)).toEqual([false, true])
  await expect(page.getByRole('switch', { checked: true })).toHaveCount(1)

  all.setNetwork(gateway, false)
  all.setReachable(gateway, false)
  await expect(page.getByText('设备离线')).toBeVisible()
  all.setNetwork(gateway, true)
  await expect(page.getByText('设备离线')).toHaveCount(0)

  // The menu's entry for renaming carries the gateway's present name, so the caller has to pass
  // the name that is valid at that moment.
  const change = async (entry: string) => {
    await page.getByTestId('GATEWAY_MENU').click()
    await page.getByRole('menuitem', { name: entry }).click()
  }
  await change('走廊的网关')
  await page.getByTestId('DEVICE_NAME_INPUT').fill('玄关的网关')
  await confirm(page)
  // Finding the entry by its new name proves that the menu has followed the renaming. Cancelling
  // closes what it opened, so that the menu can be reached again.
  await change('玄关的网关')
  await page.getByRole('button', { name: '取消' }).click()

  ordersOf(sandbox.world).faults.push({ path: 'deleteDeviceByMac', times: 1, code: 500 })
  const remove = async () => {
    await change('删除设备')
    await page.getByRole('button', { name: '删除', exact: true }).click()
  }
  // The first attempt uses up the fault. The gateway's page must still be open after it, because
  // the second attempt starts from the same menu.
  await remove()
  await seeBanner(page, '删除失败')
  await remove()
  await expect(page).not.toHaveURL(/GatewayScreen$/)
  await expect(card(page, UPSTAIRS)).toBeVisible()
  await expect(card(page, '玄关的网关')).toHaveCount(0)
})

test('"softer" makes neither of two pumps in a group stronger', async ({ page, sandbox }) => {
  const { all, appliance: left } = applianceOf(sandbox, models.pumpR86)
  const right = all.add({ mac: 'A4C138000087', model: models.pumpR86, users: { 1001: 'owner' } })
  const running = { power_status: true, start_status: true, work_mode: 2 }
  // The left pump is stronger (900) with less battery (50), the right one weaker (200) with more
  // (90). Each value on the screen thus tells which pump it comes from.
  all.set(left, { ...running, level_2: 900, battery_percentage: 50 })
  all.set(right, { ...running, level_2: 200, battery_percentage: 90 })
  const group = { id: 77, name: '两只吸奶器', snos: [left.sno, right.sno], gwDid: '', multicastId: '' }
  homes(sandbox.world).get(1)!.rooms[0].groups.push(group)
  await openHome(page, sandbox)
  await card(page, group.name).click()
  // Both are connected: the battery is the left one's, the level the right one's.
  await expect(page.getByLabel('电量 50%')).toBeVisible()
  await expect(page.getByText('档位 2')).toBeVisible()
  await page.getByRole('button', { name: '轻一点' }).click()
  // One step below the shown level 2 is 100, and both pumps get it: 900 and 200 become 100. A step
  // down from the left pump's own 900 would have made the right one stronger.
  await expect.poll(() => [left, right].map(({ points }) => points.level_2)).toEqual([100, 100])
})
