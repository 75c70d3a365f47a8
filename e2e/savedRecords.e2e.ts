/*
 * Drives the app in a browser against a sandbox server and checks its three pages of records: what
 * they show when loading fails, and what happens after a save or a deletion. `HOMES` holds the
 * words and the form of each page, and three of the tests loop over it. The server and the browser
 * get the same Friday before the app opens, because the pages list records by week. Failures come
 * from two sides: `loseAnswers` cuts requests in the browser, while `faults` makes the sandbox
 * itself answer with errors.
 */
import type { Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, openShortcut, pick, seeBanner, test } from './app.ts'

/** Sets the clock to a Friday: on a Sunday the week has only begun, and its list would be empty. */
async function onFriday(page: Page, { world }: Sandbox) {
  // Months count from zero, so 2 is March: this is noon on 5 March 2027, in the time zone of the
  // test process.
  const time = new Date(2027, 2, 5, 12).getTime()
  world.setClock(time)
  // Must come before the app is opened, so that its first look at the time already agrees with the
  // sandbox.
  await page.clock.install({ time })
}

/**
 * The prefix has to stand at the start of the id, so the button ADD_RECORD isn't taken for a row.
 * Hidden rows don't count, or those of a covered page or tab would spoil the checks for zero rows.
 */
const rows = (page: Page) => page.locator('[data-testid^=RECORD_]').filter({ visible: true })

/** Opens a page of records and waits until it shows some. */
async function openRecords(page: Page, sandbox: Sandbox, home: string) {
  await onFriday(page, sandbox)
  await openHome(page, sandbox)
  await openShortcut(page, home)
  await expect(rows(page).first()).toBeVisible()
}

/**
 * `home` is the shortcut's name, `curves` a tab and `sum` the label of a figure. What `fill`
 * enters must contain 123 or 12.3, since the new record is later found by these digits.
 */
const HOMES = [
  {
    home: '喂养记录',
    curves: '配方奶喂养',
    sum: '喂养总量',
    async fill(page: Page) {
      await page.getByTestId('AMOUNT').fill('123')
    },
  },
  {
    home: '吸奶记录',
    curves: '总奶量曲线',
    sum: '总吸乳量',
    async fill(page: Page) {
      await page.getByLabel('左').fill('123')
      await page.getByTestId('DURATION').click()
      await pick(page, 0, '20')
      // The exact name is needed: a search for part of a name would also find a button called
      // 保存记录.
      await page.getByRole('button', { name: '保存', exact: true }).click()
    },
  },
  {
    home: '宝宝档案',
    curves: '体重曲线',
    sum: '当前体重',
    async fill(page: Page) {
      const measures = { WEIGHT: '12.3', HEIGHT: '70', HEADCIRCUMFERENCE: '45' }
      for (const [id, value] of Object.entries(measures)) await page.getByTestId(id).fill(value)
    },
  },
]

/** From now on the lists and sums of records can't be loaded; records can still be saved and deleted. */
const loseAnswers = async (page: Page) => {
  const paths = /babyFeed\/list|appdataSata\/v2|growth\/(record\/list|overview|curve)/
  // An aborted request fails like a lost connection, without any status from the server.
  await page.route(paths, (route) => route.abort())
  return () => page.unroute(paths)
}

// Declares one test for each page, so a failure names the page in its title and doesn't stop the
// others.
for (const { home, curves, sum, fill } of HOMES) {
  test(`${home}: after a new record, neither the old list nor the old sum is shown if they can’t be loaded again`, async ({
    page,
    sandbox,
  }) => {
    await openRecords(page, sandbox, home)
    await page.getByRole('tab', { name: curves }).click()
    // Climbs two elements from the label to the box that holds both label and number.
    const figure = page
      .getByText(sum, { exact: true })
      .filter({ visible: true })
      .first()
      .locator('xpath=../..')
    // There must be a number first; otherwise the later `--` wouldn't prove that an old one was
    // taken away.
    await expect(figure).toContainText(/\d/)
    await page
      .getByRole('button', { name: /^添加.*记录$/ })
      .filter({ visible: true })
      .click()
    await fill(page)
    // Cut off only now, when page and form have loaded, so that the first requests to fail are
    // those that follow the save.
    const findAnswers = await loseAnswers(page)
    await page.getByRole('button', { name: /^(保存记录|添加记录)$/ }).click()
    await seeBanner(page, '成功')
    await expect(figure).toContainText('--')
    const retry = page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true })
    await expect(retry).toBeVisible()
    // The failure was seen on the tab with the curves; the first tab, with the list, must show it
    // too instead of the old rows.
    await page.getByRole('tab').first().click()
    await expect(retry).toBeVisible()
    await expect(rows(page)).toHaveCount(0)
    await findAnswers()
    await retry.click()
    // The dot is optional, so the pattern finds 123 as well as 12.3. Exactly one row may match:
    // the new record, loaded once.
    await expect(rows(page).filter({ hasText: /12\.?3/ })).toHaveCount(1)
  })
}

