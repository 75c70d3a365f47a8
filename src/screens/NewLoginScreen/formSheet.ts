import { actionColour } from '@/theme/colours'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

/** What the pages behind the log-in page have in common. */
export const formSheet = QStyleSheet.create({
  page: { backgroundColor: DynamicColors.cardBackgroundColor },
  /** As high as the page at least, so that what belongs to the foot stands there. */
  content: { flexGrow: 1, paddingBottom: 24 },
  title: {
    marginTop: 30,
    marginBottom: 24,
    marginHorizontal: 30,
    fontSize: 20,
    lineHeight: 28,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  smallTitle: { marginTop: 0, marginBottom: 4 },
  /** Stands below what scrolls, so that it is always in sight. */
  footer: { paddingTop: 8, backgroundColor: DynamicColors.cardBackgroundColor },
  inFooter: { marginHorizontal: 30, marginVertical: 12 },
  foot: { marginTop: 'auto', paddingTop: 24 },
  ways: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: 18 },
  submit: { marginHorizontal: 30 },
  tips: {
    marginTop: 8,
    marginHorizontal: 30,
    fontSize: 12,
    lineHeight: 17,
    color: new QDynamicValue('#C24A44', tavemiTheme.RUTOU_COLOR),
  },
  grey: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  link: { padding: 12, fontSize: 14, lineHeight: 20, color: actionColour },
})
