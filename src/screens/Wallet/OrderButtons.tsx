/*
 * Offers the two things to do with an order that is still being paid: cancel it or go on to pay.
 * The hook `useOrderActions` builds both actions from the wallet store, and the caller hands them
 * to `OrderButtons` together with the order. This way one call of the hook can serve a whole list
 * of orders.
 */
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import { type ChargeOrder, PAYING } from '@/services/rest/wallet'
import { showServerMessage } from '@/services/toast'
import { supportPayTypeList } from '@/services/wallet/payment'
import { useStore } from '@/stores/context'
import { QStyleSheet } from '@/theme/kit'
import { usePayment } from './usePayment'

/** Pays or cancels an order that isn't paid yet. */
export function useOrderActions() {
  const { wallet } = useStore()
  // Without a second argument to `usePayment`, nothing further runs here after a successful
  // payment.
  const [pay] = usePayment(({ orderNo, payType, chargeModeAdditionalData: productId }: ChargeOrder) =>
    wallet.pay({ orderNo, payType, productId }),
  )
  // Only a refusal gets a message here; a successful cancellation shows none.
  const [cancel] = useTask(async (order: ChargeOrder) => {
    const answer = await wallet.cancelChargeOrder(order.orderNo)
    if (!answer.success) showServerMessage(answer, 'UPDATE_FAILED')
  })
  return { pay, cancel }
}

/**
 * An order can carry a way to pay that this phone doesn't offer; then it can still be cancelled
 * but not paid.
 */
export const isPayableHere = ({ payType }: ChargeOrder) => supportPayTypeList().includes(payType)

interface Props {
  order: ChargeOrder
  actions: ReturnType<typeof useOrderActions>
  /** The buttons stand one above the other. */
  isColumn?: boolean
}

export function OrderButtons({ order, actions, isColumn }: Props) {
  const styles = sheet.useDynamicStyle()
  // This comes after the hook, which has to run on each render even when the order's status
  // changes.
  if (order.status !== PAYING) return null
  // Side by side, the buttons share the width equally through `flex: 1`; in a column that style is
  // left out.
  const button = [styles.button, !isColumn && styles.beside]
  return (
    <View style={isColumn ? styles.column : styles.row}>
      <QButton
        primary
        testId="CANCEL_PAY"
        text={translate('CANCEL_PAY')}
        style={button}
        onPress={() => actions.cancel(order)}
      />
      {isPayableHere(order) && (
        <QButton
          testId="GO_PAY"
          text={translate('GO_PAY')}
          style={button}
          onPress={() => actions.pay(order)}
        />
      )}
    </View>
  )
}

const sheet = QStyleSheet.create({
  row: { flexDirection: 'row', gap: 10, padding: 12, paddingHorizontal: 18 },
  column: { gap: 12, marginTop: 12 },
  button: { marginHorizontal: 0 },
  beside: { flex: 1 },
})
