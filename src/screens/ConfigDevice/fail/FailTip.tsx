import type { ReactNode } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  /** Keys of texts. */
  title: TextKey
  link?: TextKey
  onPress?: () => void
  children?: ReactNode
}

/** Keeps "Wi-Fi" on one line: a line may otherwise end after its hyphen. */
const unbroken = (text: string) => text.replaceAll('Wi-Fi', 'Wi-\u2060Fi')

/** A likely cause of the failure, with a link to what helps. */
export function FailTip({ title, link, onPress, children }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.tip}>
      <View style={styles.dot} />
      <View style={styles.content}>
        <FontText style={styles.title}>{unbroken(translate(title))}</FontText>
        {children}
        {!!link && (
          <TouchableOpacity
            {...testID(link)}
            accessibilityRole="link"
            accessibilityLabel={translate(link)}
            style={styles.touch}
            onPress={onPress}
          >
            <FontText style={styles.link}>{translate(link)}</FontText>
          </TouchableOpacity>
        )}
      </View>
    </View>
  )
}

const sheet = QStyleSheet.create({
  tip: { flexDirection: 'row', gap: 12, paddingHorizontal: 18, paddingVertical: 14 },
  dot: { width: 6, height: 6, marginTop: 9, borderRadius: 3, backgroundColor: '#F05353' },
  content: { flex: 1, minWidth: 0, gap: 8 },
  title: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  touch: { alignSelf: 'flex-end', minHeight: 44, marginVertical: -4, justifyContent: 'center' },
  link: { fontSize: 15, lineHeight: 22, textDecorationLine: 'underline', color: DynamicColors.networkColor },
})
