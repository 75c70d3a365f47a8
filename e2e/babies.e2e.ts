/*
 * Drives the baby profiles in a real browser and compares what the page shows with the records
 * that the sandbox holds. Failures and delays are pushed into the sandbox's `faults` before the
 * request they are meant for, so each test decides when an answer fails or arrives. The first test
 * works with an account that has no baby yet and ends with a second browser page for another
 * account. The second starts from an account with two babies, renames one, deletes it and saves
 * the other.
 */
import type { Page } from '@playwright/test'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { anotherPhone, expect, openHome, openShortcut, pick, seeBanner, test, withStored } from './app.ts'

/**
 * `phone` signs in and `uid` finds the same account's babies in the sandbox, so the two values of
 * a pair belong together.
 */
const FATHER = { uid: '1002', phone: '13800000002' }
const MOTHER = { uid: '1001', phone: '13800000001' }
const openFeedings = (page: Page) => openShortcut(page, '喂养记录')
const whose = (page: Page) => page.getByTestId('BABY')
// The sheet of the birthday has a button to save, too.
const save = (page: Page) => page.getByRole('button', { name: '保存', exact: true }).click()
const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
  'base64',
)

test('a parent adds a first baby with a picture; failures lose nothing that was typed, and no other account sees the baby', async ({
  page,
  sandbox,
  browser,
}) => {
  const { faults } = ordersOf(sandbox.world)
  await withStored(page, { 'phone.permissions': JSON.stringify({ photoLibrary: 'granted' }) })
  await openHome(page, sandbox, FATHER.phone)
  await openFeedings(page)
  await expect(page.getByText('请先添加宝宝档案后查看喂养记录')).toBeVisible()
  await page.goBack()
  await openShortcut(page, '宝宝档案')
  await page.getByTestId('ADD_BABY').click()
  await save(page)
  await seeBanner(page, '请输入宝宝昵称')
  // Typed with spaces around it; the stored name is compared with the bare two characters, so the
  // spaces have to be gone by then.
  await page.getByLabel('宝宝昵称').fill(' 圆圆 ')
  await save(page)
  await seeBanner(page, '请选择宝宝生日')

  await page.getByTestId('BIRTHDAY').click()
  // Only the year is picked. Month and day stay as the picker offers them, which is why the check
  // below leaves them open.
  await pick(page, 0, '2026')
  await page.getByText('确定').click()
  await page.getByRole('radio', { name: '女宝' }).click()
  await page.getByTestId('AVATAR').click()
  // The wait has to begin before the click, or the event could pass unnoticed. The wait for the
  // upload's answer begins before the file is handed over for the same reason.
  const chooser = page.waitForEvent('filechooser')
  await page.getByText('从相册选择').click()
  const uploaded = page.waitForResponse((answer) => /upload/i.test(answer.url()))
  await (await chooser).setFiles({ name: 'baby.png', mimeType: 'image/png', buffer: PICTURE })
  await (await uploaded).finished()
  await expect(page.getByTestId('AVATAR').locator('img').first()).toHaveAttribute('src', /^http.*upload/)

  // Fails the first save only. The second press of the button types nothing again, so it can
  // succeed only if the form has kept all its values.
  faults.push({ path: 'baby/add', code: 504, message: '请稍后再试', times: 1 })
  await save(page)
  await seeBanner(page, '请稍后再试')
  await save(page)
  await seeBanner(page, '添加成功')
  await expect(whose(page)).toContainText('圆圆')
  // An array in `toMatchObject` has to match in length too, so the failed save must not have left
  // a second baby behind.
  expect(babies(sandbox.world).of(FATHER.uid)).toMatchObject([
    {
      name: '圆圆',
      gender: 2,
      birthday: expect.stringMatching(/^2026-\d\d-\d\d 00:00:00$/),
      avatar: expect.stringMatching(/^http/),
    },
  ])

  const other = await anotherPhone(browser)
  await openHome(other, sandbox, MOTHER.phone)
  await openFeedings(other)
  await whose(other).click()
  // Waits for the other account's own baby first; otherwise the count of zero could be taken from
  // a list that isn't loaded yet.
  await expect(other.getByTestId('EDIT_BABY_1')).toBeVisible()
  await expect(other.getByText('圆圆')).toHaveCount(0)
})

test('a baby’s page that was left while it saved closes no other page; after a deletion the next baby is shown', async ({
  page,
  sandbox,
}) => {
  const [first, second] = babies(sandbox.world).of(MOTHER.uid)
  const edit = async ({ id }: { id: number }) => {
    await whose(page).click()
    await page.getByTestId(`EDIT_BABY_${id}`).click()
  }
  const answer = Promise.withResolvers<void>()
  // Holds back the answer to the first baby's save until `answer` is resolved, which gives the
  // test time to leave the page while it still saves.
  ordersOf(sandbox.world).faults.push({ path: `app/baby/${first.id}`, until: answer.promise, times: 1 })
  await openHome(page, sandbox, MOTHER.phone)
  await openFeedings(page)
  await edit(first)
  await page.getByLabel('宝宝昵称').fill('小满满')
  await save(page)
  await page.goBack()
  // The feeding page has to be in front before the answer is let go. Then a late success that
  // closed a page would close this one, and the name expected below would not appear on it.
  await expect(whose(page)).toContainText('小满')
  answer.resolve()
  await seeBanner(page, '保存成功')
  await expect(whose(page)).toContainText('小满满')
  // `first` is the sandbox's own record, so the saved name shows up in it without reading the list
  // again.
  expect(first.name).toBe('小满满')

  await edit(first)
  await page.getByTestId('DELETE_BABY').click()
  await expect(page.getByText('删除后相关记录将无法恢复')).toBeVisible()
  // The warning starts with the same word as the button, so without `exact` it could match too.
  await page.getByRole('dialog').getByText('删除', { exact: true }).click()
  await seeBanner(page, '删除成功')
  await expect(whose(page)).toContainText(second.name)
  // The baby that is still expected keeps its date.
  await edit(second)
  await page.getByTestId('BIRTHDAY').click()
  await page.getByText('确定').click()
  await save(page)
  await seeBanner(page, '保存成功')
  expect(babies(sandbox.world).of(MOTHER.uid)).toMatchObject([{ birthday: second.birthday }])
})
