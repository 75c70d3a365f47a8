/*
 * Gives each way to pay its name, drawing and colour. Both exports look it up through `wayOf`, so
 * name and icon always belong together.
 */
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { ALIPAY, IN_APP_PURCHASE, WECHAT_PAY } from '@/services/rest/wallet'
import { DynamicColors } from '@/theme/kit'

const WAYS = {
  [WECHAT_PAY]: { label: 'WECHAT', drawing: 'AppLoginWechat', colour: '#07883F' },
  [ALIPAY]: { label: 'ALIPAY', drawing: 'WalletCard', colour: '#1468C8' },
  [IN_APP_PURCHASE]: { label: 'IOS_IN_PURCHASE', drawing: 'WalletBag', colour: undefined },
} as const

/**
 * A number that isn't in the table is shown as WeChat, so callers get no empty name or icon.
 */
const wayOf = (payType: number) => WAYS[payType as keyof typeof WAYS] ?? WAYS[WECHAT_PAY]

export const payWayName = (payType: number) => translate(wayOf(payType).label)

export function PayIcon({ payType }: { payType: number }) {
  const defaultColour = DynamicColors.titleTextColor.useDynamicValue()
  // The default applies because the table's colour is undefined; null would be passed on as it is.
  const { drawing, colour = defaultColour } = wayOf(payType)
  return <Drawing name={drawing} width={24} height={24} fill={colour} />
}
