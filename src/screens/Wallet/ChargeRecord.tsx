/*
 * Shows the orders in the store's `chargeData`, with buttons to act on them. The first page is
 * loaded when the list opens, and `pagesIn` connects the list's state with `FlatList`. A tap asks
 * the store for the order's details and opens the detail page, which reads them from there.
 */
import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { FlatList, View } from 'react-native'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { pagesIn } from '@/components/loading/LoadState'
import { Card, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { type ChargeOrder, PAYING } from '@/services/rest/wallet'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { isPayableHere, OrderButtons, useOrderActions } from './OrderButtons'
import { statusText } from './orderStatus'
import { PayIcon, payWayName } from './payWays'
import { listStyle, NoRecord, RecordCoins } from './Records'

interface Props {
  order: ChargeOrder
  /**
   * The result of one `useOrderActions` call in the page, shared by all cards instead of a set for
   * each.
   */
  actions: ReturnType<typeof useOrderActions>
  onPress: () => void
}

/**
 * Draws one order. The buttons lie outside the row, so pressing them doesn't open the details. An
 * order without a fee shows "+0".
 */
function Order({ order, actions, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <Card>
      <Row
        {...testID(`ORDER_${order.orderNo}`)}
        icon={<PayIcon payType={order.payType} />}
        label={payWayName(order.payType) + translate('CHARGE')}
        note={order.ctime}
        hasArrow={false}
        onPress={onPress}
      >
        <RecordCoins coins={`+${order.fee ?? 0}`}>
          <FontText style={styles.status}>{statusText(order.status, 'WAIT_FOR_PAY')}</FontText>
        </RecordCoins>
      </Row>
      <OrderButtons order={order} actions={actions} />
    </Card>
  )
}

/** All orders of coins. */
const ChargeRecord = observer(function ChargeRecord({ navigation }: ScreenProps) {
  const { wallet } = useStore()
  const list = wallet.chargeData
  // `void` keeps the promise from being returned to React, which expects a cleanup function or
  // nothing.
  useEffect(() => void list.load(), [list])
  const actions = useOrderActions()
  const open = ({ orderNo }: ChargeOrder) => {
    // The details aren't awaited, so the page opens at once and is filled from the store.
    void wallet.setChargeDetail(orderNo)
    navigation.navigate('ChargeRecordDetail')
  }
  // Unpaid orders from another kind of phone are hidden: they can only be paid there.
  const shown = list.rows.filter((order) => order.status !== PAYING || isPayableHere(order))
  // Only `data` is filtered, while `pagesIn` gets the whole list: of ten loaded rows with three
  // unpaid orders from another kind of phone, seven cards appear.
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <DarkStatusBar barStyle="dark-content" />
      <FlatList
        data={shown}
        keyExtractor={({ orderNo }) => orderNo}
        contentContainerStyle={listStyle}
        onEndReachedThreshold={0.8}
        {...pagesIn(list, <NoRecord />)}
        renderItem={({ item }) => <Order order={item} actions={actions} onPress={() => open(item)} />}
      />
    </View>
  )
})

export default ChargeRecord

const sheet = QStyleSheet.create({
  status: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
