import { fireEvent, render, waitFor } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { act } from 'react'
import { StoresContext } from '@/stores/context'
import AddressBook from './AddressBook'
import AlarmPush from './AlarmPush'

jest.mock('@react-navigation/native', () => ({ useFocusEffect: () => {} }))
jest.mock('@/services/phoneContacts', () => ({
  getContacts: async () => ({ success: true, data: [{ id: '1', name: 'Ann', phones: ['139-0000-0012'] }] }),
}))

const show = (Page: any, stores: object) =>
  render(
    <StoresContext.Provider value={stores as any}>
      <Page navigation={{}} route={{}} />
    </StoresContext.Provider>,
  )

test('a number that is being changed stays with its contact when the one before it goes', async () => {
  const done = async () => ({ success: true, data: {} })
  const editOrAddContact = jest.fn(done)
  const alarmPush = observable({
    concatList: [1, 2].map((id) => ({ id, name: '', areaCode: '+86', mobile: `1380000000${id}` })),
    getContacts: done,
    getAlarmSetting: done,
    editOrAddContact,
  })
  const page = show(AlarmPush, { alarmPush, appState: {} })
  fireEvent.change(await page.findByTestId('ALARM_PHONE_2'), { target: { value: '13100000002' } })
  act(() => runInAction(() => void alarmPush.concatList.shift()))
  fireEvent.click(page.getByTestId('ALARM_PHONE_ACTION_1'))
  await waitFor(() => expect(editOrAddContact).toHaveBeenCalled())
  expect(editOrAddContact).toHaveBeenCalledWith(expect.objectContaining({ id: 2, mobile: '13100000002' }))
})

test('a number without a prefix is one of the user’s country, whoever was picked before', async () => {
  const contact = { edit: { areaCode: '+1' }, updateEditContant: jest.fn() }
  const page = show(AddressBook, { contact, language: { phoneCode: '+86' } })
  fireEvent.click(await page.findByTestId('PERSON_1'))
  expect(contact.updateEditContant).toHaveBeenCalledWith({
    areaCode: '+86',
    mobile: '13900000012',
    name: 'Ann',
  })
})
