/*
 * Draws a baby's picture as one button with a plus badge on it and a hint below. It holds no
 * state: the caller hands in the picture and gender and decides what a tap does, so a new picture
 * appears once the caller passes it back in.
 */
import { TouchableOpacity, View } from 'react-native'
import { BabyAvatar } from '@/components/babies/BabyAvatar'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { BabyRecord } from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'

interface Props {
  /**
   * Two fields are enough, so a form can show values that are not saved yet and belong to no full
   * record.
   */
  baby: Pick<BabyRecord, 'avatar' | 'gender'>
  onPress: () => void
}

/** The baby's picture, which a tap changes. */
export function BabyAvatarPicker({ baby, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  // One text for both uses: it labels the button for screen readers and stands under the picture.
  const hint = translate('点击上传宝宝头像')
  return (
    <View style={styles.place}>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('AVATAR')}
        accessibilityLabel={hint}
        onPress={onPress}
      >
        <BabyAvatar baby={baby} size={110} />
        <View style={styles.badge}>
          <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
        </View>
      </TouchableOpacity>
      <FontText style={styles.hint}>{hint}</FontText>
    </View>
  )
}

const sheet = QStyleSheet.create({
  place: { alignItems: 'center', gap: 12, paddingVertical: 8 },
  badge: {
    position: 'absolute',
    right: -14,
    bottom: -8,
    width: 50,
    height: 50,
    borderRadius: 25,
    borderWidth: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: DynamicColors.cardBackgroundColor,
    backgroundColor: TINT_COLOR,
  },
  plus: { width: 20, height: 20, tintColor: '#fff' },
  hint: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
