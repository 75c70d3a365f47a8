/*
 * Turns the plain description of a family into homes in the sandbox's world. The appliances must
 * exist already, as scenes and rooms refer to them by MAC. All homes are built first, with people,
 * contacts and scenes; then each appliance is placed into the room of its owner's home that has
 * the given name. `action` and `taskOf` give scene steps the form that the app saves.
 */
import type { SceneAction } from '../../src/services/rest/scenes.ts'
import type { Appliance } from '../appliances/appliance.ts'
import { appliances } from '../appliances/appliances.ts'
import { registry } from '../appliances/registry.ts'
import type { Homes } from '../homes.ts'
import type { World } from '../world.ts'
import type { Family, FamilyHome } from './family.ts'

type Points = Record<string, unknown>

/** The task that these values mean in the app's scene editor, in which a family's scenes can be opened, too. */
function taskOf({ temp_set, work_mode, night_mode, mute, switch: isOn }: Points) {
  // The order decides when several values are set: `switch: true` with `temp_set: 50` is a target
  // temperature, not a turning on.
  if (temp_set) return { taskType: 'target', dataType: 'Number' }
  // Compared with undefined because 0 counts as a work mode, too.
  if (work_mode !== undefined) return { taskType: 'programme', dataType: 'Enumeration' }
  const taskType = night_mode ? 'night' : mute ? 'mute' : isOn ? 'turnOn' : 'turnOff'
  return { taskType, dataType: 'Boolean' }
}

/**
 * The position in the scene gives both the order and the ids, which start at 1 and repeat in other
 * scenes.
 */
const action = ({ sno, productKey }: Appliance, attrs: Points, sort: number): SceneAction => ({
  type: 'control',
  id: sort + 1,
  sort,
  delay: 0,
  controlDevice: {
    id: sort + 1,
    controlType: 'device',
    groupOrSno: sno,
    cmds: [{ id: sort + 1, attrs: JSON.stringify(attrs), productKey }],
    remark: JSON.stringify(taskOf(attrs)),
  },
})

/** Gives a family its homes, with its appliances in their rooms. */
export function addHomes(homes: Homes, world: World, family: Family) {
  const all = [...appliances(world).all.values()]
  // A scene that names an unknown MAC fails while its action is built.
  const byMac = (mac: string) => all.find((entry) => entry.mac === mac)!

  const build = ({ owner, rooms, others = {}, scenes = [], contacts = [], ...fields }: FamilyHome) => {
    const home = homes.add(owner, fields, rooms)
    for (const [uid, remark] of Object.entries(others)) home.people.set(uid, { remark })
    for (const contact of contacts) home.contacts.push({ ...contact, id: homes.newId(), homeId: home.id })
    for (const { name, icon, steps, shown } of scenes) {
      // One id serves for the scene and for its favourite, which finds the scene by it.
      const id = homes.newId()
      const actions = Object.entries(steps).map(([mac, attrs], sort) => action(byMac(mac), attrs, sort))
      home.scenes.push({ id, name, remark: JSON.stringify({ icon }), homeId: home.id, actions })
      if (shown) home.favorites.push({ id: homes.newId(), homeId: home.id, type: 2, sceneId: id })
    }
    return home
  }

  const built = family.homes.map(build)
  for (const { mac, name, room: roomName } of family.appliances) {
    const appliance = byMac(mac)
    // Only homes of the appliance's owner count, since another account may have a room of the same
    // name.
    const room = built
      .filter(({ owner }) => owner === appliance.owner)
      .flatMap(({ rooms }) => rooms)
      .find((entry) => entry.name === roomName)
    // An appliance without a matching room is skipped and gets neither name nor home here.
    if (!room) continue
    const { id: roomId, homeId } = room
    Object.assign(registry(world).place(appliance.owner!, appliance), { name, homeId, roomId })
  }
}
