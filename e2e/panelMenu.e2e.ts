/*
 * Goes through what the app adds around a panel: the menu with name, room, information and
 * deletion, the timers, and the functions a panel can call. Changes are made on the page or
 * through ask, and then confirmed in the page, in the answers, or in the sandbox's homes and
 * appliances. Faults pushed into the sandbox's orders make a single request fail, or hold its
 * answer back, at a chosen moment.
 */
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, ask, card, expect, hadBanner, openHome, pick, test, withCaller } from './app.ts'

const PUMP = '妈妈的吸奶器'
const HOUR = 3600_000

test('a panel’s menu renames the pump, shows its rooms, and deletes it', async ({ page, sandbox }) => {
  const { appliance: pump } = applianceOf(sandbox, models.pumpR86)
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  // Choosing an entry closes the menu, so it is opened anew for each one.
  const choose = async (entry: string) => {
    await page.getByTestId('PANEL_MENU').click()
    await page.getByTestId(entry).click()
  }
  await choose('名称')
  await page.getByTestId('PANEL_NAME').fill('夜里的吸奶器')
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByTestId('PANEL_NAME')).toBeHidden()
  await expect(page.getByText('夜里的吸奶器').last()).toBeVisible()

  await choose('房间')
  await expect(page).toHaveURL(/SelectRoom/)
  await expect(page.getByText('主卧').last()).toBeVisible()
  await page.goBack()

  await choose('删除设备')
  await page.getByText('删除', { exact: true }).click()
  await expect(page).not.toHaveURL(/TemplateScreen/)
  await expect(card(page, '夜里的吸奶器')).toBeHidden()
  // A panel that is still open may ask for the pump it has just deleted. Such a failure must not
  // reach people as a banner, not even a brief one.
  for (const text of ['删除失败', '找不到设备']) expect(await hadBanner(page, text)).toBe(false)
  const [home] = homes(sandbox.world).of('1001')
  // Being gone from the page isn't enough; the home on the server must have let go of the pump
  // too.
  expect(homes(sandbox.world).contents(home)).not.toContain(pump)
})

test('a timer that was changed from seven to six o’clock runs at six in the phone’s time zone', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: warmer } = applianceOf(sandbox, models.warmerW60)
  await openHome(page, sandbox)
  await card(page, '夜里的暖奶器').click()
  await page.getByTestId('PANEL_MENU').click()
  ordersOf(sandbox.world).faults.push({ path: '/scheduler', status: 500, times: 1 })
  await page.getByTestId('定时').click()
  // A list that can't be loaded isn't shown as empty.
  await page.getByTestId('重试').click()
  await expect(page.getByText('还没有定时')).toBeVisible()
  await page.getByTestId('添加定时').click()
  // Saved without a change, the new timer is set to 07:00, which is the name it is found by next.
  await page.getByTestId('保存').click()
  await page.getByRole('button', { name: '07:00 的定时' }).click()
  await page.getByTestId('时间').click()
  await pick(page, 0, '6')
  await page.getByTestId('SAVE').click()
  await page.getByTestId('保存').click()
  const enabled = page.getByRole('switch', { name: '06:00 的定时' })
  await expect(enabled).toBeChecked()
  // The switch changes at once, and back when the change fails.
  const answer = Promise.withResolvers<void>()
  // The request fails, but not before the promise resolves. In between, the switch can be seen in
  // its new position.
  ordersOf(sandbox.world).faults.push({ path: '/scheduler', code: 500, until: answer.promise, times: 1 })
  await enabled.click()
  await expect(enabled).not.toBeChecked()
  answer.resolve()
  await expect(enabled).toBeChecked()

  // Six in Shanghai is ten in the evening in Greenwich.
  const sixOClock = Math.ceil((Date.now() - 22 * HOUR) / (24 * HOUR)) * 24 * HOUR + 22 * HOUR
  const isOn = (time: number) => {
    sandbox.world.setClock(time)
    // Setting the clock alone isn't enough: catchUp runs what has become due before the switch is
    // read.
    all.clock.catchUp()
    return warmer.points.switch
  }
  // The elements are evaluated from left to right, so the clock moves forward, from five seconds
  // before the time to one second after it.
  expect([isOn(sixOClock - 5000), isOn(sixOClock + 1000)]).toEqual([false, true])

  await page.getByRole('button', { name: '06:00 的定时' }).click()
  await page.getByTestId('删除').click()
  await expect(page.getByText('06:00 的定时将不再执行')).toBeVisible()
  await page.getByText('删除', { exact: true }).last().click()
  await expect(page.getByText('还没有定时')).toBeVisible()
})

