/*
 * Builds, changes and deletes scenes in the app's editor, then checks the result in the sandbox:
 * on the appliances' points, the stored scenes or the recorded requests. Small helpers add steps
 * and drag them by mouse or finger, and `order` reads the sequence that the user sees. Pauses and
 * timers are tested by moving the sandbox's clock, whereas time limits of the app itself need the
 * browser's clock. Errors are queued in `faults`, often with `times: 1`, so that the same tap can
 * succeed at the second attempt.
 */
import type { Page } from '@playwright/test'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, drag, expect, openScenes, pick, pickWorkingDays, seeBanner, tap, test } from './app.ts'

const MAKER = '小满的冲奶机'
const CABINET = '奶瓶消毒柜'

const steps = (page: Page) => page.getByTestId('RESULT_ITEM')
/**
 * Sorts the rows by their place on the screen, which during a drag can differ from their order in
 * the document. Two characters are enough to tell the steps apart: 小满的冲奶机 becomes 小满, and 奶瓶消毒柜
 * becomes 奶瓶.
 */
const order = (page: Page) =>
  steps(page).evaluateAll((rows) =>
    rows
      .toSorted((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
      .map((row) => row.textContent?.slice(0, 2)),
  )

/** A button of the page on top: those below are hidden from screen readers, and have no names. */
const button = (page: Page, name: string) => page.getByRole('button', { name })

/**
 * Needs the page that offers the appliances to be open already, and takes the appliance first,
 * then one of its tasks.
 */
async function addStep(page: Page, of: string, task: string) {
  await button(page, of).click()
  await button(page, task).click()
}

/** The way from the handle of a step to its place so many rows further down. */
async function wayOf(page: Page, from: number, rows: number) {
  const handle = page.getByTestId('RESULT_HANDLE').nth(from)
  // Hovering scrolls the handle into view, so it has to come before measuring, or the coordinates
  // could lie outside the window.
  await handle.hover()
  const { x, y, width, height } = (await handle.boundingBox())!
  // Counts a row as the handle's height plus a gap of 4 pixels. With a handle at 100 that is 56
  // high, two rows lead from 128 to 128 + 2 × 60 = 248.
  const to = y + height / 2 + rows * (height + 4)
  return { x: x + width / 2, from: y + height / 2, to }
}

/** Drags a step, and lets go once the other steps have made room. */
async function dragByMouse(page: Page, at: number, rows: number, wanted: string[]) {
  const { x, from, to } = await wayOf(page, at, rows)
  await page.mouse.move(x, from)
  await page.mouse.down()
  // The step is picked up a frame later, for which a hand is always slow enough.
  await page.waitForTimeout(100)
  // Each attempt goes one pixel further down, so the page keeps getting movements while the other
  // steps make room, even if the first one came too early.
  let y = to
  await expect
    .poll(async () => {
      await page.mouse.move(x, y++, { steps: 10 })
      return order(page)
    })
    .toEqual(wanted)
  // The button is released only after the wanted order has been seen; released sooner, the step
  // could land in another place.
  await page.mouse.up()
}

async function dragByFinger(page: Page, at: number, rows: number, wanted: string[]) {
  const { x, from, to } = await wayOf(page, at, rows)
  // `drag` leaves the finger on the screen and returns the function that lifts it, so the order
  // can be checked in between.
  const lift = await drag(page, x, from, to)
  await expect.poll(() => order(page)).toEqual(wanted)
  await lift()
}

test('two appliances and a pause are put in order, shown on the home and run with one tap', async ({
  page,
  sandbox,
}) => {
  await openScenes(page, sandbox)
  await page.getByTestId('ADD_SCENES').click()
  await page.getByTestId('COMPLETE_MANUALLY').click()
  await addStep(page, MAKER, '开机')
  await page.getByTestId('RESULT_ADD').click()
  await page.getByTestId('DELAY').last().click()
  // Accepts the pause as the picker suggests it; the 61 seconds further down must cover it.
  await page.getByTestId('OK').click()
  await page.getByTestId('RESULT_ADD').click()
  await addStep(page, CABINET, '开机')
  await expect.poll(() => order(page)).toEqual(['小满', '延时', '奶瓶'])

  // The first step moves down by two places, then the pause, now the first, by one. This gives
  // cabinet, pause, maker: an order in which the pause separates the two appliances.
  await dragByMouse(page, 0, 2, ['延时', '奶瓶', '小满'])
  await dragByFinger(page, 0, 1, ['奶瓶', '延时', '小满'])
  // Looks again after the finger has been lifted, since the steps could still jump back then.
  await expect.poll(() => order(page)).toEqual(['奶瓶', '延时', '小满'])

  // Without a name the save is refused, and the steps must survive it, as they are saved further
  // down.
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '名称不能为空')
  await page.getByTestId('SCENE_NAME_INPUT').fill('夜奶')
  await page.getByTestId('COLLECT_SWITCH_OFF').click()
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '添加成功')
  await expect(page.getByTestId('MANUAL_SCENE_夜奶')).toBeVisible()

  await page.goBack()
  await expect(page).toHaveURL(/Developer/)
  await page.goBack()
  const { appliance: maker, all } = applianceOf(sandbox, models.makerN75)
  const { appliance: cabinet } = applianceOf(sandbox, models.steriliserH86)
  // The maker must be off before the run, or its switch couldn't show whether the pause was kept.
  all.set(maker, { switch: false })
  await page.getByTestId('SCENE_ITEM_夜奶').click()
  await seeBanner(page, '执行成功')
  // Read at once, without polling: the cabinet comes before the pause and is on, the maker comes
  // after it and must still be off.
  expect([cabinet.points.switch, maker.points.switch]).toEqual([true, false])
  sandbox.world.setClock(sandbox.world.now() + 61_000)
  appliances(sandbox.world).clock.catchUp()
  expect(maker.points.switch).toBe(true)
})

