import { callsTo } from '../request/calls'
import { filled, listing, number, type ReadAs, reading, record } from '../request/reading'
import { settled } from '../request/result'

const call = callsTo('app/smartHome/')

/** A company whose assistant may reach the user's appliances, by its number, and the code that was given for it. */
export type VoiceLink = ReadAs<typeof link>
const link = record({ type: number }, { authCode: filled })

export const getAuthList = () => call('POST', 'auths', {}).then(listing(link))
export const getAuthCode = (body: { area: string; type: number }) =>
  call('POST', 'authCode', body).then(reading(record({ authCode: filled })))
export const cancelAuth = (type: number) =>
  settled(call('DELETE', 'unbind/auth', { type }), getAuthList, (links) =>
    links.every((one) => one.type !== type),
  )
