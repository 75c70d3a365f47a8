import { callsTo } from '../request/calls'

type Values = Record<string, unknown>

const call = callsTo('tavemi/app/feedInfo')

/** How the user feeds the baby. Only panels read and save this. */
export const getFeedInfo = () => call('GET')
export const postFeedInfo = (info: Values) => call('POST', '', info)
export const putFeedInfo = (info: Values) => call('PUT', '', info)
