/*
 * Fills an empty list with a drawing made of a magnifying glass, a cross and a badge, and two
 * lines of translated text below it.
 */
import { StyleSheet, View } from 'react-native'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { ACCENT, DARK, GREY } from './look'

/** Shown when there are no posts. */
export const NoPosts = () => (
  <View style={styles.place}>
    <View style={styles.picture}>
      <Drawing name="AppPofileSearch" width={96} height={96} fill="#B9BBBE" />
      <FontText style={styles.cross}>✕</FontText>
      <View style={styles.badge}>
        <FontText fontFamily="SHB" style={styles.question}>
          ?
        </FontText>
      </View>
    </View>
    <FontText fontFamily="SHM" style={styles.title}>
      {translate('暂无相关内容，去看看别的吧')}
    </FontText>
    <FontText style={styles.text}>{translate('更多精彩内容正在赶来的路上...')}</FontText>
  </View>
)

/**
 * The picture box has the size of the drawing, 96 by 96, and the cross and badge are placed by
 * offsets within it. The cross is centred at 23 + 40 / 2 = 43 across and 27 + 32 / 2 = 43 down, so
 * a change to the drawing's size means new offsets for both.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', paddingTop: 48, paddingBottom: 24, paddingHorizontal: 12 },
  picture: { width: 96, height: 96, marginBottom: 20 },
  /** In the middle of the magnifying glass. */
  cross: {
    position: 'absolute',
    left: 23,
    top: 27,
    width: 40,
    fontSize: 22,
    lineHeight: 32,
    textAlign: 'center',
    color: '#B9BBBE',
  },
  badge: {
    position: 'absolute',
    top: 4,
    right: 6,
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ACCENT,
  },
  question: { fontSize: 15, lineHeight: 20, color: '#fff' },
  title: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: DARK },
  text: { marginTop: 6, fontSize: 14, lineHeight: 20, textAlign: 'center', color: GREY },
})
