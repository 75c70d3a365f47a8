/*
 * Holds the pieces that the wallet's record screens share: the details of one record, the coins at
 * the end of a row, the empty state and the padding of lists. `RecordDetail` shows `coins` and
 * `state` as they are given, so a sign or a translation is up to the caller, while it translates
 * the labels of the rows itself.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { Card, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { Coins } from './Coins'

/** Details of coins that were bought or spent. A detail without a value has no row. */
export function RecordDetail({ coins, state, rows }: Record<'coins' | 'state', string> & { rows: Details }) {
  const styles = sheet.useDynamicStyle()
  return (
    <>
      <View style={styles.top}>
        <Coins text={coins} size={36} />
        <FontText style={styles.state}>{state}</FontText>
      </View>
      <Card>
        {rows.map(
          ([label, value]) =>
            !!value && (
              <Row key={label} label={translate(label)} isWide>
                <FontText selectable style={styles.value}>
                  {value}
                </FontText>
              </Row>
            ),
        )}
      </Card>
    </>
  )
}

/**
 * An empty string counts as no value, but the text "0" keeps its row. Labels are also the React
 * keys, so each may occur only once in a list.
 */
type Details = [label: TextKey, value: string | undefined][]

/** Number of coins at the end of a row, with the order's state below as `children`. */
export const RecordCoins = ({ coins, children }: { coins: string; children?: ReactNode }) => (
  <View style={{ alignItems: 'flex-end' }}>
    <Coins text={coins} />
    {children}
  </View>
)

/**
 * A component and not a fixed element, so the text is translated when it is drawn, in the language
 * of that moment.
 */
export const NoRecord = () => (
  <EmptyStateView text1={translate('NO_RECORD')} style={{ paddingTop: 120, paddingBottom: 0 }} />
)

/**
 * Only distances and no colours, so a plain object is enough where the other styles depend on
 * light or dark mode.
 */
export const listStyle = { padding: spacing.side, paddingBottom: 40, gap: spacing.gap }

const sheet = QStyleSheet.create({
  top: { alignItems: 'center', gap: 6, paddingVertical: 20 },
  state: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  // Lets long numbers wrap.
  value: {
    maxWidth: '100%',
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'right',
    color: DynamicColors.subTitleTextColor,
  },
})
