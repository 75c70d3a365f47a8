/** The link if it is the address of a web page, else an empty text. */
export const webAddress = (link = '') => (/^https?:\/\//i.test(link.trim()) ? link.trim() : '')
