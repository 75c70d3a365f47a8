/*
 * Draws three rings that grow and fade in an endless loop behind an icon chosen by the type of
 * search. All sizes are given for a width of 264 and scaled to the requested one, while the rings
 * share one animation and differ in their delay.
 */
import { Image, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

/** The way in which an appliance is searched for. */
export const LoadingType = { Auto: 0, WaveCast: 1, SoftAp: 2, Bluetooth: 3, NFC: 4 } as const
/**
 * The union of the values 0 to 4, under the same name as the object, so one import serves both as
 * type and as value.
 */
export type LoadingType = (typeof LoadingType)[keyof typeof LoadingType]

const broadcast = require('@/assets/images/discoverDevice/sign_broadcast.png')
/**
 * Every type needs an entry here, because the lookup has no fallback picture.
 */
const signs = {
  [LoadingType.Auto]: broadcast,
  [LoadingType.WaveCast]: broadcast,
  [LoadingType.SoftAp]: require('@/assets/images/discoverDevice/sign_hotspot.png'),
  [LoadingType.Bluetooth]: require('@/assets/images/discoverDevice/sign_bluetooth.png'),
  [LoadingType.NFC]: require('@/assets/images/discoverDevice/sign_nfc.png'),
}

const SIZE = 264
const SIGN = 62
const PULSE = 1500
/**
 * The sizes also serve as React keys, so no two may be equal.
 */
const RINGS = [264, 241, 219]

interface Props {
  width?: number
  type?: LoadingType
}

/** Rings that spread from an icon while appliances are searched for. */
export function DiscoverLoading({ width = SIZE, type = LoadingType.Auto }: Props) {
  const styles = sheet.useDynamicStyle()
  // A width of 132 gives 0.5: the icon shrinks from 62 to 31 and the largest ring from 264 to 132.
  const scale = width / SIZE
  return (
    <View style={[styles.box, { width, height: width }]}>
      {RINGS.map((size, i) => (
        <Animated.View
          key={size}
          style={[
            styles.ring,
            { width: size * scale, height: size * scale, borderRadius: (size * scale) / 2 },
            { ...pulse, animationDelay: `${i * 0.3 * PULSE - PULSE}ms` },
          ]}
        />
      ))}
      <Image accessible={false} source={signs[type]} style={{ width: SIGN * scale, height: SIGN * scale }} />
    </View>
  )
}

/**
 * The rings add delays of -1500, -1050 and -600 ms. Negative delays start them within the cycle,
 * at 0, 70 and 40 percent, so they are spread out from the first frame. Each ring is invisible at
 * its full size, which hides the jump back to 0.6.
 */
const pulse = {
  animationName: {
    from: { opacity: 1, transform: [{ scale: 0.6 }] },
    to: { opacity: 0, transform: [{ scale: 1 }] },
  },
  animationDuration: `${PULSE}ms`,
  animationTimingFunction: 'linear',
  animationIterationCount: 'infinite',
} as const

/**
 * Absolute rings take no room, so they lie centred on one another and don't push the icon away.
 */
const sheet = QStyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  ring: {
    position: 'absolute',
    borderWidth: 2,
    borderColor: new QDynamicValue('#F6B48F', '#8F5A3C'),
    backgroundColor: new QDynamicValue('#FFF3EB', '#3A2A21'),
  },
})