test('water is heated to 45 ℃ at seven on working days', async ({ page, sandbox }) => {
  const { appliance: maker, all } = applianceOf(sandbox, models.makerN75)
  // One degree below the goal, so that a single tap on the button for more gives 45.
  all.set(maker, { switch: false, temp_set: 44 })
  await openScenes(page, sandbox)
  await page.getByTestId('ADD_SCENES').click()
  await page.getByTestId('TIMER').click()
  await pick(page, 1, '7', 'PICKER_ITEM')
  await page.getByTestId('REPEAT').click()
  await pickWorkingDays(page)
  // Two pages with an OK button lie on top of each other: this one confirms the days, the next one
  // the time.
  await page.getByTestId('OK').last().click()
  await expect(page.getByTestId('REPEAT')).toContainText('工作日')
  await page.getByTestId('OK').last().click()
  await addStep(page, MAKER, '备好温水')
  await button(page, '目标温度: 增加').click()
  await page.getByTestId('OK').last().click()
  await expect(page.getByTestId('CONDITION_ITEM')).toContainText('工作日 07:00')
  await expect(steps(page)).toContainText('备好温水')
  await page.getByTestId('SCENE_NAME_INPUT').fill('早安')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '添加成功')
  await expect(page.getByTestId('AUTO_SCENE_早安')).toBeVisible()

  // Moves the clock and lets the sandbox do what is due. The checks after it don't poll, so the
  // work must be done when this returns.
  const setClock = (time: number) => {
    sandbox.world.setClock(time)
    appliances(sandbox.world).clock.catchUp()
  }
  const MINUTE = 60_000
  const DAY = 24 * 60 * MINUTE
  // The home is at UTC+8, and 1 January 1970 was a Thursday.
  const firstMonday = 4 * DAY - 60 * MINUTE
  // Rounds up to whole weeks, to a Monday at seven that is at least a day ahead. On a Sunday at
  // 08:00 the next morning is just 23 hours away, so the Monday a week later is taken.
  const seven = firstMonday + Math.ceil((sandbox.world.now() + DAY - firstMonday) / (7 * DAY)) * 7 * DAY
  // Until Saturday the scene may run: this flow can start on any day of the week.
  setClock(seven - 2 * DAY)
  // Undoes what a run on a working day may have changed on the way, so the checks for the weekend
  // start from a known state.
  all.set(maker, { switch: false, temp_set: 44 })
  // Sunday at 07:01 and Monday at 06:59: the first would show a run on a day off, the second a run
  // that comes too early.
  for (const time of [seven - DAY + MINUTE, seven - MINUTE]) {
    setClock(time)
    expect(maker.points).toMatchObject({ switch: false, temp_set: 44 })
  }
  setClock(seven + 1000)
  expect(maker.points).toMatchObject({ switch: true, temp_set: 45 })
  // Half an hour later the water itself must have reached 45, not just the setting.
  setClock(seven + 30 * MINUTE)
  expect(maker.points.temp_current).toBe(45)
})

test('an appliance lists its own scenes; a switch that the server refuses goes back', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  const home = homes(sandbox.world).get(1)!
  const auto = { homeId: 1, remark: '', open: true, also: false }
  // One action for each appliance in the sandbox, so that 天亮 belongs to whichever appliance the
  // page shows. The index serves as the place in the order.
  const actions = [...appliances(sandbox.world).all.values()].map(({ sno, productKey }, sort) => {
    const cmds = [{ attrs: '{"switch":true}', productKey }]
    return {
      type: 'control' as const,
      delay: 0,
      sort,
      controlDevice: { controlType: 'device' as const, groupOrSno: sno, cmds, remark: '' },
    }
  })
  // 下雨 has no action and so belongs to no appliance: it must appear among the scenes of the home,
  // but not among those of one appliance.
  home.autoScenes.push(
    { ...auto, id: homes(sandbox.world).newId(), name: '天亮', actions },
    { ...auto, id: homes(sandbox.world).newId(), name: '下雨', actions: [] },
  )
  await openScenes(page, sandbox)
  // Proves that the app does list 下雨 for the home; otherwise its absence below could simply mean
  // that it wasn't loaded.
  await expect(page.getByTestId('AUTO_SCENE_下雨')).toBeVisible()
  await page.goBack()
  await page.getByTestId('Scenes: one appliance').click()
  const row = page.getByTestId('AUTO_SCENE_天亮')
  await expect(row).toBeVisible()
  await expect(page.getByTestId('AUTO_SCENE_下雨')).toHaveCount(0)

  faults.push({ path: '/open', code: 500, times: 1 })
  await page.getByTestId('SWITCH_ON').click()
  // Waits until the fault has been used up. Before that, the switch could still look on because
  // the refusal hadn't come yet.
  await expect.poll(() => faults.filter(({ times }) => times)).toHaveLength(0)
  await expect(page.getByTestId('SWITCH_ON')).toBeVisible()
  await page.getByTestId('SWITCH_ON').click()
  await expect(page.getByTestId('SWITCH_OFF')).toBeVisible()
  // Index 0 is 天亮 as long as the home had no automatic scene before the two were added.
  await expect.poll(() => home.autoScenes[0].open).toBe(false)
})

