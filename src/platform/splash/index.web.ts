import type { Splash } from './types'

/** It stands in the page itself, so that it is there before the app is. */
const overlay = () => document.getElementById('splash')

export const splash: Splash = {
  async show() {
    overlay()?.removeAttribute('hidden')
  },
  async hide() {
    overlay()?.setAttribute('hidden', '')
  },
  async restart() {
    location.reload()
  },
}
