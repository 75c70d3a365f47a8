/*
 * Offers panels the operations on the current home's scenes, along with its weather and the
 * navigation to scene screens. The home's id is read from `stores.homes.current` at the time of a
 * call. Switching and deleting go through `stores.scenes`, whereas reading, creating and replacing
 * call the REST functions directly. `editScene` prepares a scene and then hands it to `createAuto`
 * or `editAuto`.
 */
import { getSceneSupport } from '@/config/templateAccess'
import { getCurrentLocation } from '@/services/locationService'
import { navigation } from '@/services/navigation'
import { fieldsIn } from '@/services/request/readers'
import * as api from '@/services/rest/scenes'
import { rawWeather } from '@/services/rest/weather'
import { runScene } from '@/services/scenes/runScene'
import { beginScene, openScene } from '@/stores/scenes/openScene'
import type { Panel } from '.'

type Id = string | number

interface Scene {
  id: number
  /** "manual" or "auto" */
  type?: string
}

/** An automatic scene as the server takes it. */
interface SceneBody {
  id?: Id
  /** JSON text of an object. */
  remark?: string
  [field: string]: unknown
}

const NOT_SUPPORTED = { success: false, message: '暂不支持' }

/** The scenes of the current home, and the weather there. */
export const scenes = ({ service, stores }: Panel) => {
  const home = () => stores.homes.current
  /** The panel's device or group, as scenes refer to it. */
  const reference = () => {
    // A group wins over the device: with `groupID: 7` and a `sno` the result is id 7 of type
    // "group". Without either, the id is an empty string.
    const { groupID, sno = '' } = service._device
    return groupID ? ({ id: groupID as Id, type: 'group' } as const) : ({ id: sno, type: 'device' } as const)
  }
  const toggle = (id: Id, open: boolean) => stores.scenes.toggleAutoScenes(home(), Number(id), open)
  const createAuto = (body: SceneBody) => api.createAuto({ ...body, homeId: home() }, home())
  // `homeId` follows the spread, so a scene can't bring along another home's id; the path and the
  // body name the same home.
  const editAuto = (body: SceneBody) => api.replaceAuto({ ...body, homeId: home() }, home(), body.id ?? '')

  return {
    getSceneSupport,
    getScenes: () => api.rawAutoDetails(home()),
    getSceneDetail: ({ sceneID }: { sceneID: Id }) => api.rawAutoDetail(home(), sceneID),
    getDeviceScenes() {
      const { id, type } = reference()
      return api.rawScenesWithSno(id, type)
    },

    enableScene: ({ id }: Scene, open: boolean) => toggle(id, open),
    toggleCustomSceneTimer: toggle,

    executeScene: ({ id }: Scene) => runScene(home(), id),

    // A scene without a type is deleted as a manual one. `toUpperCase` accepts "auto" as well as
    // "AUTO".
    deleteScene: ({ id, type = '' }: Scene) =>
      stores.scenes.deleteScenes(home(), id, type.toUpperCase() === 'AUTO' ? 'AUTO' : 'MANUAL'),
    deleteAutoScenesTemplates: (id: Id) => api.deleteAutoScenes(home(), id),

    createAuto,
    editAuto,

    /** Saves a scene that was made in the panel, marked by `disableInList`. The app's own lists ignore the mark. */
    editScene(scene: SceneBody) {
      const { rootDeviceId } = service._device
      // Looks up the gateway because `gwPk` needs its product key. If the list doesn't contain it,
      // the scene is sent with `gateway` alone.
      const gateway = rootDeviceId && stores.deviceList.data.find(({ did }) => did === rootDeviceId)
      // The order matters: the new `remark` must follow `...scene` to replace the old text.
      // '{"icon":3}' becomes '{"icon":3,"disableInList":true}', while a remark that isn't JSON,
      // such as 'text', leaves just the mark.
      const body = {
        ...scene,
        remark: JSON.stringify({ ...fieldsIn(scene.remark), disableInList: true }),
        ...(rootDeviceId && { gateway: rootDeviceId }),
        ...(gateway && { gwPk: gateway.productKey }),
      }
      return scene.id ? editAuto(body) : createAuto(body)
    },

    goToAddScene() {
      beginScene(stores.scenes)
    },
    goToDeviceScenes() {
      // For a group, the screen's `sno` parameter carries the group's id, so `type` has to go with
      // it.
      const { id, type } = reference()
      navigation.navigate('ScenesScreen', { sno: id, type })
    },
    // A missing type counts as automatic here, the opposite of `deleteScene`.
    goToSceneDetail: ({ id, type }: Scene) =>
      openScene(stores, id, { isAuto: type !== 'manual', from: 'deviceTemplates' }),

    addSceneBinding: () => NOT_SUPPORTED,
    deleteSceneBinding: ({ IDs }: { sceneID?: Id; IDs?: Id[] }) =>
      IDs ? NOT_SUPPORTED : { success: false, message: '不支持改方法' },
    favorite() {},
    selectSwitch(callback: unknown) {
      navigation.open('SelectSwitch', { callback })
    },

    /** The weather at the home; an empty object if the weather or the place is unknown. */
    async getWeather() {
      let place: { latitude?: number; longitude?: number } = stores.homes.curHome
      // Compares with null because 0 is a valid latitude and longitude. The phone's location is
      // requested only if the home lacks one of the two.
      if (place.latitude == null || place.longitude == null) {
        place = (await getCurrentLocation(true)).data ?? place
      }
      const { latitude, longitude } = place
      if (latitude == null || longitude == null) return {}
      const answer = await rawWeather({ latitude, longitude, coordinateSystem: 'WGS84' })
      return (answer.success && answer.data) || {}
    },
  }
}
