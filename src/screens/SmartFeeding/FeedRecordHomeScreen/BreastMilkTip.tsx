/*
 * Shows a dialog when `isVisiting` turns true, unless a stored flag says that the user has had
 * enough of it. The effect reads the flag at the start of each visit and opens the dialog from the
 * answer; `close` writes the flag if the box is ticked and then hides the dialog. Ticking alone
 * stores nothing, so the choice counts only once the button is pressed.
 */
import { useEffect, useState } from 'react'
import { Pressable, View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

const HIDDEN_KEY = 'smart_feeding_breast_feed_tip_hidden'
const ACCENT = '#FE6B00'

/** A hint at each visit to the breast milk tab, until the user ticks "don't remind me again". */
export function BreastMilkTip({ isVisiting }: { isVisiting: boolean }) {
  const styles = sheet.useDynamicStyle()
  const [isShown, setShown] = useState(false)
  const [isLast, setLast] = useState(false)
  useEffect(() => {
    if (!isVisiting) return
    // The flag is read asynchronously. If the user leaves the tab before the answer, the cleanup
    // sets this to false and the dialog doesn't open over another tab.
    let isCurrent = true
    const show = () => {
      if (!isCurrent) return
      // After a failed save the box would still be ticked from the last time, so each showing
      // starts without the tick.
      setLast(false)
      setShown(true)
    }
    // Only a stored '1' suppresses the hint. A missing flag shows it, and so does a failed read,
    // through the second argument of `then`.
    keyValue.getItem(HIDDEN_KEY).then((hidden) => hidden === '1' || show(), show)
    return () => {
      isCurrent = false
    }
  }, [isVisiting])

  const close = async () => {
    // A failed write is swallowed so that the dialog still closes; the hint then comes back at the
    // next visit.
    if (isLast) await keyValue.setItem(HIDDEN_KEY, '1').catch(() => {})
    setShown(false)
  }
  return (
    <DialogModal
      visible={isShown}
      title={translate('温馨提示')}
      windowsStyle={styles.window}
      content={
        <View style={styles.content}>
          <FontText style={styles.text}>
            {translate('请根据宝宝实际母乳摄入量记录，宝宝的喂养记录、分析将更准确哦')}
          </FontText>
          <Pressable
            accessibilityRole="checkbox"
            aria-checked={isLast}
            style={styles.last}
            onPress={() => setLast(!isLast)}
          >
            <View style={[styles.box, isLast && styles.ticked]}>
              {isLast && <FontText style={styles.tick}>✓</FontText>}
            </View>
            <FontText style={styles.lastText}>{translate('下次不再提醒')}</FontText>
          </Pressable>
        </View>
      }
      buttons={[{ text: translate('我知道了'), color: ACCENT, onClick: close }]}
    />
  )
}

const sheet = QStyleSheet.create({
  window: { width: 300, borderRadius: 20 },
  content: { paddingHorizontal: 20, paddingBottom: 12, gap: 8 },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.titleTextColor },
  last: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  lastText: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  box: {
    width: 16,
    height: 16,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#C9CACB',
    alignItems: 'center',
    justifyContent: 'center',
  },
  ticked: { borderColor: ACCENT, backgroundColor: ACCENT },
  tick: { fontSize: 10, lineHeight: 14, color: '#fff' },
})
