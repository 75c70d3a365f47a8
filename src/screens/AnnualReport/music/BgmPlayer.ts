import { appLife } from '@/platform/appLife'
import { loadTrack } from '@/platform/loopingTrack'
import type { LoopingTrack } from '@/platform/loopingTrack/types'

type Listener = (isPlaying: boolean) => void

/**
 * Background music of the whole report. Its methods never throw; the latest call counts, also for a track that is still
 * loading.
 */
export class BgmPlayer {
  private static instance?: BgmPlayer
  static getInstance() {
    BgmPlayer.instance ??= new BgmPlayer()
    return BgmPlayer.instance
  }

  private sound?: LoopingTrack
  private loading?: Promise<void>
  private wanted: 'playing' | 'paused' | 'stopped' = 'stopped'
  private playing = false
  private readonly listeners = new Set<Listener>()

  private constructor() {
    // Pauses in the background, and only resumes if the user hadn't paused the music.
    appLife.onStateChange((state) => {
      if (this.playing && state !== 'inactive') this.callTrack(state === 'active' ? 'play' : 'pause')
    })
  }

  async ensureLoaded() {
    if (this.wanted === 'stopped') this.wanted = 'paused'
    if (this.sound) return
    this.loading ??= this.load()
    await this.loading
  }

  async playAsync() {
    this.wanted = 'playing'
    await this.ensureLoaded()
    if (this.wanted !== 'playing' || !this.sound) return
    // In the background the music only starts when the app returns.
    if (appLife.state() === 'background' || this.callTrack('play')) this.set(true)
  }

  async pauseAsync() {
    if (this.wanted === 'playing') this.wanted = 'paused'
    if (this.callTrack('pause')) this.set(false)
  }

  async stopAsync() {
    this.wanted = 'stopped'
    if (this.sound) this.unload()
  }

  toggleAsync() {
    return this.playing ? this.pauseAsync() : this.playAsync()
  }

  isPlaying() {
    return this.playing
  }

  addListener(listener: Listener) {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  private async load() {
    try {
      this.sound = await loadTrack(require('@/assets/images/BreastPumpingAnnualReport/bgm.mp3'))
    } catch {
      // The report stays silent; the music button tries again.
    }
    this.loading = undefined
    if (this.sound && this.wanted === 'stopped') this.unload()
  }

  private unload() {
    this.callTrack('pause')
    this.callTrack('unload')
    this.sound = undefined
    this.set(false)
  }

  /** Whether there is a track and the call succeeded. */
  private callTrack(call: keyof LoopingTrack) {
    try {
      this.sound?.[call]()
      return !!this.sound
    } catch {
      return false
    }
  }

  private set(playing: boolean) {
    this.playing = playing
    for (const listener of [...this.listeners]) {
      try {
        listener(playing)
      } catch {
        // The other listeners are still called.
      }
    }
  }
}
