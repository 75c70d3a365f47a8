import { webData } from '../../../modules/web-data'

/** Empties what web pages have stored on this phone, such as who is logged in at a shop. */
export const forgetWebPages = async () => webData?.clear()
