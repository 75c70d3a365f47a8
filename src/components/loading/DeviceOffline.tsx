/*
 * Shows a card with a picture, a title and a hint on a dimmed `ScreenOverlay`, which draws nothing
 * unless `visible` is true. The caller decides when the appliance counts as offline; this
 * component keeps no state of its own.
 */
import { observer } from 'mobx-react'
import { Image, Text, View } from 'react-native'
import { ScreenOverlay } from '@/components/layers/ScreenOverlay'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/**
 * Covers an appliance's panel with a note that the appliance is offline.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const DeviceOffline = observer(function DeviceOffline({
  visible,
  title,
}: {
  visible?: boolean
  /**
   * Replaces the translated standard title. Only a missing title falls back to it: an empty string
   * is kept and leaves the line blank.
   */
  title?: string
}) {
  // Gives the styles with the theme's current colours, so it has to be called on each render, not
  // once outside the component.
  const styles = sheet.useDynamicStyle()
  return (
    <ScreenOverlay visible={visible} mask>
      <View style={styles.card}>
        <Image
          source={require('@/assets/images/connection/pop_icon_outline.png')}
          style={{ width: 100, height: 60 }}
        />
        <Text style={styles.title}>{title ?? translate('DEVICE_OFFLINE')}</Text>
        <Text style={styles.text}>
          {`${translate('MAKE_SURE_THE_NETWORK_IS_OPEN')} ${translate('DEVICE_HAS_BEEN_ENERGIZED')}`}
        </Text>
      </View>
    </ScreenOverlay>
  )
})

const sheet = QStyleSheet.create({
  card: {
    width: 280,
    padding: 20,
    borderRadius: 10,
    alignItems: 'center',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  title: {
    marginTop: 5,
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  text: {
    marginTop: 10,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.normalTextGaryColor,
  },
})
