import { files } from '@/platform/files'
import { IdleTimeout } from '@/services/request/IdleTimeout'
import { currentAddress, releaseCheck } from './release'

export { unzip } from './unpack'

/** Downloads a panel's archive; throws unless it is the maker's untouched release. */
export async function fetchRelease(
  address: string,
  archive: string,
  onProgress: (written: number, total: number) => void,
) {
  const timeout = new IdleTimeout()
  const { signal } = timeout.controller
  try {
    const check = await Promise.race([releaseCheck(address, signal), timeout.expired])
    timeout.restart()
    const transfer = files.download(currentAddress(address), archive, {
      signal,
      onProgress: (written, total) => {
        if (signal.aborted) return
        timeout.restart()
        onProgress(written, total)
      },
    })
    await Promise.race([transfer, timeout.expired])
    if (await check(archive)) return
  } finally {
    timeout.end()
  }
  await files.remove(archive)
  throw new Error('The signature of the archive is not valid')
}
