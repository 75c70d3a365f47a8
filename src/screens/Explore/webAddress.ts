/** The address when it is that of a web page; notes and links to other apps are none. */
export const webAddress = (link = '') => (/^https?:\/\//i.test(link.trim()) ? link.trim() : '')
