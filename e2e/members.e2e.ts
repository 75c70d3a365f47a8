/*
 * Checks how homes and their members behave across the pages, the sandbox and the browser's
 * storage. Tests prepare or change state directly in sandbox.world, act through the page, and then
 * compare what is shown with what the sandbox holds. Failures are staged by pushing entries to the
 * faults array from ordersOf, which has to happen before the tap that makes the call. Where an
 * answer never comes, the page's clock is installed before the app opens and is moved forward by
 * hand.
 */
import type { Locator, Page } from '@playwright/test'
import { accounts } from '../sandbox/accounts.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  anotherPhone,
  card,
  expect,
  hadBanner,
  openHome,
  openScenes,
  openTab,
  readStored,
  seeBanner,
  test,
} from './app.ts'

const GRANDMA = '13800000003'

async function openHomes(page: Page) {
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_FAMILY_MANAGE').click()
}

/** A home's row on the page that lists them, whichever pages lie below. */
const home = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) })

test('a parent creates a home, adds and removes a member, and deletes the home', async ({
  page,
  browser,
  sandbox,
}) => {
  // The grandmother's account has to exist before she logs in on the second phone. Its uid is kept
  // because the rows of members carry it in their test ids.
  const { uid } = accounts(sandbox.world).add({
    phone: GRANDMA,
    nickName: '外婆',
    homeName: '外婆的家',
    profileDone: true,
  })
  await openHome(page, sandbox)
  await openHomes(page)
  await page.getByTestId('AddHome').click()
  await page.getByTestId('HOME_NAME_INPUT').fill('海边的家')
  await page.getByRole('checkbox', { name: '客厅' }).click()
  await page.getByRole('checkbox', { name: '厨房' }).click()
  // The second click undoes the first, so 厨房 adds nothing to the number of rooms expected below.
  await page.getByRole('checkbox', { name: '厨房' }).click()
  await page.getByText('添加其他房间').click()
  await page.getByTestId('ROOM_NAME_INPUT').fill('阳台')
  await page.getByText('确定', { exact: true }).click()
  await page.getByTestId('SAVE').click()
  await expect(home(page, '海边的家')).toContainText('3个房间;0个设备')
  // The mother starts with two homes, so the new one makes three. A plain expect is enough here,
  // as the row above has already appeared.
  expect(homes(sandbox.world).of('1001')).toHaveLength(3)

  await home(page, '海边的家').click()
  await page.getByTestId('HOME_NAME_ITEM').click()
  // An earlier page may still hold a field with the same id, so last() picks the one that was
  // added later.
  await page.getByTestId('HOME_NAME_INPUT').last().fill('')
  await page.getByText('确定', { exact: true }).click()
  await seeBanner(page, '名称不能为空')
  await page.getByTestId('HOME_NAME_ITEM').click()
  await page.getByTestId('HOME_NAME_INPUT').last().fill('海边小屋')
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByTestId('HOME_NAME_ITEM')).toContainText('海边小屋')
  await page.getByTestId('ADD_MEMBER').click()
  await page.getByTestId('COPY').click()
  const invitation = page.getByText(/邀请码：\w+/)
  await expect(invitation).toContainText('邀请你加入“海边小屋”')
  // The guest pastes this whole text, not just the code, so joining also shows that the code is
  // found within the message.
  const text = (await invitation.textContent())!

  // The guest's phone stays open next to the first one, so that the later removal can be seen from
  // both sides.
  const guest = await anotherPhone(browser)
  await openHome(guest, sandbox, GRANDMA)
  await openHomes(guest)
  await guest.getByTestId('JoinHome').click()
  await guest.getByTestId('INVITATION_CODE').fill(text)
  await guest.getByTestId('JOIN').click()
  await seeBanner(guest, '您已经加入该家庭')
  await home(guest, '海边小屋').click()
  await guest.getByTestId('HOME_NAME_ITEM').click()
  await seeBanner(guest, '您不是该家庭的管理员')
  await expect(guest.getByTestId('ADD_MEMBER')).toHaveCount(0)
  await guest.goBack()
  await expect(home(guest, '外婆的家')).toBeVisible()
  await guest.goBack()
  await openTab(guest, 'HOME')
  await expect(guest.getByTestId('HOME_NAME')).toContainText('海边小屋')

  await page.getByText('关闭', { exact: true }).click()
  await page.goBack()
  await home(page, '海边小屋').click()
  await page.getByTestId(`MEMBER_${uid}`).click()
  await page.getByTestId('REMARK').fill('海边的外婆')
  await page.getByTestId('SAVE').last().click()
  await expect(page.getByTestId(`MEMBER_${uid}`)).toHaveText('海边的外婆')
  await page.getByTestId(`MEMBER_${uid}`).click()
  await page.getByTestId('REMOVE_MEMBER').click()
  await page.getByText('移除', { exact: true }).click()
  await expect(page.getByTestId('MEMBER_1001')).toBeVisible()
  await expect(page.getByTestId(`MEMBER_${uid}`)).toHaveCount(0)

  await openHomes(guest)
  await expect(home(guest, '外婆的家')).toBeVisible()
  await expect(guest.getByText('海边小屋')).toHaveCount(0)
  // The stored homes are polled first, because storage may be written later than the page changes.
  // Once a single home is left, the next line can search the whole storage in one go for the
  // removed home's name.
  await expect.poll(async () => (await readStored(guest, 'homes')).data.length).toBe(1)
  expect(await guest.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('海边小屋')

  await page.getByTestId('DELETE_FAMILY').click()
  await page.getByText('删除', { exact: true }).click()
  await expect(home(page, '小满的家')).toBeVisible()
  await expect(home(page, '海边小屋')).toHaveCount(0)
  expect(await hadBanner(page, '删除失败')).toBe(false)
  expect(
    homes(sandbox.world)
      .of('1001')
      .map(({ name }) => name),
  ).not.toContain('海边小屋')
})

