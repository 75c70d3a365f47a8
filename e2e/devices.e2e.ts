/*
 * Drives the app in a browser page against a sandbox of simulated servers and appliances, and
 * compares what the app shows and stores with what the appliances really do. The tests change
 * appliances, shares or planned faults from outside, then poll, because the changes reach the page
 * some time later. Promises hold answers back, so that a test can look at the app while a request
 * is still pending. A fault has to be pushed before the tap or reload that it is meant to hit.
 */
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { codes } from '../sandbox/resources/codes.ts'
import { shares } from '../sandbox/shares.ts'
import {
  applianceOf,
  card,
  expect,
  openHome,
  openTab,
  readStored,
  seeBanner,
  test,
  withPanel,
} from './app.ts'

test('the app follows appliances live, sends them commands, and shows the real state after a failed one', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await expect.poll(async () => (await readStored(page, 'deviceList')).data?.length).toBe(7)
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  // An appliance out of reach may have no entry.
  const reach = async () => (await readStored(page, 'deviceList')).bleCapacityMap[pump.id] ?? 0
  // Reads the app's own stored copy, not the pump. The optional steps give undefined while there
  // is no entry yet, which the polls simply take as "not there yet".
  const isOn = async () => (await readStored(page, 'deviceData')).data?.[pump.id]?.data.power_status

  // The first page connects what is in reach.
  await expect.poll(reach).toBe(4)
  // The last round has i = 99, which is odd, so a hundred quick changes end with the pump out of
  // reach. The app must settle on that final state, 0, and not on one from the middle of the
  // burst.
  for (let i = 0; i < 100; i++) all.setReachable(pump, i % 2 === 0)
  await expect.poll(reach).toBe(0)
  all.setReachable(pump, true)
  await expect.poll(reach).toBe(4)

  // The servers don't answer: only the pump itself can report the change.
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: '/aep/', silent: true })
  all.press(pump, 'power')
  await expect.poll(isOn).toBe(true)

  await card(page, '妈妈的吸奶器').click()
  await expect(page.getByText('准备好了')).toBeVisible()
  await page.getByTestId('关机').click()
  await expect.poll(isOn).toBe(false)
  expect(pump.points.power_status).toBe(false)

  const answer = Promise.withResolvers<void>()
  // Takes the place of the silent fault at index 0, so the servers answer again, except that this
  // command is refused once the promise resolves. Until then the app already shows the pump as on;
  // the refusal must bring it back to off.
  faults.splice(0, 1, { path: 'sdk/sendDp', code: 8201, until: answer.promise })
  await page.getByTestId('开机').click()
  await expect.poll(isOn).toBe(true)
  answer.resolve()
  await expect.poll(isOn).toBe(false)
})

test('the app goes on following appliances after the connection was lost several times', async ({
  page,
  sandbox,
}) => {
  // The clock has to be installed before the app starts, or the app's timers would be real ones
  // that fastForward can't move.
  await page.clock.install()
  await openHome(page, sandbox)
  const connectedIcons = page.getByTestId('home_icon_wifi_sel')
  await expect(connectedIcons).toHaveCount(4)
  await page.clock.fastForward(6000)
  // The servers don't answer: their next list of appliances would restore the connections, too.
  ordersOf(sandbox.world).faults.push({ path: '/aep/', silent: true })
  // Two losses, each followed by a second of real time in which the app can connect again. The
  // second one shows that following survives more than a single reconnection.
  for (const pause of [1000, 1000]) {
    sandbox.hangUp()
    await page.waitForTimeout(pause)
  }
  await expect(connectedIcons).toHaveCount(4)
  await expect(page.getByTestId('home_icon_wifi_loading')).toHaveCount(0)
})

