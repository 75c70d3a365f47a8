/*
 * Draws two cards side by side: the cans that were used, and the money spent on the current stage
 * and in total. It holds no state and computes nothing: the figures come in as props and go
 * through the shared formatters. The same component serves the page and the saved picture, which
 * differ only in the edit button.
 */
import type { ReactNode } from 'react'
import { TouchableOpacity, View } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formatCanCount, formatMoney } from '@/services/formula/formula'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

/**
 * The figures as `useArchive` returns them. Each is optional, because they are missing until the
 * details have loaded and again if loading them fails. The export view extends this type, so a new
 * figure reaches both places through their spread props.
 */
export interface FormulaFigures {
  canCount?: number
  /**
   * What the selected stage has cost, unlike `totalCostAmount`, which is labelled as the total.
   */
  costAmount?: number
  totalCostAmount?: number
}

interface Props extends FormulaFigures {
  /**
   * Without this callback there is no edit button, even outside of export mode.
   */
  onEditCanCount?: () => void
  /** Drawn for the saved picture, without buttons. */
  exportMode?: boolean
}

/** How much formula a baby has had, and for how much money. */
export function FormulaCostSummary({ exportMode, onEditCanCount, ...figures }: Props) {
  const styles = sheet.useDynamicStyle()
  // Missing figures are passed to the formatters as undefined and not replaced by 0 here, so the
  // formatters decide how an unknown value looks.
  return (
    <View style={styles.cards}>
      <View style={[styles.card, styles.cans]}>
        <View style={styles.head}>
          <Picture source={require('@/assets/images/smartFeeding/formula.png')} style={styles.can} />
          {!exportMode && onEditCanCount && (
            <TouchableOpacity
              accessibilityRole="button"
              {...testID('EDIT_CANS')}
              accessibilityLabel={translate('编辑消耗罐数')}
              hitSlop={8}
              style={styles.edit}
              onPress={onEditCanCount}
            >
              <Picture source={require('@/assets/images/home/home_icon_edit.png')} style={styles.pencil} />
            </TouchableOpacity>
          )}
        </View>
        <FontText style={styles.label}>{translate('当前消耗罐数')}</FontText>
        <View style={styles.amount}>
          <FontText fontFamily="MSD" style={styles.number}>
            {formatCanCount(figures.canCount)}
          </FontText>
          <FontText style={styles.label}>{translate('罐')}</FontText>
        </View>
      </View>
      <View style={[styles.card, styles.costs]}>
        <Cost icon={<Coin />} label={translate('现阶段花销')} amount={figures.costAmount} />
        <View style={styles.line} />
        <Cost icon={<Wallet />} label={translate('总花销')} amount={figures.totalCostAmount} isTotal />
      </View>
    </View>
  )
}

interface CostProps {
  icon: ReactNode
  label: string
  amount?: number
  /**
   * Changes only the colour of the amount.
   */
  isTotal?: boolean
}

/**
 * One line of the cost card. The label takes all the free width, which pushes the amounts of both
 * lines to the right edge.
 */
function Cost({ icon, label, amount, isTotal }: CostProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.cost}>
      {icon}
      <FontText style={[styles.label, styles.costLabel]}>{label}</FontText>
      <FontText fontFamily="SHM" style={[styles.money, isTotal && styles.total]}>
        {formatMoney(amount)}
      </FontText>
    </View>
  )
}

/**
 * Shared by the outlines of both icons. They are drawn in a box of 24 and shown at 20, so the
 * stroke of 1.8 appears as 1.8 × 20 / 24 = 1.5.
 */
const strokeProps = { fill: 'none', stroke: TINT_COLOR, strokeWidth: 1.8, strokeLinecap: 'round' } as const

const Coin = () => (
  <Svg width={20} height={20} viewBox="0 0 24 24">
    <Circle cx={12} cy={12} r={9.5} {...strokeProps} />
    <Path d="M8.5 7l3.5 4.500L15.5 7M12 11.500V17M9 12h6M9 14.500h6" {...strokeProps} />
  </Svg>
)

/**
 * The clasp is a filled dot, so it takes the tint as its fill instead of the shared stroke, whose
 * `fill` is none.
 */
const Wallet = () => (
  <Svg width={20} height={20} viewBox="0 0 24 24">
    <Path
      d="M17 7V5.500A1.5 1.5 0 0 0 15 4L5 6a2.5 2.5 0 0 0-2 2.500V18a2 2 0 0 0 2 2h14a2 2 0 0 0 2-2V9a2 2 0 0 0-2-2H5"
      {...strokeProps}
    />
    <Circle cx={16.5} cy={13.5} r={1.4} fill={TINT_COLOR} />
  </Svg>
)

/**
 * The two cards share the row at about four to five, which leaves more room for the lines with
 * label and amount. `minWidth: 0` lets a card become narrower than its content. In a style list
 * the later entry wins, so `total` has to follow `money` to replace its colour.
 */
const sheet = QStyleSheet.create({
  cards: { flexDirection: 'row', gap: 10 },
  card: {
    minWidth: 0,
    padding: 12,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  cans: { flex: 4 },
  costs: { flex: 5, justifyContent: 'space-evenly' },
  head: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 4 },
  can: { width: 28, height: 28, marginLeft: -4 },
  edit: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  pencil: { width: 22, height: 22, tintColor: TINT_COLOR },
  label: { fontSize: 12, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  number: { fontSize: 30, lineHeight: 38, color: DynamicColors.titleTextColor },
  cost: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 6 },
  costLabel: { flex: 1, minWidth: 0 },
  money: { fontSize: 14, lineHeight: 20, color: DynamicColors.titleTextColor },
  total: { color: new QDynamicValue('#B4501A', '#FFB27A') },
  line: { height: 1, backgroundColor: DynamicColors.borderBottomColor },
})