test('the next visit begins with the records of the last one, which are hidden after a failure', async ({
  page,
  sandbox,
}) => {
  await onFriday(page, sandbox)
  await openHome(page, sandbox)
  for (const { home } of HOMES) {
    await openShortcut(page, home)
    await expect(rows(page).first()).toBeVisible()
    await page.goBack()
    const { faults } = ordersOf(sandbox.world)
    const answers = Promise.withResolvers<void>()
    // The answers are held back until the promise is resolved. Rows seen before that must come
    // from the last visit, not from the server.
    faults.push({ path: '/aep/tavemi/', until: answers.promise, status: 500 })
    await openShortcut(page, home)
    await expect(rows(page).first()).toBeVisible()
    answers.resolve()
    const retry = page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true })
    await expect(retry).toBeVisible()
    await expect(rows(page)).toHaveCount(0)
    // Empties the sandbox's own array in place. It has to happen before the retry, which would
    // fail again, and before the next page adds its own fault.
    faults.splice(0)
    // Babies and records have both failed: one tap loads all again.
    await retry.click()
    await expect(rows(page).first()).toBeVisible()
    await page.goBack()
  }
})

test('a feeding’s form asks for another baby after the chosen one was deleted on another phone', async ({
  page,
  sandbox,
}) => {
  const { uid = '' } = accounts(sandbox.world).byPhone(DEMO_PHONE) ?? {}
  const [first] = babies(sandbox.world).of(uid)
  // Added before the app opens, so the app can load both babies and has one left to offer after
  // the deletion.
  const second = babies(sandbox.world).add(uid, { name: '安安', gender: 1, birthday: '2026-10-01' })
  await onFriday(page, sandbox)
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  await expect(page.getByTestId('BABY')).toContainText(first.name)
  // Changed directly in the sandbox's data, behind the back of the open page, which still shows
  // this baby when the form is opened.
  babies(sandbox.world).all.find(({ id }) => id === first.id)!.deleted = true
  await page.getByTestId('ADD_RECORD').click()
  await page.getByTestId('AMOUNT').fill('123')
  // The page below has a field with the same id; the form's own is the last one.
  await expect(page.getByTestId('BABY').last()).toContainText('选择宝宝')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '请选择宝宝')
  await page.getByTestId('BABY').last().click()
  await page.getByTestId(`BABY_${second.id}`).click()
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '添加成功')
  // Without `last()` the locator must match a single element, so this also shows that the form has
  // closed.
  await expect(page.getByTestId('BABY')).toContainText(second.name)
})

test('with the keyboard, the button after a record deletes that record, after a question that names it', async ({
  page,
  sandbox,
}) => {
  await onFriday(page, sandbox)
  // Gives the label of the focused element, or its text if it has no label. The loops below
  // compare it after each press of Tab to learn where the focus is.
  const focusedLabel = () =>
    page.evaluate(() => {
      const { activeElement: reached } = document
      return reached?.getAttribute('aria-label') ?? reached?.textContent ?? ''
    })
  // Tabs to the button with exactly this text and presses it. A dialog without such a button would
  // keep the loop going until the test times out.
  const answer = async (text: string) => {
    await expect(page.getByRole('dialog')).toBeVisible()
    while ((await focusedLabel()) !== text) await page.keyboard.press('Tab')
    await page.keyboard.press('Enter')
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }
  await openHome(page, sandbox)
  for (const { home } of HOMES) {
    await openShortcut(page, home)
    // The second row has neighbours on both sides, so a deletion that hits the wrong record is
    // noticed below.
    const record = rows(page).nth(1)
    await expect(record).toBeVisible()
    // `record` means whatever row is second at the moment. Once the row is deleted that is another
    // one, so the id is kept to recognise it.
    const id = (await record.getAttribute('data-testid')) ?? ''
    const others = await rows(page).evaluateAll((all) => all.map((row) => row.getAttribute('data-testid')))
    await rows(page).first().focus()
    while (!(await record.evaluate((row) => row === document.activeElement))) await page.keyboard.press('Tab')
    // A measurement's card has another button before.
    while (!(await focusedLabel()).startsWith('删除')) await page.keyboard.press('Tab')
    // The label is 删除, a space and the record's name; the rest after the cut is what the question
    // has to contain.
    const name = (await focusedLabel()).replace('删除 ', '')
    await page.keyboard.press('Enter')
    await expect(page.getByRole('dialog')).toContainText(name)
    await answer('取消')
    await expect(page.getByTestId(id)).toHaveCount(1)
    // Enter is pressed without another Tab: after 取消 the focus must be back on the same button.
    await page.keyboard.press('Enter')
    await answer('删除')
    await seeBanner(page, '删除成功')
    await expect(page.getByTestId(id)).toHaveCount(0)
    // Looks at the first three rows, which are the deleted one and its neighbours, and skips the
    // deleted one.
    for (const other of others.slice(0, 3))
      if (other !== id) await expect(page.getByTestId(`${other}`)).toHaveCount(1)
    await page.goBack()
  }
})
