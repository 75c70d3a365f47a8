/*
 * Stores the scenes of homes and gets them to run. keep registers the routes for reading, adding,
 * changing and deleting, once for manual and once for automatic scenes, and returns its lookup, on
 * which the execute and open routes build. Bodies pass through withIds before they are stored. An
 * automatic scene is handed to sceneRuns whenever it is added, changed, opened or closed; a manual
 * one starts when execute is called. Favorites refer to manual scenes by id, so deleting a scene
 * removes its favorites too.
 */
import type {
  AutoSceneBody,
  ConditionList,
  ManualSceneBody,
  SceneAction,
} from '../../src/services/rest/scenes.ts'
import { type Home, homes } from '../homes.ts'
import { type Call, caller, FORBIDDEN, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import { sceneRuns } from '../sceneRuns.ts'
import type { World } from '../world.ts'

const NO_SUCH_SCENE = 1400001

type Fields = Record<string, any>

/** The scene in a call's body; steps, commands and conditions without an id get one. */
function withIds(world: World, { id: _id, ...body }: Fields) {
  // An id that is already there stays, so steps keep theirs when a scene is edited; a missing or
  // null id is replaced by a new one.
  const withId = (entry: Fields) => ({ ...entry, id: entry.id ?? homes(world).newId() })
  const lists: Record<ConditionList | 'actions', (entry: any) => Fields> = {
    actions: ({ controlDevice, ...action }: Fields) => ({
      ...withId(action),
      ...(controlDevice && {
        controlDevice: { ...withId(controlDevice), cmds: controlDevice.cmds.map(withId) },
      }),
    }),
    conditionTiming: withId,
    conditionWeather: withId,
    conditionDeviceReport: withId,
    // The app sends this id as conditionId, and it is stored as id. An id in the entry itself
    // would win, because the entry is spread after it.
    conditionEnclosure: ({ conditionId: id, ...entry }: Fields) => withId({ id, ...entry }),
  }
  // Lists that the body lacks are left out of the result, so a change without actions keeps the
  // stored actions.
  const numbered = Object.entries(lists)
    .filter(([name]) => body[name])
    .map(([name, read]) => [name, body[name].map(read)])
  return { ...body, ...Object.fromEntries(numbered) }
}

/**
 * The groupOrSno of an action is compared as text, so 12 matches '12'. An automatic scene also
 * counts when the appliance is in one of its report conditions.
 */
const takesPart = ({ actions, ...scene }: ManualSceneBody | AutoSceneBody, groupOrSno: string) =>
  actions?.some(({ controlDevice }: SceneAction) => String(controlDevice?.groupOrSno) === groupOrSno) ||
  ('conditionDeviceReport' in scene && scene.conditionDeviceReport?.some(({ sno }) => sno === groupOrSno))

/** Manual scenes, automatic ones, and those that a home shows on its first page. */
export const scenes: Resource = (app, world) => {
  const HOMES = '/aep/app/smartHome/homes'
  const find = (c: Call, need?: 'own') =>
    homes(world()).find(caller(c, world()).uid, c.req.param('homeId'), need)

  /** Reading, adding, changing and deleting the scenes of one kind. */
  function keep<K extends 'scenes' | 'autoScenes'>(
    path: string,
    kind: K,
    blank: object,
    begin: (scene: Home[K][number]) => void,
  ) {
    const findScene = (c: Call, need?: 'own') => {
      const home = find(c, need)
      const scene = home[kind].find(({ id }) => id === Number(c.req.param('sceneId'))) as Home[K][number]
      if (!scene) throw new Refusal(NO_SUCH_SCENE, '场景不存在')
      return { home, scene }
    }
    app.get(path, (c) => {
      // Home 0 stands for all homes of the caller; their scenes come in one list.
      if (c.req.param('homeId') !== '0') return ok(c, find(c)[kind])
      const all = homes(world()).of(caller(c, world()).uid)
      return ok(
        c,
        all.flatMap((home) => home[kind] as ManualSceneBody[]),
      )
    })
    app.post(path, async (c) => {
      const home = find(c, 'own')
      // The order of the parts matters: the body overrides the blank fields, and homeId and id
      // come last so that the body can't set them.
      const scene = {
        ...blank,
        ...withIds(world(), await readBody(c)),
        homeId: home.id,
        id: homes(world()).newId(),
      }
      home[kind].push(scene as any)
      begin(scene as any)
      return ok(c, { id: scene.id })
    })
    app.get(`${path}/:sceneId`, (c) => ok(c, findScene(c).scene))
    app.put(`${path}/:sceneId`, async (c) => {
      const { home, scene } = findScene(c, 'own')
      // The scene is changed in place: fields that the body leaves out stay, and so does the
      // scene's id, since withIds takes the id out of the body.
      Object.assign(scene, withIds(world(), await readBody(c)), { homeId: home.id })
      begin(scene)
      return ok(c, { id: scene.id })
    })
    app.delete(`${path}/:sceneId`, (c) => {
      const { home, scene } = findScene(c, 'own')
      Object.assign(home, { [kind]: home[kind].filter((other) => other !== scene) })
      home.favorites = home.favorites.filter(({ sceneId }) => sceneId !== scene.id)
      return ok(c)
    })
    return findScene
  }

  const MANUAL = `${HOMES}/:homeId{\\d+}/manual_scenes`
  const findManual = keep(MANUAL, 'scenes', { name: '', remark: '' }, () => {})
  app.post(`${MANUAL}/:sceneId/execute`, (c) => {
    const { uid } = caller(c, world())
    const { home, scene } = findManual(c)
    const failure = sceneRuns(world()).start(home, scene, uid)
    return failure ? fail(c, failure.code, failure.message) : ok(c)
  })

  const AUTO = `${HOMES}/:homeId{\\d+}/auto_scenes`
  const begin = (scene: AutoSceneBody) => sceneRuns(world()).begin(scene)
  const findAuto = keep(AUTO, 'autoScenes', { open: true, also: false, name: '', remark: '' }, begin)
  app.post(`${AUTO}/:sceneId/open`, (c) => {
    const { scene } = findAuto(c, 'own')
    // Just the text 'true' opens the scene; any other value, or none, closes it. begin follows in
    // both cases, so it has to cope with closed scenes.
    scene.open = c.req.query('open') === 'true'
    begin(scene)
    return ok(c)
  })
  app.post('/aep/app/smartHome/auto_scenes/enclosure/list', async (c) => {
    const { uid } = caller(c, world())
    const homeIds: unknown[] = await readBody(c)
    // Starting from the caller's homes drops the ids of foreign ones. includes doesn't convert, so
    // '7' wouldn't match a home with the number 7.
    const own = homes(world())
      .of(uid)
      .filter(({ id }) => homeIds.includes(id))
    const waiting = own.flatMap(({ autoScenes }) => autoScenes.filter(({ open }) => open))
    return ok(
      c,
      waiting.flatMap(({ conditionEnclosure }) => conditionEnclosure ?? []),
    )
  })

  app.post(`${HOMES}/scenes/list`, async (c) => {
    const { uid } = caller(c, world())
    const { groupOrSno } = await readBody(c)
    // The type is put on copies, so this mark doesn't get into the stored automatic scenes.
    const all = homes(world())
      .of(uid)
      .flatMap(({ scenes, autoScenes }) => [
        ...scenes,
        ...autoScenes.map((scene) => ({ ...scene, type: 'auto' })),
      ])
    return ok(
      c,
      all.filter((scene) => takesPart(scene, String(groupOrSno))),
    )
  })

  app.post(`${HOMES}/:homeId{\\d+}/favorites`, async (c) => {
    const home = find(c, 'own')
    const { sceneId, type } = await readBody(c)
    if (!home.scenes.some(({ id }) => id === sceneId)) return fail(c, NO_SUCH_SCENE, '场景不存在')
    home.favorites.push({ id: homes(world()).newId(), homeId: home.id, type, sceneId })
    return ok(c)
  })
  app.delete(`${HOMES}/favorites/:id`, (c) => {
    const { uid } = caller(c, world())
    const id = Number(c.req.param('id'))
    const home = homes(world())
      .of(uid)
      .find(({ favorites }) => favorites.some((favorite) => favorite.id === id))
    // For an unknown favorite home is undefined, which gives the same refusal as a favorite in
    // somebody else's home.
    if (home?.owner !== uid) return fail(c, FORBIDDEN, '没有该家庭的权限')
    home.favorites = home.favorites.filter((favorite) => favorite.id !== id)
    return ok(c)
  })
}
