/*
 * Gives the sample pages a common look: a scrolling background with centred content, optionally on
 * a card, and a heading in a quiet colour.
 */
import type { ReactNode } from 'react'
import { ScrollView, type StyleProp, Text, View, type ViewStyle } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface StageProps {
  children?: ReactNode
  /**
   * Goes to the card if there is one, otherwise to the content container, and comes last in both
   * so that it overrides the defaults below.
   */
  style?: StyleProp<ViewStyle>
  /** Shows the component on a white card, for small ones. */
  card?: boolean
}

/** The background of every sample page. */
export function Stage({ children, style, card }: StageProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <ScrollView
      alwaysBounceVertical={false}
      style={styles.page}
      contentContainerStyle={[styles.content, !card && style]}
    >
      {card ? <View style={[styles.card, style]}>{children}</View> : children}
    </ScrollView>
  )
}

export const Heading = ({ children }: { children: ReactNode }) => (
  <Text style={sheet.useDynamicStyle().heading}>{children}</Text>
)

/**
 * `flexGrow` makes short content fill the page, so that it can be centred vertically, and still
 * lets long content grow and scroll.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 24 },
  card: {
    alignSelf: 'stretch',
    alignItems: 'center',
    marginHorizontal: 16,
    paddingVertical: 32,
    borderRadius: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  heading: { fontSize: 15, color: DynamicColors.subTitleTextColor },
})
