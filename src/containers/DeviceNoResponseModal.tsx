/*
 * Draws a full-screen notice with two things to check when a device stays silent. It takes no
 * props: the component registers a handle under a fixed name, and other code opens the notice
 * through that handle. Whether it is shown is state of its own, which the close button resets.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { Image, Text, TouchableOpacity, View } from 'react-native'
import { QModal } from '@/components/layers/QModal'
import { BulletLine } from '@/components/rows/BulletLine'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { useHandle } from './useHandle'

/** Tells that an appliance hasn't answered a command, and what to check. */
export const DeviceNoResponseModal = observer(function DeviceNoResponseModal() {
  // Like the other hooks, this runs whether or not the notice is shown; the component stays
  // mounted so that its handle remains available.
  const styles = sheet.useDynamicStyle()
  const [shown, setShown] = useState(false)
  // The handle can only open the notice. Opening it while it is shown changes nothing, as the
  // state is already true.
  useHandle('deviceNotResponseModal', () => ({ show: () => setShown(true) }))
  // The modal is transparent, so the screen style has to supply the mask behind the window. The
  // close button stands outside the window, as its sibling, and thus appears below it.
  return (
    <QModal visible={shown} transparent animationType="fade">
      <View style={styles.screen}>
        <View style={styles.window}>
          <Image source={require('@/assets/images/pop_icon_warning.png')} style={styles.picture} />
          <Text accessibilityRole="header" style={styles.title}>
            {translate('DEVICE_NO_RESPONSE')}
          </Text>
          <Text style={styles.text}>{translate('PLEASE_CHECK_AND_RETRY')}</Text>
          <View style={styles.lines}>
            <BulletLine>{translate('DEVICE_NORMAL_NETWORK_OPERATION')}</BulletLine>
            <BulletLine>{translate('MOBILE_NETWORK_CONNECTION_IS_SMOOTH')}</BulletLine>
          </View>
        </View>
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={translate('CLOSE')}
          onPress={() => setShown(false)}
        >
          <Image source={require('@/assets/images/pop_icon_close.png')} style={styles.close} />
        </TouchableOpacity>
      </View>
    </QModal>
  )
})

/**
 * The window is 280 wide with a padding of 24, which leaves 232 for its content. The bullet lines
 * stretch to that width, although the window centres its other children.
 */
const sheet = QStyleSheet.create({
  screen: {
    flex: 1,
    gap: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.maskColor,
  },
  window: {
    width: 280,
    padding: 24,
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  picture: { width: 90, height: 90, marginBottom: 12 },
  title: {
    fontSize: 20,
    lineHeight: 28,
    fontWeight: '500',
    textAlign: 'center',
    color: DynamicColors.tintColor,
  },
  text: {
    fontSize: 15,
    lineHeight: 22,
    marginTop: 8,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  lines: { alignSelf: 'stretch', gap: 6, marginTop: 12 },
  close: { width: 50, height: 50, tintColor: new QDynamicValue('#fff', '#444') },
})
