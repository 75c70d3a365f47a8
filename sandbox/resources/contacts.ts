/*
 * Keeps the emergency contacts of homes: listing, adding, changing and deleting them. The contacts
 * live in the home objects that homes returns, so the handlers change those in place. Adding names
 * the home directly, whereas changing and deleting know only a contact's number and find its home
 * through homeWith. The writing routes ask for the home with 'own', the listing doesn't.
 */
import type { EmergencyContact } from '../../src/services/rest/contacts.ts'
import { type Home, homes } from '../homes.ts'
import { caller, fail, ok, Refusal, type Resource, readBody } from '../http.ts'

const TAKEN = 1300014
const FULL = 1300016
const GONE = 1300015
const MOST = 3

type PhoneNumber = Pick<EmergencyContact, 'mobile' | 'areaCode'>
/**
 * Leaves out the contact with the given id, so that an edit may keep its own number. When one is
 * added there is no id and all are compared. The same mobile under another area code counts as
 * different.
 */
const isTaken = ({ contacts }: Home, { id, mobile, areaCode }: PhoneNumber & { id?: number }) =>
  contacts.some((known) => known.id !== id && known.mobile === mobile && known.areaCode === areaCode)

/** The contacts that are called when something is wrong in a home. */
export const contacts: Resource = (app, world) => {
  const PATH = '/aep/app/smart_home/emergency_contacts'

  app.get(PATH, (c) => ok(c, homes(world()).find(caller(c, world()).uid, c.req.query('homeId')).contacts))

  app.post(PATH, async (c) => {
    const { uid } = caller(c, world())
    const { homeId, name, mobile, areaCode } = await readBody(c)
    const home = homes(world()).find(uid, homeId, 'own')
    // Comes before the limit, so a known number in a home with three contacts is answered as
    // taken, not as full.
    if (isTaken(home, { mobile, areaCode })) return fail(c, TAKEN, '联系人已存在')
    if (home.contacts.length >= MOST) return fail(c, FULL, '联系人已满')
    home.contacts.push({ id: homes(world()).newId(), homeId: home.id, name, mobile, areaCode })
    return ok(c)
  })

  /** The home with this contact, which must be the caller's own. */
  const homeWith = (uid: string, id: number) => {
    const home = homes(world())
      .of(uid)
      .find((one) => one.contacts.some((contact) => contact.id === id))
    if (!home) throw new Refusal(GONE, '联系人不存在')
    // The search above covers all homes of the account; this second lookup adds the demand for
    // 'own'.
    return homes(world()).find(uid, home.id, 'own')
  }
  app.put(PATH, async (c) => {
    const { uid } = caller(c, world())
    const { id, name, mobile, areaCode } = await readBody(c)
    const home = homeWith(uid, id)
    if (isTaken(home, { id, mobile, areaCode })) return fail(c, TAKEN, '联系人已存在')
    // Is there, because homeWith chose the home by this very id.
    const contact = home.contacts.find((one) => one.id === id)!
    Object.assign(contact, { name, mobile, areaCode })
    return ok(c)
  })
  app.delete(PATH, async (c) => {
    const { uid } = caller(c, world())
    const { ids } = await readBody(c)
    for (const id of ids) {
      // Looked up anew for each id, since the contacts may belong to different homes.
      const home = homeWith(uid, id)
      home.contacts = home.contacts.filter((contact) => contact.id !== id)
    }
    return ok(c)
  })
}
