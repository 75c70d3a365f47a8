// How quick scenes are: a long list of them opens, and one step of many is dragged.
import { setTimeout as wait } from 'node:timers/promises'
import { homes } from '../../../sandbox/homes.ts'
import { atHome, inStartedApps, ownHomes, withApp } from '../app.mjs'
import { framesInTime, middle, opening, show } from '../measure.mjs'

const SCENES = 100
const STEPS = 30
const ROUNDS = 2

/** Fills the first home up to so many scenes; the last one has many steps. */
function addScenes(world, home) {
  const [{ actions: steps }] = home.scenes
  for (let i = home.scenes.length; i < SCENES; i++) {
    const count = i === SCENES - 1 ? STEPS : 1
    const actions = Array.from({ length: count }, (_, sort) => ({
      ...structuredClone(steps[0]),
      id: homes(world).newId(),
      delay: 0,
      sort,
    }))
    home.scenes.push({
      id: homes(world).newId(),
      homeId: home.id,
      name: `场景${i}`,
      remark: '{"icon":"xizao"}',
      actions,
    })
  }
}

const list = (page) => page.getByTestId('Scenes: whole home')

/** Takes a step by its handle and moves it up and down, to the edges of the page as well. */
async function dragStep(page) {
  await page.getByTestId(`OPEN_SCENE_场景${SCENES - 1}`).click()
  const handle = page.getByTestId('RESULT_HANDLE').nth(2)
  await handle.waitFor()
  await wait(1500)
  const { x, y, width, height } = await handle.boundingBox()
  const at = [x + width / 2, y + height / 2]
  await page.mouse.move(...at)
  await page.mouse.down()
  await wait(500)
  let isOver = false
  const frames = framesInTime(page).finally(() => {
    isOver = true
  })
  for (let i = 0; !isOver; i++) {
    await page.mouse.move(at[0], 450 + 330 * Math.sin(i / 40))
    await wait(16)
  }
  await page.mouse.up()
  return frames
}

await withApp(async (app) => {
  addScenes(app.sandbox.world, ownHomes(app)[0])
  const page = await atHome(app)
  const openWays = (one) => one.goto(`${app.sandbox.address}/Developer`)
  const openList = async (one) => (await opening(one, list(one), '[data-testid^=MANUAL_SCENE_]')).took
  const times = await inStartedApps(app, ROUNDS, openList, openWays)
  show(`open a list of ${SCENES} scenes (most 100)`, middle(times), 'ms')
  await openWays(page)
  await list(page).tap()
  show(`frames in time, dragging one of ${STEPS} steps (least 95)`, await dragStep(page), '%')
})
