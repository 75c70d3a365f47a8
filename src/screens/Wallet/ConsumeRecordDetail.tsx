/*
 * Shows the trade that the wallet store holds in `consumeDetail`; the screen takes nothing but
 * `navigation` from its props. With a trade there, `RecordDetail` draws the amount and the rows,
 * and a card below leads to the feedback screen.
 */
import { observer } from 'mobx-react'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { noticeKind } from './noticeKind'
import { NoRecord, RecordDetail } from './Records'

/** One message or call that cost coins. */
const ConsumeRecordDetail = observer(function ConsumeRecordDetail({ navigation }: ScreenProps) {
  // Whatever opens this screen has to set `consumeDetail` first, or only the empty state appears.
  const { consumeDetail: trade } = useStore().wallet
  if (!trade) return <NoRecord />
  // The minus sign is added here, so a `payMoney` of 5 reads "-5" and a missing one "-0".
  return (
    <CardPage>
      <RecordDetail
        coins={`-${trade.payMoney ?? 0}`}
        state={translate('CONSUME_SUCCESS')}
        rows={[
          ['CONSUME_TYPE', noticeKind(trade)],
          ['CONSUME_OBJECT', trade.consumer],
          ['CONSUME_TIME', trade.ctime],
          ['PAY_ACCOUNT', trade.username],
          ['SERIAL_NUM', trade.tradeNo],
        ]}
      />
      <Card>
        <Row
          {...testID('HAVE_QUESTION_WITH_ORDER')}
          label={translate('HAVE_QUESTION_WITH_ORDER')}
          onPress={() => navigation.navigate('Feedback')}
        />
      </Card>
    </CardPage>
  )
})

export default ConsumeRecordDetail
