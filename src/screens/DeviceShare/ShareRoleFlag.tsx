import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

const LOOKS = { 只读: 'looks', 可控: 'controls', DEVICE_SHARED_FROM_OTHERS: 'received' } as const
const ROLES = [undefined, '只读', '可控'] as const

/** A label that tells how an appliance is shared. */
export function ShareFlag({ text }: { text: keyof typeof LOOKS }) {
  const styles = sheet.useDynamicStyle()
  return <FontText style={[styles.flag, styles[LOOKS[text]]]}>{translate(text)}</FontText>
}

/** A label that tells whether somebody may only look, or control the appliance, too. */
export function ShareRoleFlag({ role = 0 }: { role?: number | string }) {
  const text = ROLES[Number(role)]
  return text ? <ShareFlag text={text} /> : null
}

const sheet = QStyleSheet.create({
  flag: {
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    color: '#fff',
  },
  looks: { backgroundColor: DynamicColors.extraGary },
  controls: { backgroundColor: DynamicColors.tintColor },
  received: { fontSize: 11, color: '#C85A1A', backgroundColor: 'rgba(242,140,72,0.15)' },
})
