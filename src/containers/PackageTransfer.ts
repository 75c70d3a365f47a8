/*
 * Downloads an app package, passes it to the installer and publishes `state` and `progress` for
 * observers. The `IdleTimeout` in `#running` also identifies the current transfer: after its
 * waits, `run` compares it with its own before it touches the fields, so a cancelled or replaced
 * transfer ends quietly. `cancel` aborts and forgets the transfer, and `fail` shows the failure as
 * well.
 */
import { makeAutoObservable } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { appInstaller } from '@/platform/appInstaller'
import { network } from '@/platform/network'
import { IdleTimeout } from '@/services/request/IdleTimeout'
import type { AppUpgradeRecord } from '@/services/rest/platform'
import { isSafeAddress } from '@/services/serviceManager'
import { Toast } from '@/services/toast'

/**
 * Milliseconds. Progress that comes sooner after the last report only restarts the timeout.
 */
const REPORT_INTERVAL = 300
/** The version becomes part of a file name. */
const VERSION = /^\d[\w.-]{0,40}$/

/** Fetches the package of a newer version and hands it to the phone's installer. */
export class PackageTransfer {
  state: 'idle' | 'loading' | 'failed' = 'idle'
  /** Percentage; 0 as long as the size is unknown. */
  progress = 0
  /**
   * MobX doesn't track `#` fields, so a change here alone doesn't update observers.
   */
  #running: IdleTimeout | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get isRunning() {
    return this.#running !== undefined
  }

  /** Hides the progress or failure until the transfer reports again. */
  hideProgress() {
    // The transfer itself goes on; only `cancel` and `fail` stop it.
    this.state = 'idle'
    this.progress = 0
  }

  cancel() {
    this.#running?.controller.abort()
    this.#running?.end()
    this.#running = undefined
  }

  private fail() {
    this.cancel()
    this.state = 'failed'
    this.progress = 0
  }

  private report(written: number, total: number) {
    this.state = 'loading'
    // 1 of 3 bytes gives 33. A total of 0 or less gives 0 instead of a division by zero.
    this.progress = total > 0 ? Math.round((100 * written) / total) : 0
  }

  /** True once the installer has the package. Late events of a cancelled transfer are ignored. */
  async run({ download_url: address = '', version = '' }: AppUpgradeRecord): Promise<boolean> {
    if (!isSafeAddress(address) || !VERSION.test(version)) {
      this.fail()
      return false
    }
    this.cancel()
    const timeout = new IdleTimeout()
    this.#running = timeout
    const isOn = () => this.#running === timeout
    if (!(await network.fetch()).connected) {
      if (isOn()) this.cancel()
      Toast.info(translate('MAKE_SURE_THE_NETWORK_IS_OPEN'))
      return false
    }
    // A newer `run` or a `cancel` may have come during the wait.
    if (!isOn()) return false
    this.report(0, 0)
    const stopWatching = network.onChange(({ connected }) => {
      if (!connected && isOn()) this.fail()
    })
    let reported = 0
    const onProgress = (written: number, total: number) => {
      if (!isOn()) return
      timeout.restart()
      if (Date.now() - reported < REPORT_INTERVAL) return
      reported = Date.now()
      this.report(written, total)
    }
    const name = `${version}-release.apk`
    try {
      const { signal } = timeout.controller
      // The race ends the wait for a stalled transfer even if the download itself never settles.
      await Promise.race([appInstaller.download(address, name, { onProgress, signal }), timeout.expired])
      if (!isOn()) return false
      // The file is complete, so losing the network must not fail the installation.
      stopWatching()
      if (!(await appInstaller.install(name)))
        throw new Error('The downloaded file is not a package of this app')
      if (isOn()) this.#running = undefined
      return true
    } catch (error) {
      console.warn('The newer version could not be installed.', error)
      if (isOn()) this.fail()
      return false
    } finally {
      timeout.end()
      stopWatching()
    }
  }
}
