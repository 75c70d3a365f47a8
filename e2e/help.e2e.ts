/*
 * Walks through the help pages in one long scenario: the list of products, a question with its
 * video, then a report with a picture. Faults pushed into the sandbox hold back or fail chosen
 * requests, and promises that the test resolves decide when a held answer arrives, so the states
 * in between can be checked. The end result is read from the sandbox's world, not from the page.
 * The steps share one page and one world, so each relies on those before it.
 */
import { ordersOf } from '../sandbox/orders.ts'
import { reports } from '../sandbox/resources/help.ts'
import { expect, openHome, openTab, seeBanner, test } from './app.ts'

test('help questions are loaded again after a failure, an answer plays its video, and a report arrives with its picture', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  const homes = Promise.withResolvers<void>()
  faults.push({ path: 'smartHome/v2/homes', until: homes.promise })
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_USAGE_TIPS').click()
  // Shared appliances are listed before the homes are loaded.
  const products = page.getByTestId('PRODUCT_HELP')
  await expect(products).toHaveCount(1)
  homes.resolve()
  await expect(products).toHaveCount(5)
  // Fails a single request, so the tap on the error text below loads the questions successfully.
  faults.push({ path: 'faq/v1', status: 500, times: 1 })
  await page.getByTestId('PRODUCT_HELP').filter({ hasText: '吸奶器86' }).click()
  await page.getByText('加载数据失败').click()
  await page.getByText('怎样开始第一次吸奶？').click()
  const video = page.locator('video')
  await video.press('Space')
  await expect
    .poll(() => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime))
    .toBeGreaterThan(0)

  await page.getByTestId('FEEDBACK_QUESTION').last().click()
  const choosePicture = async () => {
    await page.getByTestId('ADD_MEDIUM').click()
    // The wait starts before the click that opens the chooser; started afterwards, it could miss
    // the event.
    const chooser = page.waitForEvent('filechooser')
    await page.getByText('从相册选择').click()
    await (await chooser).setFiles('sandbox/pictures/mama.png')
  }
  // The loading box of an upload closes with the page of the report.
  const answer = Promise.withResolvers<void>()
  faults.push({ path: 'singleUpload', until: answer.promise, times: 1 })
  await choosePicture()
  await expect(page.getByText('上传中')).toBeVisible()
  await page.goBack()
  await expect(page.getByText('上传中')).toBeHidden()
  // The upload is answered only now, so it was the step back that closed the box, not the end of
  // the upload.
  answer.resolve()
  await page.getByTestId('FEEDBACK_QUESTION').last().click()
  await choosePicture()
  await expect(page.getByTestId('ATTACHED_PICTURE')).toBeVisible()
  await page.getByTestId('CONTENT').fill('吸奶器没有声音')
  await page.getByTestId('SEND_LOG').click()

  await page.getByTestId('CONTACT').fill('138 0000')
  await page.getByTestId('SUBMIT').click()
  await seeBanner(page, '请输入正确的手机号')
  await page.getByTestId('CONTACT').fill('+8613800000001')
  // Pushed after the malformed number was refused, so that the single failure meets the first
  // valid report.
  faults.push({ path: 'feedback/create', code: 500, times: 1 })
  await page.getByTestId('SUBMIT').click()
  await seeBanner(page, '提交失败')
  // Two quick presses may create only one report: `others` has to be empty below.
  await page.getByTestId('SUBMIT').dblclick()
  await seeBanner(page, '感谢')
  await expect(page.getByText('放轻松，慢慢来')).toBeVisible()

  const [report, ...others] = reports(sandbox.world)
  expect(others).toEqual([])
  expect(report).toMatchObject({
    phone: '+8613800000001',
    content: '吸奶器没有声音',
    type: 0,
    origin: 2,
    media: [{ type: 'image' }],
  })
  expect((await fetch(report.media[0].url)).headers.get('content-type')).toMatch(/^image/)
})
