import type { Page } from '@playwright/test'
import { registry } from '../sandbox/appliances/registry.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, seeBanner, test } from './app.ts'

const [PUMP, WARMER, MAKER, STERILISER] = ['妈妈的吸奶器', '夜里的暖奶器', '小满的冲奶机', '奶瓶消毒柜']

/** What the server has in a room of the first home; nothing when the room isn't there. */
function inRoom({ world }: Sandbox, name: string) {
  const home = homes(world).get(1)!
  const room = home.rooms.find((one) => one.name === name)
  return (
    room &&
    homes(world)
      .contents(home, room)
      .map((one) => registry(world).place(home.owner, one).name)
  )
}

async function openRooms(page: Page) {
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_MANAGER').click()
  await page.getByTestId('HOME_1').click()
  await page.getByTestId('ROOM_MANAGER_ITEM').click()
}

const room = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name })
const nameField = (page: Page) => page.getByRole('textbox', { name: '房间' })

test('a parent makes a room, fills it with quick ticks, renames and deletes it; the home follows', async ({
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
  for (const name of [PUMP, STERILISER, WARMER, MAKER]) await tick(page, name).click()
  await nameField(page).fill('阳台')
  await page.goBack()
  await expect(room(page, '阳台')).toBeVisible()
  expect(inRoom(sandbox, '阳台')).toEqual([STERILISER, WARMER, MAKER])

  for (const name of ['HomeEdit', 'HomeManager', 'HomeStack']) {
    await page.goBack()
    await expect(page).toHaveURL(new RegExp(name))
  }
  const onHome = page.getByTestId('DEVICE_NAME')
  await expect(onHome).toHaveText([PUMP, STERILISER, WARMER, MAKER, '办公室的冲奶机'])
  await page.reload()
  await expect(onHome).toHaveText([PUMP, STERILISER, WARMER, MAKER, '办公室的冲奶机'])

  await openRooms(page)
  await room(page, '阳台').click()
  await page.getByTestId('DELETE').click()
  await page.getByText('取消', { exact: true }).click()
  await page.getByTestId('DELETE').click()
  await page.getByText('删除', { exact: true }).click()
  await expect(page.getByTestId('CREATE_ROOM')).toBeVisible()
  await expect(room(page, '阳台')).toHaveCount(0)
  expect(inRoom(sandbox, '全屋')?.sort()).toEqual([PUMP, STERILISER, WARMER, MAKER].sort())
})

test('a room shows what the server has, also when it refuses or says nothing', async ({ page, sandbox }) => {
  await page.clock.install()
  await openHome(page, sandbox)
  await openRooms(page)
  await room(page, '厨房').click()
  const ticks = page.getByRole('checkbox', { checked: true })
  await expect(ticks).toHaveCount(2)

  const { faults } = ordersOf(sandbox.world)
  const refuse = { path: 'smartHome/homes/', code: 500 }
  faults.push(refuse)
  await tick(page, PUMP).click()
  await seeBanner(page, '更新失败')
  await expect(ticks).toHaveCount(2)
  await page.getByTestId('DELETE').click()
  await page.getByText('删除', { exact: true }).click()
  await seeBanner(page, '删除失败')
  await nameField(page).fill('阳台')
  await nameField(page).blur()
  await seeBanner(page, '更新失败')
  await expect(nameField(page)).toHaveValue('厨房')
  await expect(page.getByTestId('TOAST')).toBeHidden()

  faults.splice(0, 1, { path: 'smartHome', silent: true })
  for (const name of [PUMP, WARMER, MAKER]) await tick(page, name).click()
  await expect(ticks).toHaveCount(3)
  await page.clock.fastForward(10_000)
  await seeBanner(page, '更新失败')
  await expect(ticks).toHaveCount(2)

  faults.length = 0
  await page.reload()
  await openRooms(page)
  await room(page, '厨房').click()
  await expect(ticks).toHaveCount(2)
  expect(inRoom(sandbox, '厨房')).toEqual([MAKER, STERILISER])
})
