import { observer } from 'mobx-react'
import type { ReactNode } from 'react'
import { ActivityIndicator, TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import type { PagedList } from '@/stores/PagedList'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

export interface Loadable {
  state: 'loading' | 'failed' | 'ready'
  load: () => unknown
}

interface Props {
  of: Loadable
  /** Size of the spinner: large on a page that shows nothing else. */
  size?: 'small' | 'large'
  /** Colour of the spinner, by default the app's tint. */
  color?: string
  children?: ReactNode
}

/** A spinner while loading, a button to try again after a failure, else the children. */
export const LoadState = observer(function LoadState({ of, size, color, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  if (of.state === 'loading') {
    return (
      <ActivityIndicator
        accessibilityLabel={translate('LOADING')}
        size={size}
        style={styles.place}
        color={color ?? tint}
      />
    )
  }
  return of.state === 'ready' ? children : <LoadFailure onPress={of.load} />
})

/** Small spinner beside a list that still shows its former rows while it is reloaded. */
export const RefreshSign = observer(function RefreshSign({ of }: { of: PagedList<any> }) {
  const tint = DynamicColors.tintColor.useDynamicValue()
  if (of.state !== 'loading' || !of.rows.length) return null
  return <ActivityIndicator accessibilityLabel={translate('LOADING')} color={tint} />
})

/** Says that loading has failed; a tap anywhere on it tries again. */
export function LoadFailure({ onPress }: { onPress: () => unknown }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.place} onPress={() => onPress()}>
      <FontText style={styles.text}>{translate('LOAD_FAILED_PLS_RETRY')}</FontText>
      <FontText style={[styles.again, styles.below]}>{translate('RETRY')}</FontText>
    </TouchableOpacity>
  )
}

const Footer = observer(function Footer({ of, text }: { of: PagedList<any>; text?: string }) {
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  if (of.isMoreLost) return <LoadFailure onPress={of.more} />
  if (!of.isLoadingMore || !of.rows.length) return null
  return (
    <View style={styles.more}>
      <ActivityIndicator color={tint} />
      {!!text && <FontText style={styles.text}>{text}</FontText>}
    </View>
  )
})

/** Props with which a FlatList or SectionList loads further pages and shows spinners, failures and the empty state. */
export const pagesIn = (list: PagedList<any>, empty: ReactNode, loading?: string) => ({
  // After a failure the next page waits for a tap; otherwise the list would send request after request.
  onEndReached: () => {
    if (!list.isMoreLost) void list.more()
  },
  ListEmptyComponent: <LoadState of={list}>{empty}</LoadState>,
  ListFooterComponent: <Footer of={list} text={loading} />,
})

const sheet = QStyleSheet.create({
  place: { minHeight: 120, padding: 24, alignItems: 'center', justifyContent: 'center' },
  more: { height: 48, flexDirection: 'row', gap: 8, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  again: { fontSize: 15, lineHeight: 22, fontWeight: '600', color: DynamicColors.tintColor },
  below: { marginTop: 8 },
})
