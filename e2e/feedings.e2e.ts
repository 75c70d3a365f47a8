/*
 * Checks the pages of feeding and pumping records: whose records they show, for which period, and
 * what happens when answers are late or refused. The tests write records straight into the sandbox
 * and then read the visible rows, whose order and text tell which records the app has taken.
 * Server and page each have a clock, and a record belongs to a day, so the time has to be set
 * before records are written. Held answers let the tests look at the page between a choice and its
 * result.
 */
import type { Page } from '@playwright/test'
import dayjs from 'dayjs'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { excludedDevices } from '../sandbox/resources/countedDevices.ts'
import { makerRecords } from '../sandbox/resources/makerRecords.ts'
import { pumpRecords } from '../sandbox/resources/pumpRecords.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { atNoon, expect, openHome, openShortcut, pick, seeBanner, test, uncover, withAnyPage } from './app.ts'

/**
 * Hidden elements are left out, so that rows on pages that aren't showing don't count.
 */
const rows = (page: Page) => page.locator('[data-testid^=RECORD_]').filter({ visible: true })
/** Gives the demo account two babies with feedings of so many millilitres. */
function twoBabies({ world }: Sandbox, amounts: [number[], number[]]) {
  const { uid = '' } = accounts(world).byPhone(DEMO_PHONE) ?? {}
  const [first] = babies(world).of(uid)
  const own = [first, babies(world).add(uid, { name: '安安', gender: 1, birthday: '2026-10-01' })]
  // Removes the records of every baby, so the rows that a test sees are just the ones written
  // below or by the test itself.
  makerRecords(world).remove(() => true)
  for (const [index, { id: babyId }] of own.entries())
    for (const [hours, wateryield] of amounts[index].entries())
      makerRecords(world).write({ babyId, type: 1, wateryield, time: world.now() - hours * 60_000 })
  return own
}

test('feedings are never shown under another baby’s name, however late the answers come', async ({
  page,
  sandbox,
}) => {
  // Feedings a minute apart could fall on different days around midnight.
  await atNoon(page, sandbox)
  const [first, second] = twoBabies(sandbox, [[111, 112], [222]])
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  await expect(rows(page)).toHaveText([/111/, /112/])

  const late = Promise.withResolvers<void>()
  // Holds a single request, the one for the second baby. The next request, for the first baby,
  // passes it and is answered at once.
  ordersOf(sandbox.world).faults.push({ path: 'babyFeed/list', until: late.promise, times: 1 })
  const choose = async ({ id }: { id: number }) => {
    await page.getByTestId('BABY').click()
    await page.getByTestId(`BABY_${id}`).click()
  }
  // Has to wait from before the choice on. As the second baby's answer is held, the first one to
  // arrive is that for the first baby.
  const response = page.waitForResponse((answer) => answer.url().includes('babyFeed/list'))
  await choose(second)
  await expect(page.getByTestId('BABY')).toContainText(second.name)
  await expect(rows(page)).toHaveCount(0)
  await choose(first)
  await response
  await expect(rows(page)).toHaveText([/111/, /112/])
  // Registered before the release, or the late answer might slip by unnoticed.
  const lateResponse = page.waitForResponse((answer) => answer.url().includes('babyFeed/list'))
  late.resolve()
  await (await lateResponse).finished()
  // The answer has arrived in full, but the app needs a moment to handle it. Checking at once
  // would pass even if the wrong rows were about to appear.
  await page.waitForTimeout(300)
  await expect(page.getByTestId('BABY')).toContainText(first.name)
  await expect(rows(page)).toHaveText([/111/, /112/])
  await choose(second)
  await expect(rows(page)).toHaveText([/222/])
})