test('the list stays while a scene or the panels of its appliances can’t be loaded', async ({
  page,
  sandbox,
}) => {
  await page.clock.install()
  // The handler neither answers nor aborts, so these requests hang and just a time limit in the
  // app can end the wait.
  await page.route('**/templates/**', () => {})
  await openScenes(page, sandbox)
  const scene = page.getByTestId('OPEN_SCENE_一起出门')
  ordersOf(sandbox.world).faults.push({ path: 'manual_scenes/', code: 500, times: 1 })
  await scene.click()
  await seeBanner(page, '加载数据失败，请重试')
  // Starts listening before the tap, as the request could otherwise be gone before anybody waits
  // for it. The clock may jump only once the request is out.
  const panels = page.waitForRequest('**/templates/**')
  await scene.click()
  await panels
  await page.clock.fastForward(10_000)
  await seeBanner(page, '加载数据失败，请重试')
  await expect(page).toHaveURL(/ScenesScreen/)

  // Who goes back meanwhile isn't followed by the scene.
  await scene.click()
  await page.getByRole('button', { name: '返回' }).click()
  await page.clock.fastForward(10_000)
  await expect(page).toHaveURL(/Developer/)
  await page.unrouteAll()
})

test('changes last until they are saved or given up; a refused save loses nothing, and one tap deletes once', async ({
  page,
  sandbox,
}) => {
  const { calls, faults } = ordersOf(sandbox.world)
  const back = page.getByRole('button', { name: '返回' })
  // Searches the sandbox anew at each call, so it sees the scene as last saved, and gives
  // undefined if there is none of this name.
  const shown = () =>
    homes(sandbox.world)
      .get(1)!
      .scenes.find(({ name }) => name === '一起出门')
  await openScenes(page, sandbox)
  await page.getByTestId('OPEN_SCENE_一起出门').click()
  await expect(steps(page)).toHaveCount(3)
  await page.getByTestId('RESULT_ADD').click()
  await button(page, '延时').click()
  // The first step back leaves the picker of the pause, the second the choice of steps. The editor
  // must still be open then, with its three steps.
  await back.click()
  await back.click()
  await expect(steps(page)).toHaveCount(3)
  await expect(page.getByTestId('DELETE')).toBeVisible()

  // Deleting a step moves the next one under the finger: the second tap of a double tap must not delete that, too.
  await tap(page, page.getByTestId('RESULT_DELETE').nth(1), { rest: 40, times: 2 })
  await back.click()
  // Going back with changes raises a question; 取消 stays in the editor and keeps them.
  await button(page, '取消').click()
  // The middle one of three steps is gone. Had the second tap counted too, just one would be left.
  await expect.poll(() => order(page)).toEqual(['小满', '夜里'])
  faults.push({ path: 'manual_scenes/', code: 500, times: 1 })
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '编辑失败，请重试')
  // The refused save has changed nothing on the server, while the editor still holds its two steps
  // for the next attempt.
  expect(shown()?.actions).toHaveLength(3)
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '修改成功')
  expect(shown()?.actions).toHaveLength(2)

  await page.getByTestId('OPEN_SCENE_一起出门').click()
  await page.getByTestId('SCENE_NAME_INPUT').fill('散步')
  await back.click()
  // This time the question is answered with 确定: the new name is dropped, and the scene is listed
  // under its old one.
  await button(page, '确定').click()
  await expect(page.getByTestId('MANUAL_SCENE_一起出门')).toBeVisible()
  await page.getByTestId('OPEN_SCENE_一起出门').click()
  await page.getByTestId('DELETE').dblclick()
  await expect(page.getByTestId('MANUAL_SCENE_一起出门')).toHaveCount(0)
  await expect(page.getByTestId('MANUAL_SCENE_小满晚安')).toBeVisible()
  // Counts the requests themselves, because a second deletion wouldn't show in the list.
  expect(calls.filter(({ method }) => method === 'DELETE')).toHaveLength(1)
})
