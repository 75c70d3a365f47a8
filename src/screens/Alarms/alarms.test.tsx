/*
 * Renders the alarm pages with handmade stores and works them through their test ids. The stores'
 * server calls are stubs that succeed unless a test changes them, so what is checked is how the
 * pages and their hooks react. AlarmPush starts with two contacts from showAlarms, while
 * AddressBook gets a small contact store of its own.
 */
import { fireEvent, render, waitFor } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { act } from 'react'
import { StoresContext } from '@/stores/context'
import AddressBook from './AddressBook'
import AlarmPush from './AlarmPush'

// The pages are rendered without a navigator, so the focus hook is replaced by one that does
// nothing.
jest.mock('@react-navigation/native', () => ({ useFocusEffect: () => {} }))
jest.mock('@/services/phoneContacts', () => ({
  // The dashes are there on purpose: the last test expects 13900000012.
  getContacts: async () => ({ success: true, data: [{ id: '1', name: 'Ann', phones: ['139-0000-0012'] }] }),
}))

const show = (Page: any, stores: object) =>
  render(
    <StoresContext.Provider value={stores as any}>
      <Page navigation={{}} route={{}} />
    </StoresContext.Provider>,
  )

const done = async () => ({ success: true, data: {} })

function showAlarms({ isOwner = true }) {
  const getContacts = jest.fn(done)
  const editOrAddContact = jest.fn(done)
  // The store has to be observable, or the page wouldn't render again when a test changes
  // `concatList`. The numbers are 13800000001 and 13800000002.
  const alarmPush = observable({
    concatList: [1, 2].map((id) => ({ id, name: '', areaCode: '+86', mobile: `1380000000${id}` })),
    getContacts,
    getAlarmSetting: done,
    editOrAddContact,
    delete: done,
  })
  const homes = { checkHomeOwner: () => isOwner }
  // Answers the question before a deletion with yes.
  const appState = { ask: async () => true }
  const page = show(AlarmPush, { alarmPush, appState, homes, language: { country: 'CN', phoneCode: '+86' } })
  return { page, alarmPush, getContacts, editOrAddContact }
}

test('a number that is being edited stays with its contact when the one above is deleted', async () => {
  const { page, alarmPush, editOrAddContact } = showAlarms({})
  fireEvent.change(await page.findByTestId('ALARM_PHONE_2'), { target: { value: '13100000002' } })
  // With contact 1 gone, contact 2 moves up from slot 2 to slot 1, which is why the next line
  // presses the action of slot 1. The text typed before must have moved with it.
  act(() => runInAction(() => void alarmPush.concatList.shift()))
  fireEvent.click(page.getByTestId('ALARM_PHONE_ACTION_1'))
  await waitFor(() => expect(editOrAddContact).toHaveBeenCalled())
  expect(editOrAddContact).toHaveBeenCalledWith(expect.objectContaining({ id: 2, mobile: '13100000002' }))
})

test('a deleted number disappears even if the list can’t be reloaded', async () => {
  const { page, getContacts } = showAlarms({})
  const action = await page.findByTestId('ALARM_PHONE_ACTION_1')
  // Set only after the page has appeared, so the first load succeeds and just the reload after the
  // deletion fails. The `delete` stub leaves `concatList` alone, so the row can vanish only
  // because the page shows its load state.
  getContacts.mockResolvedValue({ success: false, data: {} })
  fireEvent.click(action)
  expect(await page.findByText('Try again')).toBeTruthy()
  expect(page.queryByTestId('ALARM_PHONE_1')).toBeNull()
})

test('members of a home who don’t own it can’t change its numbers', async () => {
  const { page } = showAlarms({ isOwner: false })
  // The number appears without +86, as that is the user's own prefix.
  expect(await page.findByText('13800000001')).toBeTruthy()
  expect(page.queryByTestId('ALARM_PHONE_ACTION_1')).toBeNull()
})

test('a picked number without a country prefix gets that of the user’s country', async () => {
  // The draft starts with another prefix, which the picked number must replace.
  const contact = { edit: { areaCode: '+1' }, updateEditContant: jest.fn() }
  const page = show(AddressBook, { contact, language: { country: 'CN', phoneCode: '+86' } })
  fireEvent.click(await page.findByTestId('PERSON_1'))
  expect(contact.updateEditContant).toHaveBeenCalledWith({
    areaCode: '+86',
    mobile: '13900000012',
    name: 'Ann',
  })
})
