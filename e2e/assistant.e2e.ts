/*
 * Checks the assistant's page against a sandbox that can hold an answer back, break it off or lose
 * a list of conversations. Flows put conversations straight into the sandbox, open the page
 * through the home's shortcut and ask by way of the question field. An answer counts as whole once
 * its button "有帮助" is there, and the steps that need a finished answer wait for that. Answer modes
 * and held promises have to be set before the question is sent, faults before the call they should
 * hit.
 */
import type { Locator, Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { assistant } from '../sandbox/resources/assistant.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  changeAccount,
  expect,
  loggedIn,
  openHome,
  openShortcut,
  openTab,
  stopClock,
  test,
  withStored,
} from './app.ts'

const BOTTLES = '奶瓶怎么洗？'
const SMALL = { width: 360, height: 640 }

async function openAssistant(page: Page) {
  await openShortcut(page, '喂养助手')
  await expect(page.getByTestId('QUESTION')).toBeEditable()
}

/**
 * The click waits until the button is enabled, so a question can't be sent while the page still
 * loads or an answer is running.
 */
async function ask(page: Page, question: string) {
  await page.getByTestId('QUESTION').fill(question)
  await page.getByTestId('SEND').click()
}

/** Waits until the answer to the last question is typed out. */
const seeWholeAnswer = (page: Page) =>
  expect(page.getByRole('button', { name: '有帮助', exact: true }).last()).toBeVisible({ timeout: 20_000 })

/** Adds so many earlier conversations of the demo account. */
function addConversations({ world }: Sandbox, count: number) {
  const { uid } = accounts(world).byPhone(DEMO_PHONE)!
  // The highest number is the latest conversation: with a count of 45 the page opens at "第 45 答".
  for (let i = 1; i <= count; i++) {
    const { record } = assistant(world).ask(uid, `第 ${i} 问`)
    // Replaces the answer that the sandbox gave, so that a flow can tell by its number which
    // conversation is open.
    record.assistantMessage = `第 ${i} 答`
  }
}

test('an answer can be read while it is typed; its link leads to the guides, and back to the same conversation', async ({
  page,
  sandbox,
}) => {
  await page.setViewportSize(SMALL)
  addConversations(sandbox, 1)
  await openHome(page, sandbox)
  await openAssistant(page)
  // The latest conversation is open.
  await expect(page.getByText('第 1 答')).toBeVisible()
  await page.getByTestId('CONVERSATIONS').click()
  await page.getByTestId('NEW_CONVERSATION').click()
  const read = Promise.withResolvers<void>()
  // Holds back the rest of the answer, with the link in it, until `read` is resolved. That keeps
  // the answer half typed for as long as the checks below take.
  assistant(sandbox.world).until = read.promise
  await ask(page, BOTTLES)

  // Matches the beginning only, so it finds the answer while it is incomplete, and never the
  // question, which goes on differently after "奶瓶".
  const answer = page.getByText(/^奶瓶每次/)
  await expect(answer).toBeVisible()
  await page.getByTestId('QUESTION').fill('还有呢？')
  await expect(page.getByTestId('SEND')).toBeDisabled()
  await expect(answer).not.toContainText('发现')
  // Somebody leaves the page in the middle of an answer: the question typed so far is kept.
  await page.getByRole('button', { name: '返回' }).click()
  await openAssistant(page)
  await expect(page.getByTestId('QUESTION')).toHaveValue('还有呢？')
  await expect(answer).not.toContainText('发现')
  read.resolve()
  await seeWholeAnswer(page)
  await expect(page.getByTestId('SEND')).toBeEnabled()
  // On the small screen this holds only if the page has followed the answer down to its link.
  await expect(page.getByRole('link', { name: '发现' })).toBeInViewport()

  await page.getByRole('button', { name: '有帮助', exact: true }).click()
  await expect(page.getByRole('button', { name: '没有帮助' })).toBeDisabled()
  await page.getByRole('link', { name: '发现' }).click()
  await expect(page).toHaveURL(/CommunityStack/)
  await expect(page.getByText('奶瓶这样放更干')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(answer).toBeVisible()
  await expect(page.getByText(BOTTLES)).toBeVisible()
})

test('the page can be left while the server is silent, and after an answer that stops halfway the next question works', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: 'ai-assistant/conversations', silent: true })
  // Has to come before the page loads, so that the app's timers run on the clock that is stopped
  // and moved below.
  await page.clock.install()
  await openHome(page, sandbox)
  await openShortcut(page, '喂养助手')
  await expect(page.getByLabel('加载中').last()).toBeVisible()
  await page.getByTestId('QUESTION').click()
  await page.getByTestId('QUESTION').fill(BOTTLES)
  await expect(page.getByTestId('SEND')).toBeDisabled()
  // Until the clock resumes, no timer of the app's fires, so the way back can't depend on the
  // silent request timing out.
  await stopClock(page, 1000)
  await page.getByRole('button', { name: '返回' }).click()
  await page.clock.resume()
  // Empties the array that the sandbox itself reads; the silent fault has no `times` and would hit
  // the next visit too.
  faults.length = 0
  await openAssistant(page)
  assistant(sandbox.world).answerMode = 'fallsSilent'
  await ask(page, BOTTLES)
  await expect(page.getByText(/^奶瓶每次/)).toBeVisible()
  // If the apology isn't there within a second, the next try moves the clock on by another 61
  // seconds.
  await expect(async () => {
    await page.clock.fastForward(61_000)
    await expect(page.getByText(/抱歉，我遇到了一些问题/)).toBeVisible({ timeout: 1000 })
  }).toPass()
  await expect(page.getByTestId('QUESTION')).toHaveValue('')

  assistant(sandbox.world).answerMode = 'neverHangsUp'
  await ask(page, '几个月可以加辅食？')
  await seeWholeAnswer(page)
  await expect(page.getByText(/请先问问医生/)).toBeVisible()
  await ask(page, '还有呢？')
  await expect(page.getByText(/^这个我还说不准/)).toBeVisible()
})

