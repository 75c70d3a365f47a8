import { callsTo } from '../request/calls'
import { filled, listing, number, type ReadAs, reading, record } from '../request/reading'

const call = callsTo('app/smartHome/')

/** A company whose assistant may reach the user's appliances, by its number, and the code that was given for it. */
export type VoiceLink = ReadAs<typeof link>
const link = record({ type: number }, { authCode: filled })

export const getAuthList = () => call('POST', 'auths', {}, 'fail').then(listing(link))
export const getAuthCode = (body: { area: string; type: number }) =>
  call('POST', 'authCode', body, 'again').then(reading(record({ authCode: filled })))
export const cancelAuth = (type: number) => call('DELETE', 'unbind/auth', { type })