/**
 * Each fault is spread into an entry of faults. With a code the call is answered with an error,
 * while a silent one gets no answer, and the page has to give up by itself.
 */
const troubles = [
  { name: 'refuses', fault: { code: 500 } },
  { name: 'is silent', fault: { silent: true } },
]
for (const { name, fault } of troubles) {
  test(`when the server ${name}, no change of a home is shown as saved`, async ({ page, sandbox }) => {
    const { world } = sandbox
    const { uid } = accounts(world).add({ phone: GRANDMA, nickName: '外婆' })
    // This relies on the mother having exactly two homes: concat then puts the father's second
    // home in third place, as office. With a third home of her own, office would be the wrong one.
    const [own, other, office] = homes(world).of('1001').concat(homes(world).of('1002')[1])
    // The two joins give her both roles. In other she can remove a member and delete the home,
    // while office is somebody else's home, which she can leave.
    homes(world).join(other, uid)
    homes(world).join(office, '1001')
    const { faults, calls } = ordersOf(world)
    /** Two quick touches lead to one call; it fails, and the page says so. */
    const fails = async (path: string, button: Locator, text: string) => {
      faults.push({ path, ...fault })
      // Calls before this point are left out of the count. Renaming and deleting use the same
      // path, homes/ with the id of other, so without the slice the deletion would also count the
      // earlier renaming.
      const before = calls.length
      const countCalls = () => calls.slice(before).filter((call) => call.path.endsWith(path)).length
      await button.dblclick()
      // The call has to reach the sandbox before the clock is moved. Otherwise the page's time
      // limit might not have started yet, and the jump would pass without effect.
      await expect.poll(countCalls).toBe(1)
      if (fault.silent) await page.clock.fastForward(11_000)
      await seeBanner(page, text)
      // The count is checked again after the banner, since a second call could have arrived after
      // the poll had already seen one.
      expect(countCalls()).toBe(1)
      // Emptying the array in place lets later calls through. The sandbox reads this same array,
      // so it must not be replaced by a new one.
      faults.length = 0
    }
    const button = (text: string) => page.getByText(text, { exact: true }).last()

    // The clock has to be installed before the app starts, or timers set by then would not follow
    // fastForward. Until it is moved, time runs on as usual.
    await page.clock.install()
    await openHome(page, sandbox)
    await openHomes(page)
    await home(page, other.name).click()
    await page.getByTestId('HOME_NAME_ITEM').click()
    await page.getByTestId('HOME_NAME_INPUT').fill('海边小屋')
    await fails(`homes/${other.id}`, button('确定'), '更新失败')
    // The new name was refused, so the old one has to be back.
    await expect(page.getByTestId('HOME_NAME_ITEM')).toContainText(other.name)
    // The fault is in place before ADD_MEMBER, so it applies whichever of the two taps asks for
    // the code.
    faults.push({ path: 'share_code', ...fault })
    await page.getByTestId('ADD_MEMBER').click()
    await page.getByTestId('COPY').click()
    if (fault.silent) await page.clock.fastForward(11_000)
    await seeBanner(page, '创建失败')
    faults.length = 0

    await page.getByTestId(`MEMBER_${uid}`).click()
    await page.getByTestId('REMARK').fill('海边的外婆')
    await fails(`members/${uid}/remark`, page.getByTestId('SAVE'), '更新失败')
    // The typed remark stays in the field after the failure, so it can be saved again without
    // retyping. The list of members, checked further down, still shows the old name.
    await expect(page.getByTestId('REMARK')).toHaveValue('海边的外婆')
    await page.getByTestId('REMOVE_MEMBER').click()
    await fails(`members/${uid}`, button('移除'), '移除失败')
    await page.goBack()
    await expect(page.getByTestId(`MEMBER_${uid}`)).toHaveText('外婆')
    await page.getByTestId('DELETE_FAMILY').click()
    await fails(`homes/${other.id}`, button('删除'), '删除失败')
    await page.goBack()

    await home(page, office.name).click()
    await page.getByTestId('EXIT_FAMILY').click()
    await fails(`homes/${office.id}/quit`, button('退出'), '退出家庭失败')
    await page.goBack()
    await page.getByTestId('AddHome').click()
    await page.getByTestId('HOME_NAME_INPUT').fill('海边小屋')
    await fails('smartHome/homes', page.getByTestId('SAVE'), '创建失败')
    await expect(page.getByTestId('HOME_NAME_INPUT')).toHaveValue('海边小屋')
    await page.goBack()
    await page.getByTestId('JoinHome').click()
    await page.getByTestId('INVITATION_CODE').fill('SEASIDE1')
    await fails('member/share_code', page.getByTestId('JOIN'), '接受分享失败')
    await page.goBack()

    const names = [own.name, other.name, office.name]
    // The homes are checked twice. Before the reload this shows that no failed deletion or exit
    // took a row away, and after it that nothing wrong comes back from storage or the sandbox.
    for (const each of names) await expect(home(page, each)).toBeVisible()
    await page.reload()
    await openHomes(page)
    for (const each of names) await expect(home(page, each)).toBeVisible()
    await expect(home(page, '海边小屋')).toHaveCount(0)
  })
}

