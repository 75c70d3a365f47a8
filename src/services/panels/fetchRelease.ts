import { files } from '@/platform/files'
import { Patience } from '@/services/request/Patience'
import { fetchedAddress, releaseCheck } from './release'

export { unzip } from './unpack'

/** Fetches a panel's archive; throws unless it is the maker's untouched release. */
export async function fetchRelease(
  address: string,
  archive: string,
  onProgress: (written: number, total: number) => void,
) {
  const patience = new Patience()
  const { signal } = patience.controller
  try {
    const check = await Promise.race([releaseCheck(address, signal), patience.lost])
    patience.heard()
    const transfer = files.download(fetchedAddress(address), archive, {
      signal,
      onProgress: (written, total) => {
        if (signal.aborted) return
        patience.heard()
        onProgress(written, total)
      },
    })
    await Promise.race([transfer, patience.lost])
    if (await check(archive)) return
  } finally {
    patience.end()
  }
  await files.remove(archive)
  throw new Error('The archive is not a release of the maker')
}
