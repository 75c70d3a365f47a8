import { aepRequest } from '../request/aepRequest'

type Values = Record<string, unknown>

const call = (method: string, body?: Values) => aepRequest('tavemi/app/feedInfo', { method, body })

/** How the user feeds, as panels ask and note it. */
export const getFeedInfo = () => call('GET')
export const postFeedInfo = (info: Values) => call('POST', info)
export const putFeedInfo = (info: Values) => call('PUT', info)
