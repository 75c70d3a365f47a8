import { callsTo } from '../request/calls'
import { filled, number, type ReadAs, readData, readList, record } from '../request/readers'

const call = callsTo('app/smartHome/')

/**
 * A voice assistant that is linked to the account. `type` is the number of its company; people type `authCode` into the
 * assistant's app to link it.
 */
export type VoiceLink = ReadAs<typeof link>
const link = record({ type: number }, { authCode: filled })

export const getAuthList = () => call('POST', 'auths', {}).then(readList(link))
export const getAuthCode = (body: { area: string; type: number }) =>
  call('POST', 'authCode', body).then(readData(record({ authCode: filled })))
export const cancelAuth = (type: number) => call('DELETE', 'unbind/auth', { type })
