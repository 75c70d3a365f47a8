import { reaction, runInAction, when } from 'mobx'
import { appEvents } from '@/config/events'
import { isLoggedIn } from '@/config/globals'
import { supportWidget } from '@/config/templateAccess'
import { afterFrame } from '@/config/utils/frame'
import { shouldEnterProfileSetup } from '@/services/account/profileSetupGate'
import { type HomeLink, openedLink } from '@/services/homeLinks'
import { navigation } from '@/services/navigation'
import { getDeviceList } from '@/services/sdk/deviceManager'
import type { RootStores } from '@/stores/registry'
import { autoConnectBleDevices } from './autoConnect'

const REFRESH_INTERVAL = 10_000
const POPUPS_DELAY = 1000
const WIDGETS_DELAY = 2000

async function fillWidgets(stores: RootStores) {
  try {
    const { synchronizeWidget } = await import('@/stores/WidgetSync')
    await synchronizeWidget(stores)
  } catch (error) {
    console.warn('The widgets could not be updated.', error)
  }
}

interface Options {
  stores: RootStores
  /** Fetches the homes and what belongs to them. */
  loadHome: () => Promise<unknown>
  checkPopups: () => void
  onLink: (link: HomeLink) => void
}

/**
 * The home's work in the background: refreshing and connecting devices, following links, checking for pop-ups.
 * It goes on behind other pages and ends with the screen; answers that come later have no effect.
 */
export class HomeWork {
  private readonly options: Options
  private readonly stops: (() => void)[] = []
  private isInFront = false
  private hasBegun = false
  private asksProfile = false
  private hasEnded = false
  private popups: ReturnType<typeof setTimeout> | undefined

  constructor(options: Options) {
    this.options = options
  }

  /** Returns the function that ends the work. */
  start() {
    const { stores, loadHome } = this.options
    const refresh = setInterval(() => {
      if (isLoggedIn()) void getDeviceList()
    }, REFRESH_INTERVAL)
    this.stops.push(
      () => clearInterval(refresh),
      autoConnectBleDevices(stores, () => this.isInFront),
      this.loadFirstDevices(),
      appEvents.on('firstAgreeLicenseEvent', () => {
        if (!stores.homes.data.length) void loadHome()
      }),
      when(() => stores.appState.init, this.followLinks),
    )
    if (supportWidget()) {
      const widgets = setTimeout(fillWidgets, WIDGETS_DELAY, stores)
      this.stops.push(() => clearTimeout(widgets))
    }
    void stores.messages.getSetting()
    return () => {
      this.hasEnded = true
      clearTimeout(this.popups)
      for (const stop of this.stops) stop()
    }
  }

  /**
   * Loads the devices once the SDK knows that one of them is the user's. That may be after the log-in has loaded them,
   * and a Bluetooth pump reports nothing that would load them again.
   */
  private loadFirstDevices() {
    const { deviceCacheList, deviceList } = this.options.stores
    return reaction(
      () => deviceCacheList.cache,
      (found) => {
        if (!deviceList.data.length && found.some(({ isBind }) => isBind)) void deviceList.getDeviceList()
      },
      { fireImmediately: true },
    )
  }

  private followLinks = () => {
    const follow = (link?: HomeLink) => {
      // Without an account nobody can use what a link opens or offers: the link waits until the user has logged in.
      if (!link || !isLoggedIn()) return
      runInAction(() => openedLink.set(undefined))
      this.options.onLink(link)
    }
    this.stops.push(reaction(() => openedLink.get(), follow, { fireImmediately: true }))
  }

  /** On the first visit the homes load first, then the baby's profile may be asked for; pop-ups come last. */
  focus = async () => {
    this.isInFront = true
    if (!this.hasBegun) {
      this.hasBegun = true
      await afterFrame()
      if (this.hasEnded) return
      await this.options.loadHome()
      if (this.hasEnded) return
      this.asksProfile = await shouldEnterProfileSetup()
    }
    // Not over a page that was opened meanwhile: this runs again when the home is back in front.
    if (this.hasEnded || !this.isInFront) return
    if (this.asksProfile) {
      this.asksProfile = false
      return navigation.navigate('ProfileSetupStep1')
    }
    clearTimeout(this.popups)
    this.popups = setTimeout(this.options.checkPopups, POPUPS_DELAY)
  }

  blur = () => {
    this.isInFront = false
  }
}
