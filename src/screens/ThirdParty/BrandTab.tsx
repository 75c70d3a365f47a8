/*
 * Renders a searchable list of brands in lettered sections, with the universal brand, if there is
 * one, in a row of its own above them. `sortByChar` splits and filters the rows at every render,
 * and `LetterIndexList` lays out the sections. The list is told the heights of header, headings
 * and rows instead of measuring them, so the styles must keep to the same numbers.
 */
import type { ReactElement } from 'react'
import { View } from 'react-native'
import { LetterIndexList } from '@/components/frames/LetterIndexList'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { Picture } from '@/components/pictures/Picture'
import { ListRow } from '@/components/rows/ListRow'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { BrandLogo } from './BrandLogo'
import { type BrandRow, sortByChar } from './brands'

/**
 * Used both for the heights given to the list and for the styles below. Changing a height in only
 * one of the two places would make the list's positions disagree with what is drawn.
 */
const ROW = 70
const HEADING = 30

interface LineProps {
  label: string
  logo: ReactElement
  /**
   * The first and last rows of a section round their outer corners, so that the section looks like
   * one card. A section with a single brand is both and gets all four.
   */
  isFirst?: boolean
  isLast?: boolean
  onPress: () => void
}

function BrandLine({ label, logo, isFirst, isLast, onPress }: LineProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <ListRow
      {...testID('BRAND')}
      accessibilityLabel={label}
      icon={logo}
      noBorderBottom={isLast}
      style={[styles.row, isFirst && styles.first, isLast && styles.last]}
      onPress={onPress}
    >
      <FontText numberOfLines={2} style={styles.name}>
        {label}
      </FontText>
    </ListRow>
  )
}

/**
 * The line height equals the height of the heading, which centres its text vertically.
 */
const Heading = ({ children }: { children: string }) => (
  <FontText style={sheet.useDynamicStyle().heading}>{children}</FontText>
)

interface Props {
  rows: BrandRow[]
  search: string
  /** Free space above the first heading. */
  top?: number
  /**
   * Also called with the universal brand's row, so a handler must cope with that one too.
   */
  onPress: (row: BrandRow) => void
}

/** List of brands, grouped by initial. */
export function BrandTab({ rows, search, top = 0, onPress }: Props) {
  // The same brand can occur more than once with different `muserId`, which is why the list's keys
  // join both IDs. The text for an empty result appears only during a search.
  const { universal, sections } = sortByChar(rows, search)
  // With a universal brand the header is 30 + 70 = 100 high and `top` is ignored; its row sits at
  // the bottom, which leaves 30 free above it. Otherwise the header is just the free space, such
  // as the 30 that the tab of all brands asks for.
  const header = universal ? HEADING + ROW : top
  return (
    <LetterIndexList
      data={sections}
      keyExtractor={({ brandID, muserId }) => `${brandID} ${muserId}`}
      ListHeaderComponentHeight={header}
      sectionHeaderHeight={HEADING}
      itemHeight={ROW}
      initialNumToRender={12}
      ListHeaderComponent={
        <View style={{ height: header, justifyContent: 'flex-end' }}>
          {universal && (
            <BrandLine
              label={translate('UNIVERSAL_BRANDS')}
              logo={
                <Picture
                  source={require('@/assets/images/device/defaultSmall.png')}
                  style={{ width: 40, height: 40 }}
                />
              }
              isFirst
              isLast
              onPress={() => onPress(universal)}
            />
          )}
        </View>
      }
      ListFooterComponent={<View style={{ height: HEADING }} />}
      ListEmptyComponent={
        search ? <EmptyStateView text1={translate('未找到相关产品')} style={{ paddingTop: 40 }} /> : undefined
      }
      renderSectionHeader={({ section }) => <Heading>{section.key}</Heading>}
      renderItem={({ item, index, section }) => (
        <BrandLine
          label={item.label}
          logo={<BrandLogo address={item.manufacturerLogo} />}
          isFirst={index === 0}
          isLast={index === section.data.length - 1}
          onPress={() => onPress(item)}
        />
      )}
    />
  )
}

/**
 * The fixed height includes the padding, so the vertical padding is zero to leave room for two
 * lines of 22 in a row of 70.
 */
const sheet = QStyleSheet.create({
  row: { height: ROW, marginHorizontal: spacing.side, paddingVertical: 0, paddingHorizontal: 14 },
  first: { borderTopLeftRadius: spacing.corner, borderTopRightRadius: spacing.corner },
  last: { borderBottomLeftRadius: spacing.corner, borderBottomRightRadius: spacing.corner },
  name: { flexShrink: 1, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  heading: {
    height: HEADING,
    paddingHorizontal: spacing.side + spacing.headingInset,
    fontSize: 13,
    lineHeight: HEADING,
    color: DynamicColors.subTitleTextColor,
  },
})
