const plain = (address: string) => address.replace(/^file:\/\/(\/private(?=\/))?/, '').replace(/\/+$/, '')

/** Whether an address is that of a file in the folder. */
export const isWithin = (folder: string, address: string) =>
  address.startsWith('file:') && plain(address).startsWith(`${plain(folder)}/`)

/** Allows websites and the folder's own files, but no other files and no links to other apps. */
export const mayOpen = (folder: string, address: string) =>
  /^(https?|about|data|blob):/.test(address) || isWithin(folder, address)
