import type { ReactNode } from 'react'
import { Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

interface Props {
  title?: string
  /** Without it there is no back arrow. */
  onBack?: () => void
  /** Shown at the right of the title. */
  menu?: ReactNode
  children: ReactNode
}

/** A page with a header, for content without one. Most panels have their own. */
export function PanelFrame({ title, onBack, menu, children }: Props) {
  const styles = sheet.useDynamicStyle()
  // Both sides are equally wide, so that the title is centred.
  const side = menu ? styles.wideSide : styles.side
  return (
    <View style={[styles.page, { paddingTop: useSafeAreaInsets().top }]}>
      <View style={styles.head}>
        <View style={side}>{onBack && <HeaderBackButton onPress={onBack} />}</View>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <View style={side}>{menu}</View>
      </View>
      {children}
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackground },
  head: { height: 52, flexDirection: 'row', alignItems: 'center', paddingHorizontal: spacing.side },
  side: { width: 44 },
  wideSide: { width: 84 },
  title: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: 8,
    fontSize: 17,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
