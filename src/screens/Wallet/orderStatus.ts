/*
 * Turns an order's status number into translated text, with the caller's `otherwise` or else an
 * empty string for a number that has no label.
 */
import { type TextKey, translate } from '@/config/i18n/translate'
import { HAS_CANCEL, HAS_PAID, PAY_FAILED, PAYING, WAIT_FOR_PAY } from '@/services/rest/wallet'

const LABELS: Partial<Record<number, TextKey>> = {
  [WAIT_FOR_PAY]: 'WAIT_FOR_PAY',
  [PAYING]: 'PAYING',
  [PAY_FAILED]: 'PAY_FAILED',
  [HAS_PAID]: 'HAS_PAID',
  [HAS_CANCEL]: 'HAS_CANCEL',
}

export const statusText = (status: number, otherwise?: TextKey) => {
  const label = LABELS[status] ?? otherwise
  return label ? translate(label) : ''
}
