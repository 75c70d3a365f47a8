/*
 * Draws what takes the place of a panel while it downloads and after its download has failed. Both
 * views pass their title and back action on to the same frame and differ only in the content
 * centred below the header.
 */
import { observer } from 'mobx-react'
import type { ReactNode } from 'react'
import { Image, Text, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { LoadingBox } from '@/components/loading/LoadingBox'
import { progressText } from '@/config/i18n/progressText'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { PanelFrame } from './PanelFrame'

interface Props {
  title?: string
  /**
   * Required here though optional in PanelFrame, so the back arrow is there in both views.
   */
  onBack: () => void
}

/** Shown until the panel has loaded; its back arrow works from the start. */
const Placeholder = ({ children, ...page }: Props & { children: ReactNode }) => (
  <PanelFrame {...page}>
    <View style={sheet.useDynamicStyle().body}>{children}</View>
  </PanelFrame>
)

export const LoadingPanel = ({ progress, ...page }: Props & { progress: number }) => (
  <Placeholder {...page}>
    <LoadingBox content={progressText(progress)} />
  </Placeholder>
)

/**
 * A full phone is no network problem, so isFull hides that picture. Without onRetry only the
 * button to go back remains.
 */
export const FailedPanel = observer(function FailedPanel({
  reason,
  isFull,
  onRetry,
  ...page
}: Props & { reason: string; isFull: boolean; onRetry?: () => void }) {
  const styles = sheet.useDynamicStyle()
  return (
    <Placeholder {...page}>
      {!isFull && (
        <Image source={require('@/assets/images/no_network.png')} style={{ width: 90, height: 90 }} />
      )}
      <Text style={styles.text}>{reason}</Text>
      {onRetry && <QButton text={translate('RETRY')} style={styles.button} onPress={onRetry} />}
      <QButton primary text={translate('GO_BACK')} style={styles.button} onPress={page.onBack} />
    </Placeholder>
  )
})

/**
 * The bottom padding of 76 is the 24 used elsewhere plus the header's height of 52, which centres
 * the content in the whole frame below the safe area.
 */
const sheet = QStyleSheet.create({
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24, paddingBottom: 76 },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  button: { alignSelf: 'stretch' },
})
