/*
 * Lays out a row with two separate touch areas: the avatar, name and age call `onSwitch`, and the
 * text link at the right calls `onAddVaccine`. It keeps no state and does no navigation, so the
 * parent decides what both taps lead to. Everything shown is derived from `baby` on each render,
 * with the age computed from the birthday by `formatBabyAge`.
 */
import { TouchableOpacity, View } from 'react-native'
import { BabyAvatar } from '@/components/babies/BabyAvatar'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formatBabyAge } from '@/services/babies/age'
import type { BabyRecord } from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

interface Props {
  /**
   * The name may be empty: the fallback uses `||`, not `??`, so an empty string is replaced by the
   * translated word too.
   */
  baby: BabyRecord
  onSwitch: () => void
  onAddVaccine: () => void
}

/** The plan's baby, with buttons to switch to another one and to add vaccines. */
export function BabyBar({ baby, onSwitch, onAddVaccine }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.bar}>
      <TouchableOpacity accessibilityRole="button" {...testID('BABY')} style={styles.baby} onPress={onSwitch}>
        <BabyAvatar baby={baby} size={40} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <FontText fontFamily="SHM" numberOfLines={1} style={styles.name}>
              {baby.name || translate('宝宝')}
            </FontText>
            <Picture source={require('@/assets/images/arrow_down.png')} style={styles.arrow} />
          </View>
          <FontText style={styles.age}>{formatBabyAge(baby.birthday)}</FontText>
        </View>
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('ADD_VACCINE')}
        style={styles.link}
        onPress={onAddVaccine}
      >
        <FontText style={styles.linkText}>{translate('添加疫苗')}</FontText>
      </TouchableOpacity>
    </View>
  )
}

/**
 * `baby` takes the width that the link leaves. Within it `name` may shrink but doesn't grow, so a
 * long name is cut on its single line while the arrow keeps its 12 points, and a short name has
 * the arrow right behind it.
 */
const sheet = QStyleSheet.create({
  bar: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: spacing.side,
    paddingVertical: 8,
  },
  baby: { flex: 1, minWidth: 0, minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, minWidth: 0 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, minWidth: 0, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  arrow: { width: 12, height: 12, tintColor: DynamicColors.titleTextColor },
  age: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  link: { minHeight: 48, justifyContent: 'center' },
  linkText: { fontSize: 15, lineHeight: 22, color: TINT_COLOR },
})
