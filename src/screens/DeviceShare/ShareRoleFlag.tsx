import { actionColour } from '@/components/Card'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

const ROLES = ['', '只读', '可控']

/** Whether somebody may only look, or control too. */
export function ShareRoleFlag({ role = 0 }: { role?: number | string }) {
  const styles = sheet.useDynamicStyle()
  const text = ROLES[Number(role)]
  if (!text) return null
  return <FontText style={[styles.flag, Number(role) === 2 && styles.controls]}>{translate(text)}</FontText>
}

const sheet = QStyleSheet.create({
  flag: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    color: DynamicColors.cardBackgroundColor,
    backgroundColor: DynamicColors.subTitleTextColor,
  },
  controls: { backgroundColor: actionColour },
})
