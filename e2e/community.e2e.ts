/*
 * Walks through the community's guides and the shop: search, likes, filters, loading in pages,
 * retries and the way back. The sandbox's `faults` hold back or fail single answers, which makes
 * the order of competing requests certain. Many waits are set up before the click that causes
 * them. The locators at the top look at visible elements only, so that pages lying underneath
 * don't count.
 */
import type { Page } from '@playwright/test'
import { ordersOf } from '../sandbox/orders.ts'
import { communityOf } from '../sandbox/resources/community.ts'
import { changeAccount, expect, openHome, openTab, test, withStored } from './app.ts'

const ANOTHER = '13800000002'
const SHIELD = '喇叭罩选多大'

const post = (page: Page, id: number) => page.getByTestId(`POST_${id}`)
const posts = (page: Page) => page.locator('[data-testid^=POST_]').filter({ visible: true })
const back = (page: Page) => page.getByRole('button', { name: '返回' }).filter({ visible: true }).click()

test('a guide is searched, opened, played and liked; the next account has neither the search nor the like', async ({
  page,
  sandbox,
}) => {
  await withStored(page, { 'phone.permissions': '{"notifications":"granted"}' })
  await openHome(page, sandbox)
  await openTab(page, 'COMMUNITY')
  await page.getByTestId('COMMUNITY_SEARCH').click()
  await page.getByTestId('SEARCH_TEXT').fill('喇叭罩')
  await page.getByTestId('SUGGESTION').getByText(SHIELD).click()
  await expect(posts(page)).toHaveCount(1)
  // The like button in the list carries the guide's id, the one on the opened guide doesn't. The
  // test follows both.
  const inList = page.getByTestId('LIKE_10')
  await expect(inList).toHaveText('82')

  await post(page, 10).click()
  await page.getByTestId('PLAY').click()
  // A time above zero shows that the film is really running, not merely that a player is there.
  await expect.poll(() => page.locator('video').evaluate((film: any) => film.currentTime)).toBeGreaterThan(0)
  // The list is loaded again before the like is saved.
  const isBack = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'community/like', until: isBack.promise, times: 1 })
  const like = page.getByTestId('LIKE')
  await like.click()
  // Raised from 82 to 83 although the sandbox still holds back its answer: the app shows the like
  // before it is saved.
  await expect(like).toHaveText('83')
  await expect(like).toHaveAttribute('aria-pressed', 'true')
  // Listened for before going back, since the list may be requested as soon as the guide closes.
  const list = page.waitForResponse(/community\/list/)
  await back(page)
  await list
  // The list has now been answered without the like. The entry still has to end at 83 and pressed:
  // neither back at 82 nor counted twice.
  isBack.resolve()
  await expect(inList).toHaveText('83')
  await expect(inList).toHaveAttribute('aria-pressed', 'true')
  expect(communityOf(sandbox.world).counts(10).viewCount).toBe(1101)

  await page.getByTestId('COMMUNITY_SEARCH').click()
  await expect(page.getByTestId('SEARCHED')).toHaveText([SHIELD])
  await changeAccount(page, sandbox, ANOTHER)
  await openTab(page, 'COMMUNITY')
  await page.getByTestId('KIND_吸奶器').click()
  await expect(inList).toHaveText('83')
  // The number is shared by all accounts, but whether the button is pressed belongs to the account
  // that liked.
  await expect(inList).toHaveAttribute('aria-pressed', 'false')
  await page.getByTestId('COMMUNITY_SEARCH').click()
  // The hint appears on the opened search, so waiting for it keeps the count of zero below from
  // being taken too early.
  await expect(page.getByText('输入关键词搜索帖子')).toBeVisible()
  await expect(page.getByTestId('SEARCHED')).toHaveCount(0)
})

test('a long list loads more posts while the home’s appliances are still loading', async ({
  page,
  sandbox,
}) => {
  // The homes are never answered in this test, so the cards on the home keep loading while the
  // community is used.
  ordersOf(sandbox.world).faults.push({ path: 'v2/homes', silent: true })
  await openHome(page, sandbox)
  await expect(page.getByTestId('LOADING_CARDS')).toBeVisible()
  await openTab(page, 'COMMUNITY')
  // The wheel acts on whatever lies under the pointer, so the pointer has to be over the list
  // first. Each poll then scrolls further and counts again.
  await posts(page).first().hover()
  const scrolled = async () => {
    await page.mouse.wheel(0, 2000)
    return posts(page).count()
  }
  await expect.poll(scrolled).toBeGreaterThan(8)
})

