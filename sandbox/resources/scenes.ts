import { control } from '../appliances/appliances.ts'
import { type Home, homes } from '../homes.ts'
import { type Call, caller, FORBIDDEN, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { notices } from './notices.ts'

const NO_SUCH_SCENE = 1400001

/** The appliances behind a serial number or a group's id. */
function targets(world: World, home: Home, groupOrSno: string) {
  const group = home.rooms.flatMap(({ groups }) => groups).find(({ id }) => String(id) === groupOrSno)
  const snos = group?.snos ?? [groupOrSno]
  return homes(world)
    .contents(home)
    .filter(({ sno }) => snos.includes(sno))
}

/** Scenes that people start by hand, and those that a home shows on its first page. */
export const scenes: Resource = (app, world) => {
  const HOME = '/aep/app/smartHome/homes/:homeId{\\d+}'
  const find = (c: Call, need?: 'own') =>
    homes(world()).find(caller(c, world()).uid, c.req.param('homeId'), need)
  const findScene = (c: Call) => {
    const home = find(c)
    const scene = home.scenes.find(({ id }) => id === Number(c.req.param('sceneId')))
    if (!scene) throw new Refusal(NO_SUCH_SCENE, '场景不存在')
    return { home, scene }
  }

  app.get(`${HOME}/manual_scenes`, (c) => {
    const { uid } = caller(c, world())
    if (c.req.param('homeId') !== '0') return ok(c, find(c).scenes)
    return ok(
      c,
      homes(world())
        .of(uid)
        .flatMap((home) => home.scenes),
    )
  })
  app.get(`${HOME}/manual_scenes/:sceneId`, (c) => ok(c, findScene(c).scene))

  app.post(`${HOME}/manual_scenes/:sceneId/execute`, (c) => {
    const { uid } = caller(c, world())
    const { home, scene } = findScene(c)
    let failure: Refusal | undefined
    for (const { controlDevice } of scene.actions ?? []) {
      const attrs = JSON.parse(controlDevice?.cmds[0].attrs ?? '{}')
      for (const { productKey, mac } of targets(world(), home, controlDevice?.groupOrSno ?? '')) {
        try {
          control(world(), home.owner, productKey, mac, attrs)
        } catch (error) {
          if (!(error instanceof Refusal)) throw error
          // The others still take part.
          failure = error
        }
      }
    }
    notices(world()).add(uid, {
      title: scene.name,
      sceneId: scene.id,
      noticeType: 2,
      extData: JSON.stringify({ msgResult: !failure }),
      read: true,
    })
    return failure ? fail(c, failure.code, failure.message) : ok(c)
  })

  const AUTO = `${HOME}/auto_scenes`
  const findAuto = (c: Call, need?: 'own') => {
    const home = find(c, need)
    const scene = home.autoScenes.find(({ id }) => id === Number(c.req.param('sceneId')))
    if (!scene) throw new Refusal(NO_SUCH_SCENE, '场景不存在')
    return { home, scene }
  }
  app.get(AUTO, (c) => ok(c, find(c).autoScenes))
  app.post(AUTO, async (c) => {
    const home = find(c, 'own')
    const id = homes(world()).newId()
    home.autoScenes.push({ open: true, also: false, name: '', remark: '', ...(await readBody(c)), id })
    return ok(c, { id })
  })
  app.get(`${AUTO}/:sceneId`, (c) => ok(c, findAuto(c).scene))
  app.put(`${AUTO}/:sceneId`, async (c) => {
    const { scene } = findAuto(c, 'own')
    Object.assign(scene, await readBody(c), { id: scene.id })
    return ok(c, { id: scene.id })
  })
  app.delete(`${AUTO}/:sceneId`, (c) => {
    const { home, scene } = findAuto(c, 'own')
    home.autoScenes = home.autoScenes.filter((other) => other !== scene)
    return ok(c)
  })
  app.post(`${AUTO}/:sceneId/open`, (c) => {
    findAuto(c, 'own').scene.open = c.req.query('open') === 'true'
    return ok(c)
  })

  app.post('/aep/app/smartHome/homes/scenes/list', async (c) => {
    const { uid } = caller(c, world())
    const { groupOrSno } = await readBody(c)
    const all = homes(world())
      .of(uid)
      .flatMap(({ scenes, autoScenes }) => [
        ...scenes,
        ...autoScenes.map((scene) => ({ ...scene, type: 'auto' })),
      ])
    return ok(
      c,
      all.filter(({ actions }) =>
        actions?.some(({ controlDevice }) => controlDevice?.groupOrSno === String(groupOrSno)),
      ),
    )
  })

  app.post(`${HOME}/favorites`, async (c) => {
    const home = find(c, 'own')
    const { sceneId, type } = await readBody(c)
    if (!home.scenes.some(({ id }) => id === sceneId)) return fail(c, NO_SUCH_SCENE, '场景不存在')
    home.favorites.push({ id: homes(world()).newId(), homeId: home.id, type, sceneId })
    return ok(c)
  })
  app.delete('/aep/app/smartHome/homes/favorites/:id', (c) => {
    const { uid } = caller(c, world())
    const id = Number(c.req.param('id'))
    const home = homes(world())
      .of(uid)
      .find(({ favorites }) => favorites.some((favorite) => favorite.id === id))
    if (home?.owner !== uid) return fail(c, FORBIDDEN, '没有该家庭的权限')
    home.favorites = home.favorites.filter((favorite) => favorite.id !== id)
    return ok(c)
  })
}
