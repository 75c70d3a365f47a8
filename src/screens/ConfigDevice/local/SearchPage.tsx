import type { ReactNode } from 'react'
import { View } from 'react-native'
import { StepHeader } from '@/components/frames/StepHeader'
import { DiscoverLoading, type LoadingType } from '@/components/loading/DiscoverLoading'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

/** Shown while an appliance is being added: an animation, and the progress below it. */
export function SearchPage({
  type,
  text,
  children,
}: {
  type?: LoadingType
  text?: string
  children?: ReactNode
}) {
  const styles = sheet.useDynamicStyle()
  return (
    <CardPage>
      <SearchStep />
      <Card>
        <View style={styles.search}>
          <DiscoverLoading type={type} />
          {!!text && (
            <FontText accessibilityRole="progressbar" style={styles.text}>
              {text}
            </FontText>
          )}
        </View>
        {children}
      </Card>
    </CardPage>
  )
}

export const SearchStep = () => (
  <View style={wide}>
    <StepHeader isDashed num={3} title={translate('SEARCH_AND_BIND_DEVICE')} />
  </View>
)

/** From edge to edge, since the title needs the width on a small phone. */
const wide = { marginHorizontal: -spacing.side, marginVertical: -12 }

const sheet = QStyleSheet.create({
  search: { alignItems: 'center', gap: 12, padding: 18 },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