test('earlier conversations come page by page, without gaps or repeats, also after a lost page', async ({
  page,
  sandbox,
}) => {
  addConversations(sandbox, 45)
  await openHome(page, sandbox)
  await openAssistant(page)
  await expect(page.getByText('第 45 答')).toBeVisible()
  // The first page and the second one are lost once each.
  const calls = { path: 'ai-assistant/conversations', times: 1 }
  // One entry is used up per call, in this order: the first call fails, the retry passes by the
  // entry without trouble, the call for the second page fails, and its retry meets no fault.
  ordersOf(sandbox.world).faults.push({ ...calls, code: 500 }, { ...calls }, { ...calls, code: 500 })
  await page.getByTestId('CONVERSATIONS').click()
  const drawer = page.getByRole('dialog')
  const rows = drawer.getByRole('button', { name: /^第 \d+ 问/ })
  const again = drawer.getByText('加载数据失败，请重试')
  await again.click()
  await expect(drawer.getByText('第 45 问')).toBeVisible()
  // `rows.last()` is looked up again at each try, since every page that arrives moves the end of
  // the list further down.
  const scrollTo = (end: Locator) =>
    expect(async () => {
      await rows.last().scrollIntoViewIfNeeded()
      await expect(end).toBeVisible({ timeout: 1000 })
    }).toPass()
  await scrollTo(again)
  await again.click()
  await scrollTo(drawer.getByText('没有更多了'))
  const titles = (await rows.allInnerTexts()).map((text) => text.split('\n')[0])
  // Runs from 45 (`i` = 0) down to 1 (`i` = 44). Comparing the whole list finds a gap, a repeat
  // and a wrong order alike.
  expect(titles).toEqual(Array.from({ length: 45 }, (_, i) => `第 ${45 - i} 问`))

  // Finds one row although part of a text is enough: "第 11 问" doesn't contain "第 1 问".
  await drawer.getByText('第 1 问').click()
  await expect(drawer).toBeHidden()
  await expect(page.getByText('第 1 答')).toBeVisible()
})

test('known conversations are shown while they are loaded again, also on the next visit', async ({
  page,
  sandbox,
}) => {
  addConversations(sandbox, 2)
  await openHome(page, sandbox)
  const latest = page.getByRole('dialog').getByText('第 2 问')
  const answers = Promise.withResolvers<void>()
  // In the first round the list is answered at once and becomes known. In the second its call
  // hangs until after the loop, so the row can only be tapped if the known list is shown
  // meanwhile.
  for (const until of [undefined, answers.promise]) {
    await openAssistant(page)
    await expect(page.getByText('第 2 答')).toBeVisible()
    // Pushed only once the answer is in sight: opening the page calls the same path and would use
    // up the single fault.
    ordersOf(sandbox.world).faults.push({ path: 'ai-assistant/conversations', until, times: 1 })
    await page.getByTestId('CONVERSATIONS').click()
    await latest.click()
    await page.getByRole('button', { name: '返回' }).click()
  }
  answers.resolve()
})

test('another account on the same phone finds no conversation of the first', async ({ page, sandbox }) => {
  addConversations(sandbox, 2)
  // `withStored` marks what it has done by the names of the keys, so this call and the one in
  // `loggedIn` both take effect.
  await withStored(page, { 'phone.permissions': '{"notifications":"granted"}' })
  await loggedIn(page, sandbox)
  await changeAccount(page, sandbox, '13800000002')
  await openTab(page, 'HOME')
  await openAssistant(page)
  await expect(page.getByText(/喂养小助手/)).toBeVisible()
  // The second tap doesn't close the drawer that still slides in.
  await page.getByTestId('CONVERSATIONS').dblclick()
  await expect(page.getByRole('dialog').getByText('暂无历史会话')).toBeVisible()
  // A count of zero would also hold on a page that is still loading, so this comes after the
  // drawer has shown its empty list.
  await expect(page.getByText(/第 \d 答/)).toHaveCount(0)
})

test('on a small phone with its keyboard open nothing is covered', async ({ page, sandbox }) => {
  await page.setViewportSize(SMALL)
  await openHome(page, sandbox)
  await openAssistant(page)
  await ask(page, BOTTLES)
  await seeWholeAnswer(page)
  // A browser's page ends above the keyboard.
  await page.setViewportSize({ ...SMALL, height: 350 })
  await page.getByTestId('QUESTION').fill('一\n二\n三\n四\n五\n六')
  const box = async (name: string) => (await page.getByTestId(name).boundingBox())!
  // Polled because the layout needs a moment to follow the new height and the six lines of text.
  await expect.poll(async () => (await box('SEND')).y + 44).toBeLessThanOrEqual(350)
  const [bar, field] = [await box('CONVERSATIONS'), await box('QUESTION')]
  expect(field.y).toBeGreaterThan(bar.y + bar.height)
  expect(field.height).toBeLessThanOrEqual(100)
  const copy = page.getByRole('button', { name: '复制' }).last()
  // The answer has to move up as the field grows, or its last buttons would end up behind the
  // field.
  await expect.poll(async () => (await copy.boundingBox())!.y + 44).toBeLessThanOrEqual(field.y)
})
