import type { Splash } from './types'

/** Part of public/index.html, so that it is visible before the app has loaded. */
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
