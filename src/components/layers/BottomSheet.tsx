import { type ReactNode, useContext, useEffect, useState } from 'react'
import { Animated, Easing, type StyleProp, View, type ViewStyle } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { useNativeDriver } from '@/platform/nativeDriver'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { CloseArea } from './Backdrop'
import { QModal, type QModalProps } from './QModal'

interface Props extends QModalProps {
  /** Called at a tap beside the sheet and by the back button; the caller hides the sheet. */
  onClose: () => void
  /** Dims the screen in place of the plain shade. */
  backdrop?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** A card that rises from the lower edge over the dimmed screen. */
export function BottomSheet({ visible = false, onClose, backdrop, style, children, ...layer }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <QModal
      transparent
      hardwareAccelerated
      animationType="fade"
      onRequestClose={onClose}
      {...layer}
      visible={visible}
    >
      <CloseArea onPress={onClose}>{backdrop ?? <View style={styles.shade} />}</CloseArea>
      <RisingCard visible={visible} style={style}>
        {children}
      </RisingCard>
    </QModal>
  )
}

/** Mounted anew at each opening: a sheet that is reopened while it still sinks rises from the lower edge again. */
function RisingCard({ visible, style, children }: Pick<Props, 'visible' | 'style' | 'children'>) {
  const styles = sheet.useDynamicStyle()
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  const [height, setHeight] = useState(0)
  const [risen] = useState(() => new Animated.Value(0))
  useEffect(() => {
    if (!height) return
    const move = Animated.timing(risen, {
      toValue: visible ? 1 : 0,
      duration: visible ? 260 : 200,
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    })
    move.start()
    return () => move.stop()
  }, [visible, height])
  const translateY = risen.interpolate({ inputRange: [0, 1], outputRange: [height || 900, 0] })
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.card, { transform: [{ translateY }] }, style]}
    >
      {children}
      <View style={{ height: bottom }} />
    </Animated.View>
  )
}

const sheet = QStyleSheet.create({
  shade: { flex: 1, backgroundColor: 'rgba(0,0,0,0.3)' },
  card: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
})
