import type { MediaLibrary } from './types'

/** localStorage key that makes the simulated phone's storage full. */
const FULL = 'phone.albumFull'

export const mediaLibrary: MediaLibrary = {
  async save(uri, place) {
    if (localStorage.getItem(FULL)) throw new Error('The storage for pictures is full')
    const link = document.createElement('a')
    link.href = uri
    link.download = place?.name ?? uri.split('/').at(-1) ?? ''
    link.click()
    return true
  },
}
