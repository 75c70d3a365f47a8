/*
 * Scrolls its children in a column with even gaps and keeps the add button outside the
 * `ScrollView`, so it stays in place. The larger bottom padding lets the last content be scrolled
 * up from behind it.
 */
import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { FloatingAddButton } from '@/components/buttons/FloatingAddButton'
import { spacing } from '@/theme/spacing'

interface Props {
  addLabel: string
  /**
   * Without it there is no button.
   */
  onAddPress?: () => void
  children: ReactNode
}

/** A tab with figures and curves; the button to add a record floats over it. */
export const CurvePage = ({ addLabel, onAddPress, children }: Props) => (
  <View style={{ flex: 1 }}>
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        gap: spacing.gap,
        paddingHorizontal: spacing.side,
        paddingTop: 4,
        paddingBottom: 72,
      }}
    >
      {children}
    </ScrollView>
    {onAddPress && <FloatingAddButton accessibilityLabel={addLabel} onPress={onAddPress} />}
  </View>
)
