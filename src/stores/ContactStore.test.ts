/*
 * Checks that contacts stay with their home and that an edit through `AlarmPushStore` keeps the
 * name. Requests end in one mock, and `homes` is observable so that a store can react when `show`
 * switches the home.
 */
import { observable, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { AlarmPushStore } from './AlarmPushStore'
import { ContactStore } from './ContactStore'

const mockRequest = jest.fn()
// Jest hoists this call above the imports and lets the factory use only outer variables whose
// names start with `mock`.
jest.mock('@/services/request/aepRequest', () => ({
  // The second argument is what follows the first '=' in the path, or undefined without one.
  aepRequest: (path: string, { method, body }: any) => mockRequest(method, path.split('=')[1], body),
}))

const contactOf = (homeId: number) => ({
  id: homeId,
  name: 'Rose',
  mobile: '5415550166',
  areaCode: '+1',
  homeId,
})
const homes = observable({ current: 0 })
const show = (homeId: number) =>
  runInAction(() => {
    homes.current = homeId
  })
let stores: any

beforeEach(() => {
  globals.token = 'token'
  show(0)
  mockRequest.mockReset()
  stores = { homes }
  stores.contact = new ContactStore(stores)
})

test('contacts of another home are never shown', async () => {
  const { contact } = stores
  let answer = (_: object) => {}
  // Stays open until `answer` is called, so home 1's contacts arrive when home 2 is already shown.
  mockRequest.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  show(1)
  mockRequest.mockResolvedValue({ success: false, code: 0 })
  show(2)
  answer({ success: true, data: [contactOf(1)] })
  await contact.queryContactList(2)
  expect(contact.data).toEqual([])

  mockRequest.mockResolvedValue({ success: true, data: [contactOf(1)] })
  // Home 2 is still current, so neither adding to home 1 nor querying it may change the list.
  await contact.addContact({ ...contactOf(1) })
  await contact.queryContactList(1)
  expect(contact.data).toEqual([])
})

test('a contact that gets another number keeps its name', async () => {
  mockRequest.mockResolvedValue({ success: true, data: [contactOf(1)] })
  show(1)
  // Loads the list in which the edit then looks up the name.
  await stores.contact.getContactList(1)
  const phone = { id: 1, mobile: '13800000001', areaCode: '+86' }
  await new AlarmPushStore(stores).editOrAddContact({ ...phone, name: '' })
  expect(mockRequest.mock.calls.at(-1)).toEqual(['PUT', undefined, { ...phone, name: 'Rose' }])
})
