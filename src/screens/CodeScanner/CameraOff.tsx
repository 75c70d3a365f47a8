/*
 * Fills the scanner's square with a hint and a button while the camera is refused; it keeps no
 * state, and the asking is left to `onPress`.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { HighlightButton } from './HighlightButton'

/** Shown in place of the camera's picture when access to the camera was refused. */
export const CameraOff = ({ style, onPress }: { style: StyleProp<ViewStyle>; onPress: () => void }) => (
  <View style={[styles.place, style]}>
    <FontText style={styles.text}>{translate('CAMERA_PERMISSION_TIPS_TITLE') + translate('未开启')}</FontText>
    <HighlightButton
      {...testID('ALLOW_CAMERA')}
      style={styles.button}
      textStyle={styles.text}
      onPress={onPress}
    >
      {translate('GO_TO_ENABLE')}
    </HighlightButton>
  </View>
)

/**
 * `place` is absolute but has no position or size of its own, so the caller's `style` has to bring
 * `left`, `top`, `width` and `height`.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', alignItems: 'center', justifyContent: 'center', gap: 14, padding: 12 },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: '#fff' },
  button: { paddingHorizontal: 28, paddingVertical: 11, borderRadius: 22, backgroundColor: '#444' },
})
