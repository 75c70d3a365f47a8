import { fieldColour } from '@/theme/colours'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** What the fields hand to their text inputs. */
export const useFieldProps = () => ({
  selectionColor: '#8a8a8a',
  placeholderTextColor: DynamicColors.subTitleTextColor.useDynamicValue(),
})

/** The grey box that the fields of the log-in forms share. */
export const fieldSheet = QStyleSheet.create({
  box: {
    marginTop: 24,
    marginHorizontal: 30,
    height: 50,
    borderRadius: 8,
    backgroundColor: fieldColour,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 16, paddingHorizontal: 16, paddingVertical: 0, color: DynamicColors.normalTextColor },
  inRow: { flex: 1, minWidth: 0, height: '100%' },
  /** The older look: a line under the text, and what belongs to the field over its end. */
  underlined: { marginTop: 24, marginHorizontal: 30, height: 50 },
  underlinedText: { height: 50, paddingVertical: 0 },
  atEnd: { position: 'absolute', right: 0, top: 0 },
})
