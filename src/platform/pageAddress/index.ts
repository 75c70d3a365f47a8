/*
 * Does nothing where there is no address bar, so callers need no check.
 */
import type { PageAddress } from './types'

export const pageAddress: PageAddress = {
  show() {},
  initialScreen: () => '',
  onBack: () => () => {},
  layer: () => () => {},
}
