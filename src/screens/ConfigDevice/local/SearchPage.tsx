/*
 * Provides the common frame of the pages that wait for an appliance: the step header on top, the
 * animation with an optional progress text, and any further content below.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { StepHeader } from '@/components/frames/StepHeader'
import { DiscoverLoading, type LoadingType } from '@/components/loading/DiscoverLoading'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { StepPage } from '../StepPage'

/** Shown while an appliance is being added: an animation, and the progress below it. */
export function SearchPage({
  type,
  text,
  children,
}: {
  type?: LoadingType
  /**
   * Empty or absent text leaves out the whole line, as on the NFC page, which shows its progress
   * through `children`.
   */
  text?: string
  children?: ReactNode
}) {
  const styles = sheet.useDynamicStyle()
  return (
    <StepPage header={<SearchStep />}>
      <View style={styles.search}>
        <DiscoverLoading type={type} />
        {!!text && (
          <FontText accessibilityRole="progressbar" style={styles.text}>
            {text}
          </FontText>
        )}
      </View>
      {children}
    </StepPage>
  )
}

/**
 * Exported apart from the page because `LocalSearch` keeps this header when it replaces the
 * animation with its list, so the step shown stays the same.
 */
export const SearchStep = () => <StepHeader isDashed num={3} title={translate('SEARCH_AND_BIND_DEVICE')} />

const sheet = QStyleSheet.create({
  search: { alignItems: 'center', gap: 12, padding: 18 },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