test('panels get the app’s data, and what they have stored on the servers', async ({ page, sandbox }) => {
  await withCaller(page, 'com.tavemi.rn.nuannai.6010')
  await openHome(page, sandbox)
  await card(page, '夜里的暖奶器').click()
  expect(await ask(page, 'getContactList')).toMatchObject([{ name: '小满外婆', areaCode: '+86' }])
  expect(await ask(page, 'getBalance')).toBe(20)
  expect(await ask(page, 'getWeather')).toHaveProperty('temperature')
  expect(await ask(page, 'getDeviceTimeZone')).toEqual({ displayName: '未设置', name: '', cityId: '-1' })

  const setting = { enable: true, cid: 1, name: '故障', type: 'fault' }
  // Two equal settings are stored as two entries. The change below goes by id, so just the first
  // is turned off and the second stays on.
  await ask(page, 'setDeviceNoticeSettingBatch', [setting, setting])
  const [{ id }] = (await ask(page, 'getDeviceNoticeSetting')).data
  await ask(page, 'updateDeviceNoticeSetting', { ...setting, id, enable: false })
  expect((await ask(page, 'getDeviceNoticeSetting')).data).toMatchObject([
    { enable: false },
    { enable: true },
  ])
  const { data: alarm } = await ask(page, 'fetchDeviceAlarmSetting')
  // The whole setting is sent back with one field changed, and the comparison shows that no other
  // field moved.
  await ask(page, 'updateDeviceAlarmSetting', { ...alarm, jgNotice: false })
  expect((await ask(page, 'fetchDeviceAlarmSetting')).data).toEqual({ ...alarm, jgNotice: false })

  expect(await ask(page, 'setDeviceContacts', { phones: ['1'] })).toMatchObject({ phones: ['1'] })
  expect(await ask(page, 'getDeviceContacts')).toMatchObject({ phones: ['1'] })
  // The answer is a refusal, yet the values are kept: getPreset returns level 3, with an empty
  // remark beside it.
  expect(await ask(page, 'setPreset', { level: 3 })).toEqual({ success: false, message: '暂不支持' })
  expect((await ask(page, 'getPreset')).data).toMatchObject({ level: 3, remark: '' })
  await ask(page, 'updateInfraRedConfig', { key: 'on' })
  // The configuration comes back as JSON text, not as an object.
  expect(JSON.parse((await ask(page, 'getInfraRedConfig')).data)).toEqual({ key: 'on' })

  const { data: made } = await ask(page, 'editScene', { name: '睡前', remark: '{"icon":"shuijue"}' })
  await ask(page, 'enableScene', made, false)
  const [scene] = (await ask(page, 'getScenes')).data
  expect(scene).toMatchObject({ name: '睡前', open: false, detail: { id: made.id } })
  // The app keeps a mark of its own in the remark, which also belongs to the panel. The panel's
  // icon has to survive beside it.
  expect(JSON.parse(scene.remark)).toEqual({ icon: 'shuijue', disableInList: true })
  await ask(page, 'deleteScene', { ...made, type: 'auto' })
  expect((await ask(page, 'getScenes')).data).toEqual([])
})
