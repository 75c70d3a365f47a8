import type { PageAddress } from './types'

export const pageAddress: PageAddress = {
  show() {},
  asked: () => '',
  onBack: () => () => {},
  layer: () => () => {},
}
