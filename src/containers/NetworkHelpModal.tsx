/*
 * Lists tips for getting back online on a page that slides in. It keeps no state: the parent opens
 * it with `visible` and closes it when `onDismiss` is called. Each number in `TIPS` picks a title
 * and a content text by translation key, so the array sets both the selection and the order.
 */
import { Platform, ScrollView, Text, View } from 'react-native'
import { ModalHeader } from '@/components/layers/ModalHeader'
import { QModal } from '@/components/layers/QModal'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

// The third tip is about the permission to use the network, which only iPhones ask for.
const TIPS = Platform.OS === 'ios' ? ([1, 2, 3] as const) : ([1, 2] as const)

interface Props {
  visible: boolean
  /**
   * The page doesn't hide itself; the parent has to set `visible` to false here, or it stays open.
   */
  onDismiss: () => void
}

/** Tips for a phone without a network. */
export function NetworkHelpModal({ visible, onDismiss }: Props) {
  const styles = sheet.useDynamicStyle()
  // A further tip needs its number in `TIPS` and both texts: 2 reads `NETWORK_HELP_TIP_TITLE_2`
  // and `NETWORK_HELP_TIP_CONTENT_2`.
  return (
    <QModal visible={visible} level={10} transparent animationType="slide">
      <View style={styles.page}>
        <ModalHeader title={translate('LOOK_HELP')} onClose={onDismiss} />
        <ScrollView contentContainerStyle={styles.tips}>
          {TIPS.map((tip) => (
            <View key={tip} style={styles.tip}>
              <Text style={styles.title}>{translate(`NETWORK_HELP_TIP_TITLE_${tip}`)}</Text>
              <Text style={styles.content}>{translate(`NETWORK_HELP_TIP_CONTENT_${tip}`)}</Text>
            </View>
          ))}
        </ScrollView>
      </View>
    </QModal>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.cardBackgroundColor },
  tips: { paddingHorizontal: 20, paddingBottom: 40 },
  tip: {
    gap: 8,
    paddingVertical: 20,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '500', color: DynamicColors.titleTextColor },
  content: { fontSize: 16, lineHeight: 24, color: DynamicColors.subTitleTextColor },
})
