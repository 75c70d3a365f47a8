import { translate } from '@/config/i18n/translate'
import type { WalletTrade } from '@/services/rest/wallet'

const MESSAGE = 2

/** What the coins were spent on. */
export const noticeKind = ({ tradeType }: WalletTrade) =>
  translate(tradeType === MESSAGE ? 'MESSAGE_SEND' : 'PHONE_CALL_2') + translate('CONSUME')