const FATHER = '13800000002'
/**
 * Each function ends by waiting for content of its page. Without that, the test could take the
 * address before the page is open, and a later step of the opening would look like the closing.
 */
const pagesOfHome = {
  'a member': async (page: Page, sandbox: Sandbox) => {
    await openHome(page, sandbox, FATHER)
    await openHomes(page)
    await home(page, '小满的家').click()
    await page.getByTestId('MEMBER_1001').click()
    await expect(page.getByText('+8613800000001')).toBeVisible()
  },
  'a scene': async (page: Page, sandbox: Sandbox) => {
    await openScenes(page, sandbox, FATHER)
    await page.getByTestId('OPEN_SCENE_小满晚安').click()
    await expect(page.getByTestId('RESULT_ITEM').first()).toBeVisible()
  },
}
for (const [name, open] of Object.entries(pagesOfHome)) {
  test(`the page of ${name} closes for somebody who is taken out of the home`, async ({ page, sandbox }) => {
    await open(page, sandbox)
    const address = page.url()
    // The father is taken out directly in the sandbox, so nothing he does on the page can be the
    // reason for its closing.
    homes(sandbox.world).leave(homes(sandbox.world).of('1002')[0], '1002')
    await expect(page).not.toHaveURL(address)
  })
}

test('a deleted home disappears from every page, even if the answer was lost', async ({ page, sandbox }) => {
  const { id, name } = homes(sandbox.world).of('1001')[1]
  await page.clock.install()
  await openHome(page, sandbox)
  await openHomes(page)
  await home(page, name).click()
  await page.getByTestId('DELETE_FAMILY').click()
  // The sandbox carries out the deletion, but its answer doesn't arrive. The fault is set this
  // late so that the single time it applies is spent on the deletion, not on an earlier call to
  // the same path.
  ordersOf(sandbox.world).faults.push({ path: `homes/${id}`, times: 1, stallAfter: 0 })
  await page.getByText('删除', { exact: true }).click()
  // The home has to be gone from the sandbox before the clock jumps past the page's time limit.
  // Only then does the test show a lost answer and not a lost request.
  await expect.poll(() => homes(sandbox.world).get(id)).toBeUndefined()
  await page.clock.fastForward(11_000)
  await expect(page.getByTestId('AddHome')).toBeVisible()
  await expect(home(page, name)).toHaveCount(0)
})

