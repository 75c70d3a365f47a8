/*
 * Goes through the pickers of the scene editor in one long flow: time, days, notification, pause
 * and weather. Pages and pickers pile up in it, so the helpers act on the last match, the one on
 * top. At the end the scene stored in the sandbox is compared with what was picked, including that
 * a pause which was left by going back isn't in it.
 */
import { homes } from '../sandbox/homes.ts'
import { expect, openHome, pick, pickWorkingDays, test, withStored } from './app.ts'

test('a scene starts at seven on working days or when it is cold; leaving a picker changes nothing', async ({
  page,
  sandbox,
}) => {
  const touch = (id: string) => page.getByTestId(id).last().click()
  const choose = (text: string) => page.getByRole('button', { name: text }).last().click()
  const rows = (id: string) => page.getByTestId(`${id}_ITEM`)

  // Set before the app opens. With notifications granted the step for a message needs no question,
  // and with the location blocked a city has to be chosen by hand.
  await withStored(page, { 'phone.permissions': '{"notifications":"granted","location":"blocked"}' })
  await openHome(page, sandbox)
  await expect(page.getByTestId('DEVICE_NAME').first()).toBeVisible()
  await page.goto(`${sandbox.address}/Developer`)
  await touch('Scenes: whole home')
  await touch('ADD_SCENES')

  await touch('TIMER')
  await pick(page, 1, '7', 'PICKER_ITEM')
  await touch('REPEAT')
  await pickWorkingDays(page)
  await touch('OK')
  await expect(page.getByTestId('REPEAT')).toContainText('工作日')
  await touch('OK')
  await touch('NOTICE')
  await choose('发送通知到手机')
  // A list of patterns checks the number of rows as well as their order.
  await expect(rows('CONDITION')).toHaveText([/07:00/])

  // A step back from the picker adds no pause.
  await touch('RESULT_ADD')
  await touch('DELAY')
  await pick(page, 0, '5', 'PICKER_ITEM')
  // Leaves without OK, so the 5 just picked must be dropped; the next step back returns to the
  // editor.
  await page.goBack()
  await expect(page.getByRole('button', { name: '延时' })).toBeVisible()
  await page.goBack()
  await expect(rows('RESULT')).toHaveCount(1)

  await touch('CONDITION_ADD')
  await page.getByText('满足任一条件时').last().click()
  await touch('WEATHER')
  await choose('室外温度')
  // Without the location permission a city is chosen.
  await page.getByText('取消').last().click()
  await choose('当前城市')
  await page.getByText('哈尔滨').click()
  await pick(page, 1, '-25℃', 'PICKER_ITEM')
  await touch('OK')
  await expect(rows('CONDITION')).toHaveText([/07:00/, /-25/])

  await page.getByTestId('SCENE_NAME_INPUT').fill('暖一暖')
  await touch('SAVE')
  const saved = () =>
    homes(sandbox.world)
      .get(1)!
      .autoScenes.find(({ name }) => name === '暖一暖')
  // Gives undefined until the save has arrived, hence the poll. Fields that aren't named here may
  // differ, but lists must have the same length, so a stray pause among the actions would fail.
  await expect.poll(saved).toMatchObject({
    conditionTiming: [{ time: '07:00', repeat: ['mon', 'tue', 'wed', 'thu', 'fri'], zone: 8 }],
    conditionWeather: [{ left: 'tmp', opt: '<=', right: -25, cityName: '哈尔滨', latitude: 45.8 }],
    actions: [{ type: 'notice', delay: 0, notice: { noticeType: 'notice' } }],
  })
  await expect(page.getByTestId('AUTO_SCENE_暖一暖')).toBeVisible()
})
