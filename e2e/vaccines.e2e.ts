/*
 * Checks that the plan of vaccinations and the phone's calendar stay in step when doses are added,
 * given, removed or refused, and when the server is slow or fails. The phone's calendar is a JSON
 * list in `localStorage`: `withCalendar` fills it before the app opens, and `events` and `doses`
 * read it back. The person's own event `LUNCH` is in it from the start and must survive whatever
 * the app does. Reading the calendar doesn't wait, so a banner or a poll comes first.
 */
import type { Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { plans } from '../sandbox/resources/vaccines.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, openShortcut, pick, seeBanner, test, withStored } from './app.ts'

/**
 * The part of a calendar entry that the tests look at. In this module the name hides the browser's
 * own `Event` type.
 */
interface Event {
  id: string
  title: string
  notes: string
  start: string
}

/**
 * Comparisons with this object are deep, so a change to any of its fields by the app would be
 * noticed.
 */
const LUNCH = {
  id: 'own',
  title: '和外婆吃饭',
  notes: '#7',
  start: '2027-01-05T04:00:00.000Z',
  end: '2027-01-05T05:00:00.000Z',
}

/** Gives the phone's calendar an event of the person's own. */
const withCalendar = (page: Page, entries: Record<string, string> = {}) =>
  withStored(page, { 'phone.calendar': JSON.stringify([LUNCH]), ...entries })

/**
 * Without a stored calendar the result is an empty list.
 */
const events = (page: Page): Promise<Event[]> =>
  page.evaluate(() => JSON.parse(localStorage.getItem('phone.calendar') ?? '[]'))
/**
 * Tells doses apart by the one id that isn't theirs; a second event of the person's own would be
 * counted as a dose.
 */
const doses = async (page: Page) => (await events(page)).filter(({ id }) => id !== LUNCH.id)

/**
 * Takes the last match, because a dialog may repeat the name of a button on the page beneath it.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

function firstBaby({ world }: Sandbox) {
  const { uid = '' } = accounts(world).byPhone(DEMO_PHONE) ?? {}
  return babies(world).of(uid)[0]
}

test('doses go into the phone’s calendar, follow the baby’s name and birthday, and leave once they were given', async ({
  page,
  sandbox,
}) => {
  await withCalendar(page)
  await openHome(page, sandbox)
  await openShortcut(page, '接种提醒')
  await press(page, '加入日程')
  await press(page, '去开启')
  await press(page, '允许')
  await seeBanner(page, '条到日程')
  // A snapshot from before the changes; the number and ids of the later events are measured
  // against it.
  const first = await doses(page)
  expect(first.length).toBeGreaterThan(2)

  const baby = firstBaby(sandbox)
  // Picks a day that surely differs: a birthday on the 11th moves to the 12th, any other to the
  // 11th.
  const day = baby.birthday.endsWith('-11') ? '12' : '11'
  await page.getByTestId('BABY').click()
  await page.getByTestId(`EDIT_BABY_${baby.id}`).click()
  await page.getByLabel('宝宝昵称').fill('满满')
  await page.getByTestId('BIRTHDAY').click()
  await pick(page, 2, day)
  await press(page, '确定')
  await expect(page.getByTestId('BIRTHDAY')).toContainText(`-${day}`)
  await press(page, '保存')
  await seeBanner(page, '保存成功')
  // The calendar may follow after the banner, hence the poll. The doses are expected on the
  // birthday's day of the month, so with '11' the list is 11 for as many entries as before.
  await expect
    .poll(async () => (await doses(page)).map(({ start }) => new Date(start).getDate()))
    .toEqual(first.map(() => Number(day)))
  expect((await doses(page)).every(({ title }) => title.startsWith('满满'))).toBe(true)
  // The same ids mean that the events were changed in place, not doubled or replaced. Sorting
  // makes their order irrelevant.
  expect((await doses(page)).map(({ id }) => id).sort()).toEqual(first.map(({ id }) => id).sort())

  await page.getByRole('button', { name: '待接种' }).first().click()
  await press(page, '标记已接种')
  await press(page, '确定')
  await seeBanner(page, '已标记接种')
  await expect.poll(async () => (await doses(page)).length).toBe(first.length - 1)

  await page.getByTestId('BABY').click()
  await page.getByTestId(`EDIT_BABY_${baby.id}`).click()
  await page.getByTestId('DELETE_BABY').click()
  await press(page, '删除')
  await seeBanner(page, '删除成功')
  // Without the baby all its doses are gone, and the person's own event is left untouched.
  await expect.poll(() => events(page)).toEqual([LUNCH])
  await expect(page.getByTestId('BABY')).not.toContainText('满满')
})

test('a vaccine is added and deleted, though the calendar is refused', async ({ page, sandbox }) => {
  // With this entry the page skips the offer to the calendar that comes up by itself in the test
  // above.
  await withCalendar(page, { vaccine_calendar_first_prompt_done: '1' })
  await openHome(page, sandbox)
  await openShortcut(page, '接种提醒')
  await page.getByTestId('ADD_VACCINE').click()
  await page.getByRole('checkbox', { name: '流感疫苗' }).first().click()
  await page.getByTestId('CONFIRM').click()
  await press(page, '加入日程')
  await press(page, '去开启')
  await press(page, '不允许')
  // After the refusal the right is switched on in the phone's settings, so the next attempt can
  // succeed.
  await page.getByRole('checkbox', { name: '日历' }).click()
  await press(page, '返回应用')
  // The refusal concerned just the calendar: the vaccine itself is in the plan already.
  await expect(page.getByText('已在接种计划中')).toHaveCount(1)

  await page.getByTestId('CONFIRM').click()
  await press(page, '加入日程')
  await seeBanner(page, '已添加 1 条到日程')
  await expect(page.getByTestId('BABY')).toBeVisible()
  expect((await doses(page)).map(({ title }) => title)).toEqual(['小满 · 流感疫苗 第1剂'])
  const planned = plans(sandbox.world).of(firstBaby(sandbox))
  // Confirming twice, before and after the permission, must not add the dose twice.
  expect(planned.filter(({ dose }) => dose.isPaid)).toHaveLength(1)

  await page.getByRole('button', { name: '流感疫苗' }).click()
  await press(page, '删除记录')
  await press(page, '删除')
  await seeBanner(page, '删除成功')
  await expect(page.getByRole('button', { name: '流感疫苗' })).toHaveCount(0)
  // Deleting the vaccine also clears its event from the calendar.
  await expect.poll(() => doses(page)).toEqual([])
})

test('vaccines that are added after their page was left are shown and offered to the calendar', async ({
  page,
  sandbox,
}) => {
  await withCalendar(page, {
    vaccine_calendar_first_prompt_done: '1',
    'phone.permissions': '{"calendar":"granted"}',
  })
  await openHome(page, sandbox)
  await openShortcut(page, '接种提醒')
  await page.getByTestId('ADD_VACCINE').click()
  await page.getByRole('checkbox', { name: '流感疫苗' }).first().click()
  const added = Promise.withResolvers<void>()
  // Holds the answer to the adding until the page was left, so that the result arrives while
  // another page is shown.
  ordersOf(sandbox.world).faults.push({ path: 'addPaidVaccines', until: added.promise, times: 1 })
  await page.getByTestId('CONFIRM').click()
  await page.goBack()
  await expect(page.getByTestId('BABY')).toBeVisible()
  added.resolve()
  await press(page, '加入日程')
  await seeBanner(page, '已添加 1 条到日程')
  await expect(page.getByRole('button', { name: '流感疫苗' })).toBeVisible()
  expect(await doses(page)).toHaveLength(1)
})

test('the calendar page ticks the doses that are in the calendar; those that can’t be removed stay ticked', async ({
  page,
  context,
  sandbox,
}) => {
  await withCalendar(page, { 'phone.permissions': '{"calendar":"granted"}' })
  await openHome(page, sandbox)
  await openShortcut(page, '接种提醒')
  // The stored entry for the first prompt isn't set here, so the offer appears and has to be
  // declined.
  await press(page, '暂不')
  await page.getByTestId('CALENDAR').click()
  const ticked = page.getByRole('checkbox', { checked: true })
  await page.getByTestId('SELECT_ALL').click()
  // The box for selecting all is ticked and counted as well, hence one event fewer than ticks: 9
  // ticks would mean 8 doses.
  const all = await ticked.count()
  await page.getByTestId('CONFIRM').click()
  await seeBanner(page, '同步完成')
  expect(await doses(page)).toHaveLength(all - 1)

  // The phone takes the permission for the calendar away, and later gives it back.
  const phone = await context.newPage()
  await phone.goto(`${sandbox.address}/sandbox`)
  await phone.getByText('The phone’s calendar').click()
  const right = phone.getByLabel('Whether the app may use the calendar')
  await right.selectOption('blocked')
  // Everything was ticked, so this tap unticks it all, and confirming then asks for the removal of
  // the doses.
  await page.getByTestId('SELECT_ALL').click()
  await expect(ticked).toHaveCount(0)
  await page.getByTestId('CONFIRM').click()
  await seeBanner(page, '同步失败')
  // The removal failed, so the ticks come back and show what is really in the calendar.
  await expect(ticked).toHaveCount(all)
  await right.selectOption('granted')
  await page.getByTestId('SELECT_ALL').click()
  await page.getByTestId('CONFIRM').click()
  await seeBanner(page, '同步完成')
  expect(await events(page)).toEqual([LUNCH])
  // A list of one pattern also demands that there is just one card.
  await expect(phone.locator('#calendar .card')).toHaveText([/和外婆吃饭/])
})

test('a plan that can’t be loaded isn’t shown as empty', async ({ page, sandbox }) => {
  const { faults } = ordersOf(sandbox.world)
  // Pages further down in the stack may stay in the document with the same button, so hidden ones
  // are left out.
  const retry = page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true })
  // The fault is placed before the step that sends the request, and works once, so the retry after
  // it gets through.
  const failing = async (path: string, open: () => Promise<void>, text: string) => {
    faults.push({ path, code: 500, message: '', times: 1 })
    await open()
    await seeBanner(page, text)
  }
  await withCalendar(page, { vaccine_calendar_first_prompt_done: '1' })
  await openHome(page, sandbox)
  await failing('baby/list', () => openShortcut(page, '接种提醒'), '获取宝宝列表失败')
  // Here the retry itself is the failing step: the babies load this time, and the records that are
  // asked for next don't.
  await failing('vaccine/records', () => retry.click(), '获取疫苗接种数据失败')
  await retry.click()
  await expect(page.getByText('当前阶段')).toBeVisible()

  const open = (link: string) => page.getByTestId(link).click()
  await failing('listPaidVaccines', () => open('ADD_VACCINE'), '获取自费疫苗列表失败')
  await retry.click()
  await expect(page.getByTestId('CONFIRM')).toBeVisible()
  // The page that comes back asks for the records again.
  const response = page.waitForResponse('**/vaccine/records*')
  await page.goBack()
  await response
  await failing('vaccine/records', () => open('CALENDAR'), '获取疫苗接种数据失败')
  await retry.click()
  await expect(page.getByTestId('CONFIRM')).toBeVisible()
})
