/*
 * Lists the coins spent within a range of days, which the bar at the top shows and changes.
 * `useRange` keeps the range and supplies the sheet to choose it; `load` turns it into a request
 * to the store, whose `consumeData` fills the list. A tap puts the record into the store and opens
 * its detail page.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react'
import { useLayoutEffect } from 'react'
import { FlatList, Image, TouchableOpacity, View } from 'react-native'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { pagesIn } from '@/components/loading/LoadState'
import { Card, Row } from '@/components/rows/Card'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { noticeKind } from './noticeKind'
import type { Range } from './RangeSheet'
import { listStyle, NoRecord, RecordCoins } from './Records'
import { useRange } from './useRange'

/**
 * The format of the request's times. The bar uses the shorter `dayText` instead.
 */
const MOMENT = 'YYYY-MM-DD HH:mm:ss'
const dayText = (date: Date) => dayjs(date).format('YYYY.MM.DD')

/** The coins spent on messages and calls, for one appliance or for all. */
const ConsumeRecord = observer(function ConsumeRecord({
  navigation,
  route,
}: ScreenProps<{ device?: { sno?: string } }>) {
  const { wallet } = useStore()
  const styles = sheet.useDynamicStyle()
  const list = wallet.consumeData
  // Undefined if the page was opened without an appliance; the request then names none and covers
  // all of them.
  const sno = route.params?.device?.sno
  // Both days count in full: a range of a single day runs from 00:00:00 to 23:59:59. Without
  // `endOf` the records of the last day after the time in `to` would be missing.
  const load = ({ from, to }: Range) =>
    wallet.getConsumeRecord({
      startTime: dayjs(from).startOf('day').format(MOMENT),
      endTime: dayjs(to).endOf('day').format(MOMENT),
      sno,
    })
  // `useRange` gets `load` because the effect below depends on `sno` alone and doesn't run when
  // another range is chosen.
  const { range, choose, sheet: rangeSheet } = useRange(load)
  // A layout effect: the list may still hold other days, which must not be visible.
  useLayoutEffect(() => void load(range), [sno])
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <DarkStatusBar barStyle="dark-content" />
      <TouchableOpacity accessibilityRole="button" {...testID('RANGE')} style={styles.range} onPress={choose}>
        <FontText style={styles.days}>{`${dayText(range.from)}-${dayText(range.to)}`}</FontText>
        <Image source={require('@/assets/images/arrow_down.png')} style={styles.arrow} />
      </TouchableOpacity>
      <FlatList
        data={list.rows}
        keyExtractor={({ orderNo }) => orderNo}
        contentContainerStyle={[listStyle, styles.list]}
        onEndReachedThreshold={0.8}
        {...pagesIn(list, <NoRecord />)}
        renderItem={({ item }) => (
          <Card>
            <Row
              {...testID(`TRADE_${item.orderNo}`)}
              label={`${noticeKind(item)} ${item.consumer ?? ''}`}
              note={item.ctime}
              hasArrow={false}
              onPress={() => {
                // The record must be set before the navigation, since the detail page is given no
                // parameters.
                wallet.setConsumeDetail(item.orderNo)
                navigation.navigate('ConsumeRecordDetail')
              }}
            >
              <RecordCoins coins={`-${item.payMoney ?? 0}`} />
            </Row>
          </Card>
        )}
      />
      {rangeSheet}
    </View>
  )
})

export default ConsumeRecord

/**
 * The list's own top padding comes after the shared `listStyle` in the style array and so takes
 * precedence over it.
 */
const sheet = QStyleSheet.create({
  range: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  days: { fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  arrow: { width: 10, height: 6, tintColor: DynamicColors.subTitleTextColor },
  list: { paddingTop: 12 },
})
