/*
 * Centres a message and a single button on an otherwise empty page; what happens on a tap is left
 * to the caller.
 */
import { TouchableOpacity, View } from 'react-native'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

/**
 * Texts left out or undefined get the translated defaults, looked up at each render. An empty
 * string counts as given and replaces the default.
 */
interface Props {
  onAddBaby: () => void
  title?: string
  /** What the page will offer once there is a baby. */
  subtitle?: string
  button?: string
}

/** Shown in place of a page about a baby, as long as the account has none. */
export function NoBabyEmptyView({
  onAddBaby,
  title = translate('还没有宝宝的信息呢'),
  subtitle = translate('添加宝宝，为您智能提醒疫苗接种计划'),
  button = translate('＋ 添加宝宝信息'),
}: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.page}>
      <EmptyStateView text1={title} text2={subtitle} style={{ paddingBottom: 28 }} />
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('ADD_BABY')}
        style={styles.button}
        onPress={onAddBaby}
      >
        <FontText fontFamily="SHM" style={styles.text}>
          {button}
        </FontText>
      </TouchableOpacity>
    </View>
  )
}

/**
 * The bottom padding of 120 lifts the centred content by 60. The radius is half the button's
 * minimum height, which makes its ends round; a text of two lines makes it 72 high, with flatter
 * sides.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, justifyContent: 'center', paddingHorizontal: spacing.side, paddingBottom: 120 },
  button: {
    minHeight: 52,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: new QDynamicValue('#FFF0E7', '#3A2A20'),
  },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: TINT_COLOR },
})
