/*
 * Shows the order in the store's `chargeDetail`, or a note if there is none. Both components
 * observe the store's data, so a changed order is drawn again with its new status and buttons.
 */
import { observer } from 'mobx-react'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ChargeOrder } from '@/services/rest/wallet'
import { useStore } from '@/stores/context'
import { OrderButtons, useOrderActions } from './OrderButtons'
import { statusText } from './orderStatus'
import { payWayName } from './payWays'
import { NoRecord, RecordDetail } from './Records'
import { useTimeToPay } from './useTimeToPay'

/**
 * A component of its own, because its hooks need an order and may not be called conditionally in
 * the page.
 */
const Order = observer(function Order({ order }: { order: ChargeOrder }) {
  const actions = useOrderActions()
  // The time is appended to the status only while it has a value; otherwise the status stands
  // alone.
  const left = useTimeToPay(order)
  const status = statusText(order.status)
  return (
    <CardPage>
      <RecordDetail
        coins={`+${order.fee ?? 0}`}
        state={left ? `${status} ${left}` : status}
        rows={[
          ['CHARGE_TYPE', payWayName(order.payType) + translate('PAY')],
          ['PAY_MONEY', `¥${order.payMoney ?? 0}`],
          ['CREATE_TIME', order.ctime],
          ['PAY_TIME', order.payTime],
          ['ORDER_NO', order.orderNo],
          ['SERIAL_NUM', order.tradeNo],
        ]}
      />
      <OrderButtons order={order} actions={actions} isColumn />
    </CardPage>
  )
})

/** An order of coins. While it is unpaid, the time left to pay is shown, too. */
const ChargeRecordDetail = observer(function ChargeRecordDetail() {
  const { chargeDetail } = useStore().wallet
  return chargeDetail ? <Order order={chargeDetail} /> : <NoRecord />
})

export default ChargeRecordDetail
