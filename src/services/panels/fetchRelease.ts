import { appLife } from '@/platform/appLife'
import { files } from '@/platform/files'
import { fetchedAddress, releaseCheck } from './release'

export { unzip } from './unpack'

/** A transfer that stands still this long is given up. */
const LONGEST_SILENCE = 30_000

/** Aborts when nothing has been heard for too long; time in the background doesn't count. */
class Patience {
  readonly controller = new AbortController()
  /** Rejects with the abortion, whether or not the transfer itself takes notice of it. */
  readonly lost: Promise<never>
  private timer: ReturnType<typeof setTimeout> | undefined = undefined
  private readonly stopWatch = appLife.onStateChange(() => this.heard())

  constructor() {
    const { signal } = this.controller
    this.lost = new Promise((_, reject) => {
      signal.addEventListener('abort', () => reject(new Error('The transfer stood still')))
    })
    this.lost.catch(() => {})
    this.heard()
  }

  heard() {
    clearTimeout(this.timer)
    if (appLife.state() === 'active') this.timer = setTimeout(() => this.controller.abort(), LONGEST_SILENCE)
  }

  end() {
    clearTimeout(this.timer)
    this.stopWatch()
  }
}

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
