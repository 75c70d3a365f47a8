import { webData } from '../../../modules/web-data'

/** Deletes the cookies and the storage of all web views, such as a shop's log-in. */
export const forgetWebPages = async () => webData?.clear()
