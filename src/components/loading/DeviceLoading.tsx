import { Image, StyleSheet, View } from 'react-native'
import { ScreenOverlay } from '@/components/layers/ScreenOverlay'

/**
 * Covers an appliance's panel while the appliance is busy.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const DeviceLoading = ({ visible }: { visible?: boolean }) => (
  <ScreenOverlay visible={visible}>
    <View style={styles.box}>
      <Image source={require('@/assets/images/smartHome/loading.gif')} style={styles.picture} />
    </View>
  </ScreenOverlay>
)

const styles = StyleSheet.create({
  box: {
    width: 200,
    height: 200,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  picture: { width: 120, height: 120 },
})