test('the next account on the phone sees none of the former account’s appliances', async ({
  page,
  sandbox,
}) => {
  const names = async () =>
    (await readStored(page, 'deviceList')).data?.map(({ name }: { name: string }) => name)
  await openHome(page, sandbox)
  await expect.poll(names).toContain('妈妈的吸奶器')
  // With this refusal the reload ends on the login page, and the stored list must become an empty
  // array. A missing list would give undefined and fail the comparison.
  ordersOf(sandbox.world).faults.push({ path: 'app/user/active', code: 526 })
  await page.reload()
  await expect(page).toHaveURL(/Login/)
  await expect.poll(names).toEqual([])

  // Empties the shared array in place. The refusal has no limit of times, so it would otherwise
  // meet the next account as well.
  ordersOf(sandbox.world).faults.length = 0
  const phone = '13900000009'
  await page.getByTestId('ACCOUNT').fill(phone)
  await page.getByTestId('CODE_BUTTON').click()
  await page.getByText('同意', { exact: true }).click()
  // The code exists only after the server has handled the request for it, and the line that fills
  // it in reads it without a check.
  await expect.poll(() => codes(sandbox.world).last(`+86${phone}`)).toBeTruthy()
  const countRequests = () =>
    ordersOf(sandbox.world).calls.filter(({ path }) => path.endsWith('v2/users/devices')).length
  // Counted before the code is filled in, so that the poll below waits for a list requested by the
  // new login and isn't satisfied by earlier requests.
  const before = countRequests()
  await page.getByTestId('CODE').fill(codes(sandbox.world).last(`+86${phone}`)!.code)
  await expect.poll(countRequests).toBeGreaterThan(before)
  // Leaves time for the answer to be stored. Without it, the check could pass on the list that was
  // emptied at the logout.
  await page.waitForTimeout(1000)
  expect(await names()).toEqual([])
  // Searches the whole store as text, so a remnant is found at any depth.
  expect(JSON.stringify(await readStored(page, 'deviceData'))).not.toContain('A4C138')
})

/** A panel with one button, which switches the appliance and shows the result. */
const PANEL = `({ default: ({ screenProps }) => {
  const { __quenmarSuperAppEnv__React: React, __quenmarSuperAppEnv__ReactNative: { Text } } = globalThis
  const [outcome, setOutcome] = React.useState('')
  const isOn = screenProps.deviceData.data?.switch === true
  const onPress = async () => {
    const [answer] = await screenProps.callService('sendCmdHaveRes', { switch: !isOn })
    setOutcome(answer ? (answer.success ? 'taken' : 'failed') : 'refused')
  }
  return React.createElement(Text, { onPress, testID: 'panel', style: { margin: 99 } }, isOn ? 'on' : 'off', ' ', outcome)
} })`

test('an appliance far away is controlled through the cloud, but not by people who may only look at it', async ({
  page,
  sandbox,
}) => {
  const { world } = sandbox
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN86pro)
  await withPanel(page, 'com.tavemi.8027w', PANEL)
  await openHome(page, sandbox)
  const button = page.getByTestId('panel')
  const open = () => card(page, '办公室的冲奶机').click()
  await open()
  await expect(button).toContainText('off')
  await button.click()
  await expect(button).toHaveText('on taken')
  expect(maker.points.switch).toBe(true)

  // The panel keeps its former outcome, so it now reads "off taken"; that is why only a part of
  // the text is compared here and while the next answer is pending.
  all.press(maker, 'power')
  await expect(button).toContainText('off')
  const { faults, calls } = ordersOf(world)
  const answer = Promise.withResolvers<void>()
  faults.push({ path: 'app/device/control', status: 500, until: answer.promise })
  await button.click()
  await expect(button).toContainText('on')
  answer.resolve()
  await seeBanner(page, '设备无响应')
  await expect(button).toHaveText('off failed')
  faults.length = 0

  const share = shares(world)
    .all()
    .find(({ appliance }) => appliance === maker)!
  shares(world).change(share, 1, share.expiresTime, '')
  await page.reload()
  // The panel may be opened only after the lowered role has reached the app's store, or the tap
  // would be judged by the former role.
  await expect.poll(async () => (await readStored(page, 'deviceShare')).receiveList[0].roleType).toBe(1)
  await open()
  await expect(button).toContainText('off')
  const before = calls.length
  await button.click()
  // The service gives back an empty list here, so the panel finds no answer and shows "refused",
  // unlike "failed", which needs an answer without success.
  await expect(button).toHaveText('off refused')
  // The list of calls keeps growing, so slicing it at the former length leaves just the requests
  // made since the tap. None of them may be a command: the app itself has to refuse.
  expect(calls.slice(before).filter(({ path }) => /control|sendDp/.test(path))).toEqual([])
})

test('a new name is saved after its dialog has closed, before the server has answered', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByText('设备管理').click()
  await page.getByTestId('CARD_妈妈的吸奶器').getByTestId('EDIT_NAME').click()
  const field = page.getByTestId('DEVICE_NAME_INPUT')
  await field.fill('晚上的吸奶器')
  const answer = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'v2/users/devices', until: answer.promise, times: 1 })
  await page.getByText('确定', { exact: true }).click()
  // The answer is still held back at this point, so the dialog must have closed without waiting
  // for it.
  await expect(field).toHaveCount(0)
  answer.resolve()
  await expect(page.getByTestId('CARD_晚上的吸奶器')).toBeVisible()
})