test('a panel opens the form for the second baby, and the feeding is saved for that one', async ({
  page,
  sandbox,
}) => {
  // Neither baby has a feeding, so the single row at the end can only be the one saved through the
  // form.
  const [, second] = twoBabies(sandbox, [[], []])
  const open = await withAnyPage(page, sandbox)
  await open('AddManualFeedRecord', { babyId: second.id })
  await expect(page.getByTestId('BABY')).toContainText(second.name)
  await page.getByTestId('AMOUNT').fill('77')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '添加成功')
  await expect(page.getByTestId('BABY')).toContainText(second.name)
  await expect(rows(page)).toHaveText([/77/])
})

for (const [home, sources, list] of [
  ['喂养记录', 'foamDevices', 'babyFeed/list'],
  ['吸奶记录', 'suckDevices', 'v2/detail'],
]) {
  test(`${home}: a refusal is reported, and the records can be loaded again`, async ({ page, sandbox }) => {
    const { faults } = ordersOf(sandbox.world)
    const retry = page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true })
    await atNoon(page, sandbox)
    await openHome(page, sandbox)
    // The page asks for the devices first and then for the records. This refusal has a message of
    // the server, which the banner must repeat; the next one has an empty message, so the app's
    // own words appear instead.
    faults.push({ path: sources, code: 500, message: '服务器开小差了', times: 1 })
    await openShortcut(page, home)
    await seeBanner(page, '服务器开小差了')
    faults.push({ path: list, code: 500, message: '', times: 1 })
    await retry.click()
    await seeBanner(page, '获取记录失败')
    await retry.click()
    await expect(rows(page).first()).toBeVisible()

    // The former records may lack the latest ones, so they aren't shown.
    faults.push({ path: list, code: 500, message: '还是不行', times: 1 })
    // Leaving for the settings and coming back makes the page load its records again, which runs
    // into the fault above.
    await page.getByTestId('DEVICE_SETTINGS').click()
    await page.goBack()
    await seeBanner(page, '还是不行')
    await expect(rows(page)).toHaveCount(0)
    await retry.click()
    await expect(rows(page).first()).toBeVisible()
  })
}

test('an app that is opened again in the morning shows the new records, all under the right day', async ({
  page,
  sandbox,
}) => {
  const goTo = (time: Date) => {
    // Both clocks move together: the sandbox dates and selects records by its own, while the page
    // decides by the other what "today" is.
    sandbox.world.setClock(time.getTime())
    return page.clock.setSystemTime(time)
  }
  await page.clock.install()
  // A Saturday.
  await goTo(new Date(2027, 2, 6, 21, 0))
  // Must come after the clock is set, since the feeding is dated by the sandbox's present time,
  // here 9 PM.
  const [{ id: babyId }] = twoBabies(sandbox, [[111], []])
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  await page.getByRole('tab', { name: '月' }).click()
  await expect(rows(page)).toHaveText([/今天 09:00 PM/])

  const dispatch = (event: string) => page.evaluate((name) => dispatchEvent(new Event(name)), event)
  // Imitates an app that sleeps in the background. The time jumps and the record is written
  // between the two events, so nothing but the return itself can make the page notice them.
  const returnAt = async (time: Date, wateryield: number) => {
    await dispatch('pagehide')
    await goTo(time)
    makerRecords(sandbox.world).write({ babyId, type: 1, wateryield, time: time.getTime() })
    await dispatch('pageshow')
  }
  await returnAt(new Date(2027, 2, 7, 7, 5), 222)
  await expect(rows(page)).toHaveText([/今天 07:05.*222/, /昨天 09:00 PM.*111/])
  await page.getByRole('tab', { name: '日', exact: true }).click()
  await expect(rows(page)).toHaveText([/222/])
  await returnAt(new Date(2027, 2, 7, 8, 5), 55)
  await expect(rows(page)).toHaveText([/55/, /222/])
  // The day view stood on March 7, so it has to move on to March 8 by itself; otherwise 55 and 222
  // would still be there.
  await returnAt(new Date(2027, 2, 8, 7, 5), 99)
  await expect(rows(page)).toHaveText([/今天 07:05.*99/])
})

