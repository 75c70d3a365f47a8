/*
 * Shows what a user sees while a device fails to connect, is offline or is loading, each in a
 * panel of fixed size, and below them a row of progress circles at four stages.
 */
import { observer } from 'mobx-react'
import { Image, StyleSheet, View } from 'react-native'
import { CircleProgress } from '@/components/loading/CircleProgress'
import { DeviceLoading } from '@/components/loading/DeviceLoading'
import { DeviceOffline } from '@/components/loading/DeviceOffline'
import { translate } from '@/config/i18n/translate'
import { DeviceStatusModal } from '@/panel-kit/templateComponents/DeviceStatusModal'

export const title = 'Connection of a device'

/** Each of these components covers its parent, so it gets a panel of its own. */
export const Sample = observer(function Sample() {
  // The circles take fractions, so 0.7 stands for 70 percent. Each value is also a React key and
  // may occur only once.
  return (
    <View style={{ gap: 12 }}>
      <View style={styles.panel}>
        <DeviceStatusModal
          image={
            <Image
              source={require('@/assets/images/connection/ble_offline.png')}
              style={{ width: 92, height: 70 }}
            />
          }
          title={translate('BLUETOOTH_CONNECT_FAIL')}
          content={translate('BLUETOOTH_CONNECT_FAIL_TIP')}
          buttons={[{ text: translate('EXIT') }, { text: translate('RETRY') }]}
        />
      </View>
      <View style={styles.panel}>
        <DeviceOffline visible />
      </View>
      <View style={styles.panel}>
        <DeviceLoading visible />
      </View>
      <View style={{ flexDirection: 'row' }}>
        {[0, 0.25, 0.7, 1].map((percent) => (
          <CircleProgress key={percent} percent={percent} style={{ width: 40, height: 40 }} />
        ))}
      </View>
    </View>
  )
})

/**
 * A child that covers its parent adds no height to it, so the panel needs a fixed one. `overflow`
 * clips the child to the round corners.
 */
const styles = StyleSheet.create({ panel: { height: 340, borderRadius: 20, overflow: 'hidden' } })
