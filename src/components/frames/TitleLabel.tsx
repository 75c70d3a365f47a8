import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props extends ViewProps {
  title?: string
  /** A text, or an element that is drawn as it is. */
  subTitle?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** The large title of a page, with a subtitle. */
export function TitleLabel({ title, subTitle, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <View {...props}>
      {!!title && (
        <FontText accessibilityRole="header" style={styles.title}>
          {title}
        </FontText>
      )}
      {typeof subTitle === 'string' ? <FontText style={styles.subTitle}>{subTitle}</FontText> : subTitle}
    </View>
  )
}

/**
 * A `TitleLabel` on the background colour of the header bar.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const NavTitleLabel = (props: Props) => (
  <TitleLabel {...props} style={[sheet.useDynamicStyle().bar, props.style]} />
)

const sheet = QStyleSheet.create({
  title: { fontSize: 32, lineHeight: 42, fontWeight: 'bold', color: DynamicColors.titleTextColor },
  subTitle: { marginTop: 10, fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  bar: { paddingHorizontal: 30, paddingVertical: 15, backgroundColor: DynamicColors.navBarColor },
})
