const plain = (address: string) => address.replace(/^file:\/\/(\/private(?=\/))?/, '').replace(/\/+$/, '')

/** Whether a page's address leads into the folder. */
export const isWithin = (folder: string, address: string) =>
  address.startsWith('file:') && plain(address).startsWith(`${plain(folder)}/`)

/** Sites may be looked at; of the phone's files only those of the folder, and no other app opens. */
export const mayOpen = (folder: string, address: string) =>
  /^(https?|about|data|blob):/.test(address) || isWithin(folder, address)
