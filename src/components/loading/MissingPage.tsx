import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useLeave } from '@/components/hooks/useLeave'
import { translate } from '@/config/i18n/translate'
import { EmptyStateView } from './EmptyStateView'

/** Shown in place of a page that was opened without the parameters it needs, with a button to go back. */
export const MissingPage = ({ text }: { text: string }) => (
  <View style={{ flex: 1, justifyContent: 'center' }}>
    <PageBackgroundLayer />
    <EmptyStateView text1={text} style={{ paddingBottom: 20 }} />
    <QButton primary text={translate('GO_BACK')} onPress={useLeave()} />
  </View>
)
