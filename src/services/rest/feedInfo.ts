import { callsTo } from '../request/calls'

type Values = Record<string, unknown>

const call = callsTo('tavemi/app/feedInfo')

/** How the user feeds, as panels ask and note it. */
export const getFeedInfo = () => call('GET')
export const postFeedInfo = (info: Values) => call('POST', '', info, 'again')
export const putFeedInfo = (info: Values) => call('PUT', '', info)
