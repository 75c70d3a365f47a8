/*
 * Checks that the browser's history and what the app shows stay in step, for pages, a search,
 * sheets and a question about unsaved changes. Steps back come from Playwright, from scripts in
 * the page and from the app's own buttons, and the address tells where each one led. A fresh
 * browser page starts at about:blank, so arriving there after one step from the home proves that
 * closed pages and sheets left no entry behind. The last test is about the layout of the header
 * instead.
 */
import { expect, openHome, openScenes, openShortcut, openTab, test } from './app.ts'

test('two quick steps back close two pages', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  await page.getByTestId('DEVICE_SETTINGS').click()
  await expect(page).toHaveURL(/SuckDeviceSync/)
  await page.goBack()
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack/)
  await openShortcut(page, '吸奶记录')
  await expect(page).toHaveURL(/SuckRecordHome/)
  await page.getByTestId('DEVICE_SETTINGS').click()
  await expect(page).toHaveURL(/SuckDeviceSync/)
  // Both steps are requested in one script, so the second doesn't wait until the app has dealt
  // with the first. The two `goBack` calls above are awaited one after the other and would not
  // show a step being swallowed.
  await page.evaluate(() => {
    history.back()
    history.back()
  })
  await expect(page).toHaveURL(/HomeStack/)
  // The browser's forward button opens no page, and the address stays that of the visible one.
  await page.goForward()
  await expect(page).toHaveURL(/HomeStack/)
})

test('a step back closes the guide that a search has found, and the next one ends the search', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openTab(page, 'COMMUNITY')
  const search = page.getByTestId('COMMUNITY_SEARCH')
  await search.click()
  await page.getByTestId('SEARCH_TEXT').fill('喇叭罩')
  await page.getByTestId('SUGGESTION').first().click()
  await page.getByTestId('POST_10').click()
  await expect(page).toHaveURL(/CommunityDetail/)
  await page.goBack()
  await expect(page).toHaveURL(/CommunityStack/)
  // The first step closes the guide only: the chosen suggestion still stands in the search field.
  // The second empties the field at the same address, and the third goes to the home.
  await expect(search).toHaveText('喇叭罩选多大')
  await page.goBack()
  await expect(search).toHaveText('')
  await expect(page).toHaveURL(/CommunityStack/)
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack/)
})

test('from the home one step back leaves the app, whichever pages were open before', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  await page.getByTestId('DEVICE_SETTINGS').click()
  // A click needs a single match, so `last` picks one button should more than one page in the
  // document have its own.
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page).toHaveURL(/SuckRecordHome/)
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page).toHaveURL(/HomeStack/)
  // Two pages were opened and closed with the app's own buttons. Had those closings left their
  // entries in the history, this single step would land on one of them instead of about:blank.
  await page.evaluate(() => history.back())
  await expect(page).toHaveURL('about:blank')
})

test('a step back closes the sheet on top, the next one its page, and no step is lost', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  const entry = page.getByTestId('ACCOUNT').first()
  const sheet = page.getByText('从相册选择')
  // Goes two steps deep, first to the account page and then to the sheet on it. One step back
  // therefore closes the sheet and a second one the page.
  const openSheet = async () => {
    await entry.click()
    await page.getByTestId('AVATAR').click()
    await expect(sheet).toBeVisible()
  }
  await openSheet()
  await page.goBack()
  await expect(sheet).toBeHidden()
  await expect(page).toHaveURL(/Account/)
  await page.goBack()
  await expect(page).toHaveURL(/My/)

  await openSheet()
  // Takes sheet and page back in a single jump of two entries. The next step must then lead to the
  // home, which shows that neither too many nor too few entries were used up.
  await page.evaluate(() => history.go(-2))
  await expect(sheet).toBeHidden()
  await expect(page).toHaveURL(/My/)
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack/)

  // The same for a sheet on the home itself: the first step closes it, and only the second leaves
  // the app.
  await page.getByTestId('HOME_NAME').click()
  await expect(page.getByTestId('FAMILY_0')).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('FAMILY_0')).toBeHidden()
  await expect(page.getByTestId('HOME_NAME')).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL('about:blank')
})

test('the question whether to give changes up stays open at further steps back', async ({
  page,
  sandbox,
}) => {
  await openScenes(page, sandbox)
  await page.getByTestId('OPEN_SCENE_一起出门').click()
  await page.getByTestId('SCENE_NAME_INPUT').fill('散步')
  const question = page.getByRole('dialog')
  // The page has to keep its own history entry: with a new one, the next press of a real back button would leave the
  // app.
  const entry = () => page.evaluate('navigation.currentEntry.key')
  // The key belongs to the place in the history and survives when the entry there is replaced, but
  // a newly added entry gets another one. Comparing keys thus tells whether the page still has its
  // own entry.
  const own = await entry()
  // The first round opens the question, the second steps back while it is already open. The key is
  // polled, as the app may return to its entry a moment after the question is shown.
  for (let step = 0; step < 2; step++) {
    await page.goBack()
    await expect(question).toContainText('修改尚未保存')
    await expect.poll(entry).toBe(own)
  }
  // Cancelling keeps the page and the typed name; only confirming gives them up and returns to the
  // list of scenes.
  await question.getByRole('button', { name: '取消' }).click()
  await expect(question).toBeHidden()
  await expect(page.getByTestId('SCENE_NAME_INPUT')).toHaveValue('散步')
  await page.goBack()
  await question.getByRole('button', { name: '确定' }).click()
  await expect(page.getByTestId('OPEN_SCENE_一起出门')).toBeVisible()
  await page.goBack()
  await expect(page).toHaveURL(/Developer/)
})

test('a page’s title is in the middle, whatever buttons its header has', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  const middle = page.viewportSize()!.width / 2
  for (const [shortcut, button] of [
    ['喂养记录', 'DEVICE_SETTINGS'],
    ['接种提醒', 'CALENDAR'],
  ]) {
    await openShortcut(page, shortcut)
    const beside = (await page.getByTestId(button).boundingBox())!
    const title = page.getByRole('heading').first()
    // Measured again until it fits, since the page may still be moving in. In a window 400 wide
    // the middle is 200: a title at x 150 with a width of 101 has its centre at 200.5 and passes,
    // one at x 153 has it at 203.5 and doesn't.
    await expect(async () => {
      const { x, y, width, height } = (await title.boundingBox())!
      expect(Math.abs(y + height / 2 - beside.y - beside.height / 2)).toBeLessThan(8)
      expect(Math.abs(x + width / 2 - middle)).toBeLessThan(1.5)
    }).toPass()
    await page.goBack()
  }
})
