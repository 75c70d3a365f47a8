/*
 * Builds its icon from a letter in a ring instead of an image, so that both take their colour from
 * one theme value. The touch area has the same measures as that of `HeaderIcon`, which lines the
 * two up in a header.
 */
import { TouchableOpacity, View } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

/** A header button that opens information about the page's subject. `label` is the text key of its accessible name. */
export function InfoButton({ label = 'BRAND_INFO', onPress }: { label?: TextKey; onPress: () => void }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={translate(label)}
      style={styles.place}
      onPress={onPress}
    >
      <View style={styles.circle}>
        <FontText style={styles.letter}>i</FontText>
      </View>
    </TouchableOpacity>
  )
}

/**
 * Has to stand before `sheet`, which reads it as soon as the module loads; the other order would
 * throw.
 */
const colour = new QDynamicValue('#333', '#999')

/**
 * The ring is round because its radius of 11 is half of its width and height.
 */
const sheet = QStyleSheet.create({
  place: { width: 60, height: 44, paddingRight: 16, alignItems: 'flex-end', justifyContent: 'center' },
  circle: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    borderColor: colour,
    alignItems: 'center',
    justifyContent: 'center',
  },
  letter: { fontSize: 14, lineHeight: 18, color: colour },
})