test('with a valid code somebody can use a home’s appliances at once, and none of them after leaving the home', async ({
  page,
  sandbox,
}) => {
  const { world } = sandbox
  const { uid } = accounts(world).add({ phone: GRANDMA, homeName: '外婆的家', profileDone: true })
  const [own, other] = homes(world).of('1001')
  // The end is counted from the sandbox's own time: 1 hour is 3,600,000 ms ahead, and -1 makes a
  // code that ran out an hour ago.
  const codeOf = (homeId: number, hours = 1) =>
    homes(world).invite(homeId, { ends: world.now() + hours * 3600_000, left: 1 })
  // Maps each code to the banner it should lead to. The keys are computed right here, so the code
  // for other is made while that home still exists; it is removed just below.
  const refused = {
    ABCD2345: '家庭分享码已失效或者过期',
    [codeOf(own.id, -1)]: '家庭分享码已过期',
    [codeOf(other.id)]: '该分享的家庭已被管理员删除',
    [codeOf(homes(world).of(uid)[0].id)]: '你已加入该家庭',
  }
  homes(world).remove(other)

  await openHome(page, sandbox, GRANDMA)
  await openHomes(page)
  await page.getByTestId('JoinHome').click()
  const type = async (code: string) => {
    await page.getByTestId('INVITATION_CODE').fill(code)
    await page.getByTestId('INVITATION_CODE').press('Enter')
  }
  for (const [code, text] of Object.entries(refused)) {
    await type(code)
    await seeBanner(page, text)
  }
  await type(codeOf(own.id))
  await expect(home(page, own.name)).toContainText('6个设备')
  await page.goBack()
  await openTab(page, 'HOME')
  // Joining also makes the new home the current one, as its name is shown without her choosing it.
  await expect(page.getByTestId('HOME_NAME')).toContainText(own.name)
  await expect(card(page, '奶瓶消毒柜')).toBeVisible()

  await openHomes(page)
  await home(page, own.name).click()
  await page.getByTestId('EXIT_FAMILY').click()
  await page.getByText('退出', { exact: true }).click()
  await expect(home(page, '外婆的家')).toBeVisible()
  expect(await hadBanner(page, '退出家庭失败')).toBe(false)
  await expect(home(page, own.name)).toHaveCount(0)
  await home(page, '外婆的家').click()
  await expect(page.getByTestId('ADD_MEMBER')).toBeVisible()
  // This is now her only home. She can invite members to it, but isn't offered its deletion.
  await expect(page.getByTestId('DELETE_FAMILY')).toHaveCount(0)
  await page.goBack()
  await expect(home(page, '外婆的家')).toBeVisible()
  await page.goBack()
  await openTab(page, 'HOME')
  await expect(page.getByTestId('HOME_NAME')).toContainText('外婆的家')
  await expect(card(page, '奶瓶消毒柜')).toHaveCount(0)
  // Storage may lag behind the page, so both checks poll. Neither the name of the home she left
  // nor any data of its appliances may remain on her phone.
  await expect.poll(() => page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain(own.name)
  await expect.poll(async () => Object.keys((await readStored(page, 'deviceData')).data).length).toBe(0)
})

test('a room that couldn’t be created in a new home is named', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await openHomes(page)
  await page.getByTestId('AddHome').click()
  await page.getByTestId('HOME_NAME_INPUT').fill('海边的家')
  await page.getByRole('checkbox', { name: '次卧' }).click()
  // The fault hits the rooms but not the home itself, so saving succeeds in part. The home stays
  // in the list with one room, and the banner names the room that is missing.
  ordersOf(sandbox.world).faults.push({ path: '/rooms', status: 500 })
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '次卧创建失败')
  await expect(home(page, '海边的家')).toContainText('1个房间')
})
