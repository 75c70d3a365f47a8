import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Styles shared by the pages that the log-in page opens. */
export const formSheet = QStyleSheet.create({
  page: { backgroundColor: DynamicColors.cardBackgroundColor },
  /** At least as high as the page, so that `foot` is at its bottom. */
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
  /** Below the scrolling part, so that it is always visible. */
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
    color: '#f5bdbc',
  },
  grey: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  link: { padding: 12, fontSize: 14, lineHeight: 20, color: DynamicColors.tintColor },
})
