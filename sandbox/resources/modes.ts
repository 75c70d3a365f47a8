/*
 * Stores three kinds of entries in one slice of the world: comfort cycles that belong to an
 * account, custom modes that belong to an appliance, and one set of feeding habits per account. A
 * cycle is reached only through a check of its uid, whereas a custom mode is reached by way of its
 * appliance's `sno`, looked up with 'view' for reading and 'control' for changes. Cycles and
 * custom modes draw their ids from the same counter.
 */
import { homes } from '../homes.ts'
import { caller, FORBIDDEN, ok, Refusal, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'
import { bySno } from './records.ts'

/**
 * Request bodies are kept as they come, so the fields have no fixed shape here.
 */
type Fields = Record<string, any>

interface CustomMode {
  id: number
  sno: string
  productKey: string
  modeContent: unknown
}

class Modes {
  /** Comfort cycles in the order that somebody has given them. */
  cycles: { id: number; uid: string; productKey: string; fields: Fields }[] = []
  /**
   * There is no uid here: what an account may do with a mode depends on the appliance that `sno`
   * names.
   */
  custom: CustomMode[] = []
  /** The feeding habits that each account has entered. */
  readonly feeding = new Map<string, Fields>()
  /**
   * Ids start at 1 and are not given out again after a deletion, so an old id can't come to mean a
   * newer entry.
   */
  private nextId = 1
  newId = () => this.nextId++
}

const modes = (world: World) => world.slice('modes', () => new Modes())

/** Modes that people create for their pumps, and their feeding habits. */
export const ownModes: Resource = (app, world) => {
  // --- Comfort cycles of a product

  const CYCLES = '/aep/tavemi/app/devices/comfort_cycle_modes'
  // Somebody else's cycle is refused just like one that doesn't exist. `Number` lets the "7" of a
  // path match the id 7 as well as a number from a body.
  const cycleOf = (uid: string, id: unknown) => {
    const cycle = modes(world()).cycles.find((entry) => entry.uid === uid && entry.id === Number(id))
    if (!cycle) throw new Refusal(FORBIDDEN, '模式不存在')
    return cycle
  }
  app.get(CYCLES, (c) => {
    const { uid } = caller(c, world())
    const own = modes(world()).cycles.filter((entry) => entry.uid === uid)
    // `id` and `productKey` come after the spread so that stored fields of the same names can't
    // replace them.
    return ok(
      c,
      own
        .filter(({ productKey }) => productKey === c.req.query('productKey'))
        .map(({ id, productKey, fields }) => ({ ...fields, id, productKey })),
    )
  })
  app.post(CYCLES, async (c) => {
    const { uid } = caller(c, world())
    const { productKey, ...fields } = await readBody(c)
    const id = modes(world()).newId()
    modes(world()).cycles.push({ id, uid, productKey, fields })
    return ok(c, { ...fields, id, productKey })
  })
  app.put(CYCLES, async (c) => {
    const { uid } = caller(c, world())
    // `productKey` is taken out so that an edit can't move the cycle to another product. The other
    // fields are merged, and those that aren't sent keep their values.
    const { id, productKey: _key, ...fields } = await readBody(c)
    Object.assign(cycleOf(uid, id).fields, fields)
    return ok(c)
  })
  // The body has the ids in their new order, as a list or under any field name.
  app.put(`${CYCLES}/sorted_location`, async (c) => {
    const { uid } = caller(c, world())
    const body = await readBody(c)
    // `{ "x": [3, 1] }` and `[3, 1]` both give 3, 1. If no field holds a list, the order is empty
    // and the sort changes nothing.
    const order: unknown[] = Array.isArray(body) ? body : (Object.values(body).find(Array.isArray) ?? [])
    // An entry may be a bare id or an object with one: 3 and `{ "id": 3 }` both become 3.
    const ids = order.map((entry) => Number((entry as Fields)?.id ?? entry))
    // Ids that aren't named share the last place, and the stable sort keeps them in their present
    // order. With cycles 4, 5, 6, 7 and the new order 6, 4, the places are 1, 2, 0, 2, which gives
    // 6, 4, 5, 7. Other accounts' cycles are in the same list and keep their order among
    // themselves in the same way.
    const place = (id: number) => (ids.includes(id) ? ids.indexOf(id) : ids.length)
    // Every id is checked before the sort, so one that is refused leaves the old order untouched.
    for (const id of ids) cycleOf(uid, id)
    modes(world()).cycles.sort((a, b) => place(a.id) - place(b.id))
    return ok(c)
  })
  app.delete(`${CYCLES}/:id`, (c) => {
    const cycle = cycleOf(caller(c, world()).uid, c.req.param('id'))
    modes(world()).cycles = modes(world()).cycles.filter((entry) => entry !== cycle)
    return ok(c)
  })

  // --- Modes of one appliance

  const CUSTOM = '/aep/tavemi/app/device/custom_mode'
  // The result of `bySno` isn't used: the call stands before the return so that a refusal thrown
  // there stops the change or deletion.
  const customOf = (uid: string, id: unknown) => {
    const mode = modes(world()).custom.find((entry) => entry.id === Number(id))
    if (!mode) throw new Refusal(FORBIDDEN, '模式不存在')
    bySno(world(), uid, mode.sno, 'control')
    return mode
  }
  // The filter uses the `sno` of the appliance that was found, not the text of the request, which
  // may be missing.
  const customAt = (uid: string, wanted = '') => {
    const { sno } = bySno(world(), uid, wanted, 'view')
    return modes(world()).custom.filter((entry) => entry.sno === sno)
  }
  app.get(CUSTOM, (c) => ok(c, customAt(caller(c, world()).uid, c.req.query('sno'))))
  app.get(`${CUSTOM}/with_scene`, (c) => {
    const { uid } = caller(c, world())
    const { scenes } = homes(world()).find(uid, c.req.query('home_id'))
    // A scene uses a mode if one of its steps is for the same appliance and a command's `attrs`
    // text contains the mode's content as compact JSON. The content `{"a":1}` is found in
    // `{"b":{"a":1}}` but not in `{"a": 1}`, where a space breaks the match.
    const uses =
      (mode: CustomMode) => (step: { controlDevice?: { groupOrSno: string; cmds: { attrs: string }[] } }) =>
        step.controlDevice?.groupOrSno === mode.sno &&
        step.controlDevice.cmds.some(({ attrs }) => attrs.includes(JSON.stringify(mode.modeContent)))
    return ok(
      c,
      customAt(uid, c.req.query('sno')).map((mode) => ({
        ...mode,
        scenes: scenes
          .filter(({ actions }) => actions?.some(uses(mode)))
          .map(({ id, name }) => ({ id, name })),
      })),
    )
  })
  app.post(CUSTOM, async (c) => {
    const { uid } = caller(c, world())
    const { sno: wanted, modeContent } = await readBody(c)
    // `sno` and `productKey` are taken from the appliance that was found, so a product key in the
    // body has no effect.
    const { sno, productKey } = bySno(world(), uid, wanted, 'control')
    const mode = { id: modes(world()).newId(), sno, productKey, modeContent }
    modes(world()).custom.push(mode)
    return ok(c, mode)
  })
  app.put(CUSTOM, async (c) => {
    const { uid } = caller(c, world())
    const { id, modeContent } = await readBody(c)
    // The content is replaced as a whole, not merged field by field as with cycles.
    return ok(c, Object.assign(customOf(uid, id), { modeContent }))
  })
  app.delete(CUSTOM, async (c) => {
    const { uid } = caller(c, world())
    // All ids are looked up before the list is changed, so one refused id means that nothing is
    // deleted.
    const gone = ((await readBody(c)).ids as unknown[]).map((id) => customOf(uid, id))
    modes(world()).custom = modes(world()).custom.filter((entry) => !gone.includes(entry))
    return ok(c)
  })

  // --- Feeding habits

  const FEEDING = '/aep/tavemi/app/feedInfo'
  // The answer is null until the account has saved something.
  app.get(FEEDING, (c) => ok(c, modes(world()).feeding.get(caller(c, world()).uid) ?? null))
  app.on(['POST', 'PUT'], FEEDING, async (c) => {
    const { uid } = caller(c, world())
    const { feeding } = modes(world())
    // Creating and changing are the same merge: fields that aren't sent stay, and a first save
    // starts from nothing.
    feeding.set(uid, { ...feeding.get(uid), ...(await readBody(c)) })
    return ok(c)
  })
}
