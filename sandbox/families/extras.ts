/*
 * Adds rarer appliances to a family while the sandbox runs. The functions go through `put`, which
 * creates an appliance, gives it to the family's first person and places it in that person's first
 * home. Each appliance has a fixed MAC made from the family's language and a number, so a second
 * press finds what the first one added instead of doubling it. The group builds on the gateway and
 * its warmers, and adds them itself if they are missing.
 */
import type { DeviceGroupRecord } from '../../src/services/rest/homes.ts'
import type { ApplianceFields } from '../appliances/appliance.ts'
import { appliances } from '../appliances/appliances.ts'
import { models } from '../appliances/models.ts'
import { meshGroups } from '../appliances/phoneCalls.ts'
import { registry } from '../appliances/registry.ts'
import { homes } from '../homes.ts'
import type { World } from '../world.ts'
import type { Family } from './family.ts'

/**
 * Both languages need the same number of warmers, as a name's place in the list also decides the
 * warmer's MAC.
 */
const NAMES = {
  zh: { gateway: '走廊的网关', warmers: ['楼上的暖奶器', '楼下的暖奶器'], group: '两个暖奶器' },
  en: { gateway: 'Hall gateway', warmers: ['Upstairs warmer', 'Downstairs warmer'], group: 'Both warmers' },
}
const FIRST_GROUP = '8001'

/** Puts an appliance into the family's first home, once; without a name it is as if just bound. */
function put(world: World, { town, people: [{ uid }] }: Family, fields: ApplianceFields, name = '') {
  const all = appliances(world)
  // A known appliance keeps the name and home it has now, so a repeated press doesn't undo what a
  // user changed.
  const known = all.find(fields.model.productKey, fields.mac)
  const appliance = known ?? all.add({ ...fields, town, ssid: 'home', users: { [uid]: 'owner' } })
  const [home] = homes(world).of(uid)
  if (!known) Object.assign(registry(world).place(uid, appliance), { name, homeId: home.id })
  homes(world).settle()
  return appliance
}

/** MACs of their own for each family. */
const macOf = ({ language }: Family, number: number) => `A4C13800${language === 'zh' ? 'C' : 'E'}00${number}`

/**
 * Uses the numbers 0, 1, 2 and 5. The gateway comes first because the others carry a reference to
 * it. A number must stay a single digit for the MAC to keep its twelve characters.
 */
function addGateway(world: World, family: Family) {
  const names = NAMES[family.language]
  const gateway = put(world, family, { mac: macOf(family, 0), model: models.gateway }, names.gateway)
  const behind = names.warmers.map((name, i) =>
    put(world, family, { mac: macOf(family, i + 1), model: models.warmerW60, gateway }, name),
  )
  // A new appliance that is found through the gateway.
  const waiting = { mac: macOf(family, 5), model: models.warmerW60, town: family.town, gateway }
  const all = appliances(world)
  // Added without users and without a place in a home, so that it is free to be bound.
  if (!all.find(waiting.model.productKey, waiting.mac)) all.add(waiting)
  return { gateway, behind }
}

function addMeshGroup(world: World, family: Family) {
  const { gateway, behind } = addGateway(world, family)
  const [home] = homes(world).of(family.people[0].uid)
  const { groups } = home.rooms[0]
  // The gateway's id marks the group, so a second press returns the group that is there.
  const known = groups.find(({ gwDid }) => gwDid === gateway.did)
  if (known) return known
  const group: DeviceGroupRecord = {
    id: homes(world).newId(),
    name: NAMES[family.language].group,
    snos: behind.map(({ sno }) => sno),
    gwDid: gateway.did,
    multicastId: FIRST_GROUP,
  }
  groups.push(group)
  // The same warmers are kept twice: the home's record lists their serial numbers, this entry
  // their ids under the gateway.
  meshGroups(world).set(
    `${gateway.did}/0`,
    behind.map(({ id }) => id),
  )
  return group
}

/**
 * Numbers 3 and 4 lie between the warmers and the waiting one. With no name given, `put` leaves it
 * empty.
 */
const addUnplaced = (world: World, family: Family) =>
  [models.steriliserH66, models.makerN66].map((model, i) =>
    put(world, family, { mac: macOf(family, i + 3), model }),
  )

/** Things that few homes have: buttons on the sandbox's page add them to a family. */
export const extras = {
  gateway: { title: 'Add a gateway with two warmers, and a new one', add: addGateway },
  meshGroup: { title: 'Make them a group', add: addMeshGroup },
  unplaced: { title: 'Add two appliances without a room', add: addUnplaced },
}
