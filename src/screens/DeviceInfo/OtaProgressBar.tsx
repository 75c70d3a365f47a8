/*
 * Shows the progress both as the width of a filled bar and as a value for screen readers, with
 * fixed texts below. The number is used as a percentage without clamping, so callers must keep it
 * between 0 and 100; 45 fills 45% of the track.
 */
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TipLine } from './TipLine'

/** The progress of an update, its usual duration, and advice. */
export function OtaProgressBar({ progress }: { progress: number }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.whole}>
      <View
        accessibilityRole="progressbar"
        accessibilityLabel={translate('更新中')}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={progress}
        style={styles.track}
      >
        <View style={[styles.fill, { width: `${progress}%` }]} />
      </View>
      <FontText style={styles.hint}>{translate('预计需要3～5分钟')}</FontText>
      <TipLine mark="info" text={translate('OTA_TIPS')} />
    </View>
  )
}

/**
 * The track hides its overflow, so a fill of only a few percent still follows the rounded end.
 */
const sheet = QStyleSheet.create({
  whole: { alignSelf: 'stretch', marginTop: 8 },
  track: {
    height: 8,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: DynamicColors.borderBottomColor,
  },
  fill: { height: 8, borderRadius: 4, backgroundColor: DynamicColors.tintColor },
  hint: {
    marginTop: 10,
    marginBottom: 14,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