test('while another period loads, the records of the former one are hidden', async ({ page, sandbox }) => {
  twoBabies(sandbox, [[111], []])
  const [{ id: babyId }] = babies(sandbox.world).all
  // Exactly seven days back, so that one step to the earlier period finds this record and leaves
  // 111 behind.
  makerRecords(sandbox.world).write({
    babyId,
    type: 2,
    wateryield: 77,
    time: sandbox.world.now() - 7 * 24 * 3600_000,
  })
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  await expect(rows(page)).toHaveText([/111/])
  const opacity = () =>
    rows(page)
      .first()
      .evaluate((row) => {
        let seen = 1
        // A computed opacity doesn't include that of the ancestors, so a row in a faded container
        // still says 1. Multiplying up the tree gives what is really seen: 1 × 0 × 1 = 0.
        for (let at: Element | null = row; at; at = at.parentElement)
          seen *= Number(getComputedStyle(at).opacity)
        return seen
      })
  await expect.poll(opacity).toBe(1)

  const slow = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'babyFeed/list', until: slow.promise, times: 1 })
  await page.getByTestId('EARLIER').first().click()
  await expect.poll(opacity).toBe(0)
  // Playwright takes an element with opacity 0 for visible, so the locator still finds the row.
  // The trial click only tests whether it could be pressed, and has to fail: hidden records must
  // not react to taps.
  await expect(rows(page).first().click({ trial: true, timeout: 1000 })).rejects.toThrow()
  slow.resolve()
  await expect(rows(page)).toHaveText([/77/])
  await expect.poll(opacity).toBe(1)
})

test('the page for people without records is only shown when there are none on any day, and leads to the pumps', async ({
  page,
  sandbox: { world },
  sandbox,
}) => {
  const { uid = '' } = accounts(world).byPhone(DEMO_PHONE) ?? {}
  const records = pumpRecords(world)
  const pumps = new Set(records.of(uid).map(({ sno }) => sno))
  excludedDevices(world).set(uid, pumps)
  records.remove(
    uid,
    records.of(uid).map(({ id }) => id),
  )
  const today = dayjs(world.now())
  // Day.js keeps to the end of a shorter month, so March 31 gives the last day of February. The
  // second record is thus in the previous calendar month on whatever day the test runs.
  for (const day of [today, today.subtract(1, 'month')]) {
    records.save({
      uid,
      sno: '',
      leftMilkAmount: 40,
      rightMilkAmount: 60,
      duration: 600,
      time: day.valueOf(),
    })
  }
  const remove = async () => {
    await uncover(page, rows(page).first(), page.getByRole('button', { name: '删除' }).first())
    await seeBanner(page, '删除成功')
  }
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  await expect(rows(page)).toHaveCount(1)
  await remove()
  // A record is left in the month before, so this is just the notice of an empty period. The page
  // for people without records may come only after that one is deleted, too.
  await expect(page.getByText('暂无吸奶记录')).toBeVisible()
  await page.getByRole('tab', { name: '月' }).click()
  await page.getByTestId('EARLIER').first().click()
  await expect(rows(page)).toHaveCount(1)
  await remove()
  await expect(page.getByText('选择同步设备')).toBeVisible()
  await expect(page.getByTestId('DEVICE_SETTINGS')).toBeVisible()

  // A new record is shown even if the server refuses the list of pumps.
  await page.getByTestId('ADD_RECORD').click()
  await page.getByLabel('左').fill('66')
  await page.getByTestId('DURATION').click()
  await pick(page, 0, '20')
  await page.getByRole('button', { name: '保存', exact: true }).click()
  // Pushed just before the return to the records, so that the page's next request for the pumps
  // uses it up.
  ordersOf(world).faults.push({ path: 'suckDevices', code: 500, times: 1 })
  await page.getByRole('button', { name: '添加记录' }).click()
  await page.getByRole('tab', { name: '周' }).click()
  await expect(rows(page)).toContainText('66')
})
