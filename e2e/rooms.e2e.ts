/*
 * Manages rooms from the home settings and from the examples on the Developer page, and compares
 * what the page shows with what the sandbox holds. The pages change ticks, names and icons before
 * the server has answered, so much of this is about falling back after a refusal or a missing
 * answer. `inRoom` gives the server's side, in order. Pages opened through `openExample` start
 * with a full page load, so the tests wait until the app has stored its data before they go there.
 */
import type { Page } from '@playwright/test'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { card, expect, hadBanner, inRoom, openHome, readStored, seeBanner, test } from './app.ts'

const [PUMP, WARMER, MAKER, STERILISER] = ['妈妈的吸奶器', '夜里的暖奶器', '小满的冲奶机', '奶瓶消毒柜']

async function openRooms(page: Page) {
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_MANAGER').click()
  await page.getByTestId('HOME_1').click()
  await page.getByTestId('ROOM_MANAGER_ITEM').click()
}

/**
 * The exact match keeps one room's name from matching a button that merely contains it.
 */
const room = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name })
const nameField = (page: Page) => page.getByRole('textbox', { name: '房间' })

test('a parent creates a room, fills it with quick ticks, renames and deletes it; the home follows', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openRooms(page)
  await page.getByTestId('CREATE_ROOM').click()
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '名称不能为空')
  await nameField(page).fill('游戏角')
  await tick(page, PUMP).click()
  await page.getByTestId('SAVE').click()
  await room(page, '游戏角').click()
  expect(inRoom(sandbox, '游戏角')).toEqual([PUMP])

  // Each answer comes late, so that the ticks are ahead of them.
  ordersOf(sandbox.world).faults.push({ path: 'homes/rooms/', delay: 300, times: 2 })
  // The pump is in the room already, so its tick takes it out, while the other three are put in.
  // The server must end up with them in the order of the clicks.
  for (const name of [PUMP, STERILISER, WARMER, MAKER]) await tick(page, name).click()
  // No save button is pressed after this. Going back has to be enough to save the new name.
  await nameField(page).fill('阳台')
  await page.goBack()
  await expect(room(page, '阳台')).toBeVisible()
  expect(inRoom(sandbox, '阳台')).toEqual([STERILISER, WARMER, MAKER])

  for (const name of ['HomeEdit', 'HomeManager', 'HomeStack']) {
    await page.goBack()
    await expect(page).toHaveURL(new RegExp(name))
  }
  const onHome = page.getByTestId('DEVICE_NAME')
  // The home page follows the order within the room. The same list after the reload shows that it
  // wasn't just the state in memory.
  await expect(onHome).toHaveText([PUMP, STERILISER, WARMER, MAKER, '办公室的冲奶机'])
  await page.reload()
  await expect(onHome).toHaveText([PUMP, STERILISER, WARMER, MAKER, '办公室的冲奶机'])

  await openRooms(page)
  await room(page, '阳台').click()
  await page.getByTestId('DELETE').click()
  // The first dialog is cancelled, and the room must still be there to be deleted at the second
  // press.
  await page.getByText('取消', { exact: true }).click()
  await page.getByTestId('DELETE').click()
  await page.getByText('删除', { exact: true }).click()
  await expect(page.getByTestId('CREATE_ROOM')).toBeVisible()
  await expect(room(page, '阳台')).toHaveCount(0)
  expect(await hadBanner(page, '删除失败')).toBe(false)
  // The contents of a deleted room go to 全屋. Their order there isn't part of the check, so both
  // sides are sorted.
  expect(inRoom(sandbox, '全屋')?.sort()).toEqual([PUMP, STERILISER, WARMER, MAKER].sort())
})

test('a room shows what the server has, also after a refusal or without an answer', async ({
  page,
  sandbox,
}) => {
  await page.clock.install()
  await openHome(page, sandbox)
  await openRooms(page)
  await room(page, '厨房').click()
  const ticks = page.getByRole('checkbox', { checked: true })
  await expect(ticks).toHaveCount(2)

  const { faults } = ordersOf(sandbox.world)
  // With no `times`, this fault refuses the tick, the deletion and the new name alike, until it is
  // replaced below.
  const refuse = { path: 'smartHome/homes/', code: 500 }
  faults.push(refuse)
  await tick(page, PUMP).click()
  await seeBanner(page, '更新失败')
  await expect(ticks).toHaveCount(2)
  await page.getByTestId('DELETE').click()
  await page.getByText('删除', { exact: true }).click()
  await seeBanner(page, '删除失败')
  await nameField(page).fill('阳台')
  // The name is sent when the field loses the focus. After the refusal the field returns to 厨房.
  await nameField(page).blur()
  await seeBanner(page, '更新失败')
  await expect(nameField(page)).toHaveValue('厨房')
  // The next part expects the same 更新失败, so the old message has to be gone first.
  await expect(page.getByTestId('TOAST')).toBeHidden()

  // Replaces the refusal with silence for each path that contains `smartHome`.
  faults.splice(0, 1, { path: 'smartHome', silent: true })
  // The room starts with two ticks. Pump and warmer are added and the maker is taken out: 2 + 2 −
  // 1 = 3. Once the waiting time has run out, the page must return to the server's two.
  for (const name of [PUMP, WARMER, MAKER]) await tick(page, name).click()
  await expect(ticks).toHaveCount(3)
  await page.clock.fastForward(10_000)
  await seeBanner(page, '更新失败')
  await expect(ticks).toHaveCount(2)

  await page.goBack()
  await page.getByTestId('CREATE_ROOM').click()
  await nameField(page).fill('游戏角')
  await page.getByTestId('SAVE').click()
  await page.clock.fastForward(10_000)
  await seeBanner(page, '创建失败')
  // The typed name survives the failure, so it needn't be entered again.
  await expect(nameField(page)).toHaveValue('游戏角')

  faults.length = 0
  await page.reload()
  await openRooms(page)
  await room(page, '厨房').click()
  await expect(ticks).toHaveCount(2)
  expect(inRoom(sandbox, '厨房')).toEqual([MAKER, STERILISER])

  // Another phone deletes the room meanwhile.
  const home = homes(sandbox.world).get(1)!
  // The room disappears in the sandbox alone, while its page is still open. The next tick must
  // fail, and the list of rooms must then leave it out.
  home.rooms = home.rooms.filter(({ name }) => name !== '厨房')
  await tick(page, PUMP).click()
  await seeBanner(page, '更新失败')
  await page.goBack()
  await expect(room(page, '厨房')).toHaveCount(0)
})

