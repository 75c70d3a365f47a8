/*
 * Lists the appliances whose records can count in an account's statistics, and stores which of
 * them the account leaves out. Both lists join the appliances it has now with those named in its
 * records, so one that is gone still appears, with bound false. The switches go into
 * excludedDevices, which the lists read back as synced; an appliance counts until it is switched
 * off.
 */
import { appliances } from '../appliances/appliances.ts'
import { models } from '../appliances/models.ts'
import { registry } from '../appliances/registry.ts'
import { caller, ok, type Resource } from '../http.ts'
import type { Language } from '../language.ts'
import type { World } from '../world.ts'
import { bare, isNumber, isText, listOf, shape } from './bodyChecks.ts'
import { feedingsOf } from './feedings.ts'
import { pumpRecords } from './pumpRecords.ts'

interface Source {
  sno: string
  productKey?: string
}

/** Serial numbers of the appliances whose records an account doesn't want in its statistics. */
export const excludedDevices = (world: World) =>
  world.slice('excludedDevices', () => new Map<string, Set<string>>())

/** The account's appliances, and former ones that have left records. */
function recordSources(world: World, uid: string, own: Source[], records: Source[], language: Language) {
  // Keeps one entry for each serial number, however many records name it. The account's own
  // appliances come last, so their productKey replaces that of a record; entries without a serial
  // number are dropped.
  const sources = new Map([...records, ...own].filter(({ sno }) => sno).map((one) => [one.sno, one]))
  return [...sources.values()].map(({ sno, productKey }) => {
    const appliance = appliances(world).bySno(sno)
    // Gives undefined for an appliance that no longer exists. The name then falls back from the
    // account's own to the owner's, the model's and at last the serial number, and an empty name
    // is passed over too.
    const nameBy = (person?: string) => appliance && person && registry(world).place(person, appliance).name
    const model = Object.values(models).find((one) => one.productKey === productKey)
    return {
      sno,
      name: nameBy(uid) || nameBy(appliance?.owner) || model?.name[language] || sno,
      productKey,
      synced: !excludedDevices(world).get(uid)?.has(sno),
      bound: own.some((one) => one.sno === sno),
    }
  })
}

/** The pumps and formula makers whose records can count in the statistics. */
export const countedDevices: Resource = (app, world) => {
  const V2 = '/aep/tavemi/appdataSata/v2'
  // Chooses appliances by a data point that they have, not by a list of products.
  const ownWith = (uid: string, point: string) =>
    appliances(world())
      .of(uid)
      .filter(({ points }) => point in points)

  app.get(`${V2}/suckDevices`, (c) => {
    const { uid } = caller(c, world())
    const records = pumpRecords(world()).of(uid)
    return ok(c, recordSources(world(), uid, ownWith(uid, 'work_sum_time'), records, c.get('language')))
  })
  app.get(`${V2}/foamDevices`, (c) => {
    const { uid } = caller(c, world())
    const records = feedingsOf(world(), uid)
    return ok(c, recordSources(world(), uid, ownWith(uid, 'wateryield'), records, c.get('language')))
  })
  app.post(`${V2}/syncConfig`, async (c) => {
    const { uid } = caller(c, world())
    const isSwitch = shape({ sno: isText, synced: (value) => typeof value === 'boolean' })
    const { configs } = await bare(c, shape({ deviceType: isNumber, configs: listOf(isSwitch) }))
    // The stored set is changed in place, so appliances that configs doesn't mention keep their
    // state.
    const left = excludedDevices(world()).get(uid) ?? new Set()
    // The set holds the exceptions, so synced true removes a number and false adds it. With A
    // excluded, A true and B false leave only B in it.
    for (const { sno, synced } of configs) synced ? left.delete(sno) : left.add(sno)
    excludedDevices(world()).set(uid, left)
    return ok(c)
  })
}