test('guides are filtered by appliance, loaded page by page, and loaded again after a failure', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openTab(page, 'COMMUNITY')
  await page.getByTestId('KIND_吸奶器').click()
  await expect(posts(page)).toHaveCount(4)
  await page.getByTestId('KIND_K8').click()
  await expect(posts(page)).toHaveCount(1)

  const { faults } = ordersOf(sandbox.world)
  // Without `times` every request for the list fails, until the array is emptied below.
  faults.push({ path: 'community/list', status: 500 })
  const again = page.getByText('加载数据失败，请重试').filter({ visible: true })
  await page.getByTestId('KIND_暖奶器').click()
  await expect(again).toBeVisible()
  await expect(posts(page)).toHaveCount(0)
  // Empties the array in place, because the sandbox reads this same one. Only then can the retry
  // succeed.
  faults.length = 0
  await again.click()
  await expect(posts(page)).toHaveCount(2)

  await page.getByTestId('KIND_全部').click()
  await expect(post(page, 19)).toBeVisible()
  await post(page, 19).hover()
  // The last post is on the second page of the list.
  await expect(async () => {
    // Scrolls again in each attempt, as the end of the list moves down when more posts arrive. The
    // short timeout keeps a single attempt from using up the time.
    await page.mouse.wheel(0, 2000)
    await expect(post(page, 9)).toBeInViewport({ timeout: 500 })
  }).toPass()

  // A wide picture, and a tall one beside it that moves the words down.
  await page.getByTestId('COMMUNITY_marketing').click()
  await post(page, 1).click()
  const words = page.getByText(/^头几天奶量少很正常/)
  await expect(words).toBeInViewport()
  const place = async () => (await words.boundingBox())?.y ?? 0
  const former = await place()
  // Puts the pointer over the picture, so that the sideways wheel turns to the next one.
  await page.mouse.move(180, 120)
  await expect(async () => {
    await page.mouse.wheel(400, 0)
    // With the words at 300 before, they have to be below 500 once the tall picture is shown. The
    // turn takes a moment, hence the repeated attempts.
    expect(await place()).toBeGreaterThan(former + 200)
  }).toPass()
  await back(page)

  await page.getByTestId('COMMUNITY_brand').click()
  await expect(posts(page)).toHaveCount(3)
  // Fails the opening of this one guide once, so the retry on its page loads it.
  faults.push({ path: 'community/detail/24', status: 500, times: 1 })
  await post(page, 24).click()
  await again.click()
  await expect(page.getByText('每一声“滴”都能关掉')).toBeVisible()
})

test('an offer of the home leads to its shop page, and the shop back to the home', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await page.getByRole('button', { name: '爸爸的第一瓶奶' }).click()
  await page.getByTestId('BUY').click()
  // The locator is resolved anew at each use, so the same one serves the offer's shop page and
  // later the shop's own tab.
  const outside = page.frameLocator('iframe:visible')
  await outside.getByText('立即购买').click()
  await expect(outside.getByText('这里是演示')).toBeVisible()
  // The first step back stays within the shop and returns from the order to the product with its
  // price. The second closes the shop page and shows the offer again, and the third closes the
  // offer.
  await back(page)
  await expect(outside.getByText('¥899')).toBeVisible()
  await back(page)
  await expect(page.getByTestId('BUY')).toBeVisible()
  await back(page)

  await openTab(page, 'STORE')
  await outside.getByText('浴盆温度计').click()
  await expect(outside.getByText('立即购买')).toBeVisible()
  await back(page)
  await expect(outside.getByText('冰袋背奶包')).toBeVisible()
  // From the shop's own start page there is nothing left to go back to inside the frame, so this
  // step leads to the home.
  await back(page)
  await expect(page).toHaveURL(/HomeStack/)
})
