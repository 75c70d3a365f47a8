import { aepRequest } from '../request/aepRequest'

/** Code 200 means that the user is offered the report of the year. */
export const checkAnnualReport = () => aepRequest('tavemi/app/suckAnnualReport', { method: 'GET' })
