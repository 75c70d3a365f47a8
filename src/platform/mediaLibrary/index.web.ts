import type { MediaLibrary } from './types'

export const mediaLibrary: MediaLibrary = {
  async save(uri, place) {
    const link = document.createElement('a')
    link.href = uri
    link.download = place?.name ?? uri.split('/').at(-1) ?? ''
    link.click()
    return true
  },
}
