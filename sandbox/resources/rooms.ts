/*
 * Lets the app read and edit the rooms of a home and the device groups in them. The routes look up
 * the home or room for the caller through homes, and edits of a room go through change, which is
 * also used to fill a new room, to empty one before it is deleted and to move a group. A group
 * belongs to one room: change takes it out of the other rooms' lists before adding it, and groups
 * that a room loses go to the default room.
 */
import { type Home, homes, type Room } from '../homes.ts'
import { caller, FORBIDDEN, fail, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'

/**
 * A room as the app gets it. deviceSourceType is 1 for appliances of the home's owner and 2 for
 * those that belong to somebody else.
 */
export const roomRecord = (world: World, home: Home, room: Room) => {
  const { id, homeId, name, icon } = room
  return {
    id,
    homeId,
    name,
    icon,
    default: room.default,
    devices: homes(world)
      .contents(home, room)
      .map(({ sno, mac, productKey, owner }) => ({
        sno,
        mac,
        productKey,
        roomId: id,
        deviceSourceType: owner === home.owner ? 1 : 2,
      })),
    groups: homes(world).groups(home, room),
  }
}

/** Rooms and the device groups in them. Only the home's owner changes them. */
export const rooms: Resource = (app, world) => {
  const ROOMS = '/aep/app/smartHome/homes/rooms/:roomId'
  const GROUPS = '/aep/app/smartHome/rooms/:roomId/group'

  /** Changes the name, icon, appliances and groups that are given. */
  function change(home: Home, room: Room, { name, icon, devices, groupIds }: any) {
    if (devices) homes(world()).fill(home, room, devices)
    if (groupIds) {
      // Both lists are worked out before any room changes. With groups 1 and 2 here, 3 in another
      // room and groupIds [2, 3], wanted holds 2 and 3, and dropped holds 1. Ids that the home
      // doesn't have are passed over.
      const wanted = home.rooms.flatMap(({ groups }) => groups).filter(({ id }) => groupIds.includes(id))
      const dropped = room.groups.filter((group) => !wanted.includes(group))
      for (const other of home.rooms) other.groups = other.groups.filter((group) => !wanted.includes(group))
      room.groups = wanted
      // The room has its new list by now, so this works for the default room too: its dropped
      // groups come back to it.
      home.rooms.find((entry) => entry.default)!.groups.push(...dropped)
    }
    room.name = name ?? room.name
    room.icon = icon ?? room.icon
  }

  app.get('/aep/app/smartHome/homes/:homeId/rooms', (c) => {
    const home = homes(world()).find(caller(c, world()).uid, c.req.param('homeId'))
    return ok(
      c,
      home.rooms.map((room) => roomRecord(world(), home, room)),
    )
  })
  app.post('/aep/app/smartHome/homes/:homeId/rooms', async (c) => {
    const home = homes(world()).find(caller(c, world()).uid, c.req.param('homeId'), 'own')
    const room = homes(world()).addRoom(home, {})
    change(home, room, await readBody(c))
    return ok(c, roomRecord(world(), home, room))
  })
  app.put(ROOMS, async (c) => {
    const { home, room } = homes(world()).findRoom(caller(c, world()).uid, c.req.param('roomId'))
    change(home, room, await readBody(c))
    return ok(c)
  })
  app.delete(ROOMS, (c) => {
    const { home, room } = homes(world()).findRoom(caller(c, world()).uid, c.req.param('roomId'))
    if (room.default) return fail(c, FORBIDDEN, '默认房间不能删除')
    // Empty lists count as given, unlike absent ones. The groups must move to the default room
    // before the room is removed, or they would go with it.
    change(home, room, { devices: [], groupIds: [] })
    home.rooms = home.rooms.filter((other) => other !== room)
    return ok(c)
  })

  // --- Groups

  const findGroup = (uid: string, roomId: string, id: string) => {
    const { home, room } = homes(world()).findRoom(uid, roomId)
    const group = room.groups.find((entry) => entry.id === Number(id))
    if (!group) throw new Refusal(FORBIDDEN, '群组不存在')
    return { home, room, group }
  }

  app.post(GROUPS, async (c) => {
    const { home, room } = homes(world()).findRoom(caller(c, world()).uid, c.req.param('roomId'))
    const { name, snos = [], gwDid = '', multicastId = '' } = await readBody(c)
    homes(world()).checkGroup(home, { name, snos })
    room.groups.push({ id: homes(world()).newId(), name, snos, gwDid, multicastId })
    return ok(c)
  })
  app.put(`${GROUPS}/:id`, async (c) => {
    const { home, group } = findGroup(caller(c, world()).uid, c.req.param('roomId'), c.req.param('id'))
    const { name = group.name, snos = group.snos, gwDid, multicastId } = await readBody(c)
    homes(world()).checkGroup(home, { name, snos }, group.id)
    Object.assign(group, { name, snos })
    // Here null keeps the old value as well, while the defaults for name and snos above stand in
    // just for undefined.
    group.gwDid = gwDid ?? group.gwDid
    group.multicastId = multicastId ?? group.multicastId
    return ok(c)
  })
  app.delete(`${GROUPS}/:id`, (c) => {
    const { room, group } = findGroup(caller(c, world()).uid, c.req.param('roomId'), c.req.param('id'))
    room.groups = room.groups.filter((other) => other !== group)
    return ok(c)
  })
  app.put('/aep/app/smartHome/group/:id/to_room/:roomId', (c) => {
    const { home, room } = homes(world()).findRoom(caller(c, world()).uid, c.req.param('roomId'))
    // change takes the list as complete, so the groups already here must be in it: with 4 and 5
    // here and 9 moving in, it is [4, 5, 9]. Without them, 4 and 5 would go to the default room.
    const ids = [...room.groups.map(({ id }) => id), Number(c.req.param('id'))]
    change(home, room, { groupIds: ids })
    return ok(c)
  })
}
