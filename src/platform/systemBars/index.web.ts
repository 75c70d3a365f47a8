/*
 * Colours the browser's own bars through the page's `theme-color` tag; a page without that tag
 * stays as it is.
 */
import type { SystemBars } from './types'

export const systemBars: SystemBars = {
  setNavigationBarColor(colour) {
    document.querySelector('meta[name="theme-color"]')?.setAttribute('content', colour)
  },
}
