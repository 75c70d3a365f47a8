/*
 * Checks that times set in winter keep their hour on the wall after the change to summer time in
 * Berlin, on 28 March 2027. A scene is put into the sandbox directly, a timer is added through the
 * app, and the quiet hours are the account's own. The app is then started again after the change,
 * and the appliance's clock is moved through the Monday that follows. The sandbox and the page
 * each have a clock, and both have to be set to the same moment.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { notices } from '../sandbox/resources/notices.ts'
import { applianceOf, card, expect, openHome, test } from './app.ts'

test.use({ timezoneId: 'Europe/Berlin' })

/** Starts the app with its phone and all servers set to this time. */
async function startAt(page: Page, { world, address }: Parameters<typeof openHome>[1], time: string) {
  // The sandbox's clock goes first, as the page takes its time from it.
  world.setClock(Date.parse(time))
  await page.clock.setSystemTime(world.now())
  await page.goto(address)
}

test('timed scenes, timers and quiet hours keep their hour when the clocks are put forward', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: warmer } = applianceOf(sandbox, models.warmerW60)
  sandbox.world.setClock(Date.parse('2027-03-27T12:00+01:00'))
  const home = homes(sandbox.world).of('1001')[0]
  const controlDevice = {
    controlType: 'device',
    groupOrSno: warmer.sno,
    remark: '{}',
    cmds: [{ attrs: '{"temp_set":60}', productKey: warmer.productKey }],
  }
  // Eight o'clock at offset +1. If `zone` stayed 1, that moment would be 07:00 UTC, which is 09:00
  // on a summer clock: an hour late.
  const timing = { id: 1, time: '08:00', repeat: ['mon'], remark: '', zone: 1 }
  home.autoScenes.push({
    id: 900,
    homeId: home.id,
    name: '早',
    remark: '{}',
    open: true,
    also: false,
    actions: [{ sort: 0, delay: 0, type: 'control', controlDevice }],
    conditionTiming: [timing],
  } as never)
  await page.clock.install({ time: sandbox.world.now() })
  await openHome(page, sandbox)
  await card(page, '夜里的暖奶器').click()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('定时').click()
  await page.getByTestId('添加定时').click()
  await page.getByTestId('周一').click()
  await page.getByTestId('保存').click()
  await expect(page.getByRole('switch', { name: '07:00 的定时' })).toBeVisible()
  const quiet = () => notices(sandbox.world).settingOf('1001').zone
  // The old offset has to have arrived before the clocks change, or the 2 expected later would
  // prove nothing.
  await expect.poll(quiet).toBe(1)

  // The first start in summer time has to bring both the quiet hours and the scene from offset 1
  // to 2.
  await startAt(page, sandbox, '2027-03-28T12:00+02:00')
  await expect.poll(quiet).toBe(2)
  await expect.poll(() => (home.autoScenes.at(-1) as any).conditionTiming[0].zone).toBe(2)
  await card(page, '夜里的暖奶器').click()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('定时').click()
  await expect(page.getByRole('switch', { name: '07:00 的定时' })).toBeVisible()

  // Moves the sandbox to a time on Monday, lets the appliances catch up on what is due, and reads
  // the warmer. The calls have to run from early to late, since each one builds on the state the
  // former left.
  const at = (time: string) => {
    sandbox.world.setClock(Date.parse(`2027-03-29T${time}+02:00`))
    all.clock.catchUp()
    return [warmer.points.switch, warmer.points.temp_set]
  }
  // At 06:59 nothing has happened, at 07:01 the timer has switched the warmer on, and at 08:01 the
  // scene has raised it from 45 to 60. An hour's delay would leave it off at 07:01.
  expect([at('06:59'), at('07:01'), at('08:01')]).toEqual([
    [false, 45],
    [true, 45],
    [true, 60],
  ])
})