/** Opens a page as the pages do that lead there. */
async function openExample(page: Page, sandbox: Sandbox, title: string) {
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId(title).click()
}

test('appliances and groups are added to a room without replacing its appliances, and the right page follows', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  // The next step loads the page anew and drops what is in memory, so the list has to be in the
  // store first. `data` can be absent at the first polls.
  await expect.poll(async () => (await readStored(page, 'deviceList')).data?.length).toBe(7)

  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: 'homes/rooms', code: 500, times: 1 })
  await openExample(page, sandbox, 'Rooms: choose another one from a panel')
  await expect(page.getByRole('heading', { name: '设备所在房间' })).toBeVisible()
  await room(page, '厨房').click()
  await seeBanner(page, '更新失败')
  await room(page, '厨房').click()
  await expect(page).toHaveURL(/Developer$/)
  // The pump is added after the two that were there. A list that replaced the contents would hold
  // the pump alone.
  expect(inRoom(sandbox, '厨房')).toEqual([MAKER, STERILISER, PUMP])

  await openExample(page, sandbox, 'Rooms: choose one for new appliances')
  await expect(page.getByRole('heading', { name: '选择房间' })).toBeVisible()
  // Leaving without a choice also leads to the home page.
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page).toHaveURL(/HomeStack$/)
  await openExample(page, sandbox, 'Rooms: choose one for new appliances')
  await room(page, '全屋').click()
  await expect(page).toHaveURL(/HomeStack$/)
  expect(inRoom(sandbox, '全屋')).toEqual([WARMER])

  await openExample(page, sandbox, 'Rooms: choose one for a new group')
  await room(page, '客厅').click()
  const confirm = page.getByText('确定', { exact: true })
  await confirm.click()
  await seeBanner(page, '请输入名称')
  await page.getByTestId('GROUP_NAME_INPUT').fill('夜里')
  faults.push({ path: '/group', code: 500, times: 1 })
  await confirm.click()
  await seeBanner(page, '创建失败')
  // After the refusal the room is chosen again and the name is typed anew.
  await room(page, '客厅').click()
  await page.getByTestId('GROUP_NAME_INPUT').fill('夜里')
  await confirm.click()
  await expect(page).toHaveURL(/HomeStack$/)
  await expect(card(page, '夜里').first()).toBeVisible()
})

test('a new appliance gets a name and a room, which can be created on the same page', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await expect.poll(async () => (await readStored(page, 'deviceList')).data?.length).toBe(7)
  const name = page.getByRole('textbox', { name: '设备名称' })

  await openExample(page, sandbox, 'Names and room of new appliances')
  await name.fill('新的吸奶器')
  // Going back without pressing COMPLETED still saves the name and the preselected room.
  await page.goBack()
  await expect.poll(() => inRoom(sandbox, '主卧')).toEqual(['新的吸奶器'])

  await openExample(page, sandbox, 'Names and room of new appliances')
  await name.fill('妈妈的')
  await page.getByTestId('ROOM_ADD').click()
  await page.getByText('确定', { exact: true }).click()
  await seeBanner(page, '名称不能为空')
  await page.getByTestId('ROOM_NAME_INPUT').fill('游戏角')
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByRole('radio', { name: '游戏角', checked: true })).toBeVisible()
  // Only the renaming is refused, and once. The typed name stays in the field, so pressing
  // COMPLETED again is enough.
  ordersOf(sandbox.world).faults.push({ path: 'users/devices', code: 500, times: 1 })
  await page.getByTestId('COMPLETED').click()
  await seeBanner(page, '重命名失败')
  await expect(name).toHaveValue('妈妈的')
  await page.getByTestId('COMPLETED').click()
  await expect(page).toHaveURL(/HomeStack$/)
  expect(inRoom(sandbox, '游戏角')).toEqual(['妈妈的'])
})

test('a room’s new icon is saved when its page is left; after a refusal the former icon is back', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await expect.poll(async () => (await readStored(page, 'homes')).data?.length).toBeTruthy()
  await openExample(page, sandbox, 'Room icon: existing room')
  await expect(page.getByRole('radio', { name: '客厅', checked: true })).toBeVisible()
  await page.getByRole('radio', { name: '花园' }).click()
  await page.goBack()
  // Looks the room up anew at each poll. The example edits the last room of home 1.
  const icon = () => homes(sandbox.world).get(1)!.rooms.at(-1)!.icon
  await expect.poll(icon).toBe('huayuan')

  ordersOf(sandbox.world).faults.push({ path: 'homes/rooms', code: 500, times: 1 })
  // Going back led to the Developer page, so the example is opened without a new page load. The
  // former icon therefore has to be restored in the running app.
  await page.getByTestId('Room icon: existing room').click()
  await page.getByRole('radio', { name: '车库' }).click()
  await page.goBack()
  await seeBanner(page, '更新失败')
  await page.getByTestId('Room icon: existing room').click()
  await expect(page.getByRole('radio', { name: '花园', checked: true })).toBeVisible()
})
