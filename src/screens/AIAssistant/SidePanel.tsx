/*
 * Shows its children in a modal panel that takes 72% of the window's width. The open prop starts a
 * move in either direction, and isMounted keeps the modal visible until the way out has ended.
 * Children get the same guarded close function as the dimmed area and the modal's close request.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { Animated, Easing, useWindowDimensions } from 'react-native'
import { CloseArea, wholeLayer } from '@/components/layers/Backdrop'
import { QModal } from '@/components/layers/QModal'
import { useNativeDriver } from '@/platform/nativeDriver'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  open: boolean
  onClose: () => void
  children: (close: () => void) => ReactNode
}

const easing = Easing.bezier(0.22, 0.61, 0.36, 1)
const OPENING = {
  stiffness: 160,
  damping: 22,
  mass: 1,
  restDisplacementThreshold: 0.2,
  restSpeedThreshold: 0.2,
}
/**
 * Clamped, so the panel stops at the edge without swinging back into view.
 */
const CLOSING = {
  stiffness: 220,
  damping: 28,
  mass: 1,
  overshootClamping: true,
  restDisplacementThreshold: 0.5,
  restSpeedThreshold: 0.5,
}

/** Slides in from the right over the dimmed page. While it moves, nothing closes it. */
export function SidePanel({ open, onClose, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const width = useWindowDimensions().width * 0.72
  const [isMounted, setMounted] = useState(open)
  const [isMoving, setMoving] = useState(false)
  // Starts out of sight: a window 400 wide gives an offset of 288.
  const [{ offset, shade }] = useState(() => ({
    offset: new Animated.Value(width),
    shade: new Animated.Value(0),
  }))
  useEffect(() => {
    // A panel that is closed from the start has nothing to slide out.
    if (!open && !isMounted) return
    setMounted(true)
    setMoving(true)
    const move = Animated.parallel([
      Animated.spring(offset, { ...(open ? OPENING : CLOSING), toValue: open ? 0 : width, useNativeDriver }),
      Animated.timing(shade, {
        toValue: open ? 0.35 : 0,
        duration: open ? 320 : 260,
        easing,
        useNativeDriver,
      }),
    ])
    move.start(({ finished }) => {
      // A stopped move must not touch the flags, since the next one has set them already. Reopened
      // halfway out, the panel would otherwise be unmounted by the old move, whose open is false.
      if (!finished) return
      setMoving(false)
      setMounted(open)
    })
    return () => move.stop()
  }, [open])

  const close = () => {
    if (!isMoving) onClose()
  }
  return (
    <QModal visible={isMounted} transparent onRequestClose={close}>
      <Animated.View style={[styles.shade, { opacity: shade }]} />
      <CloseArea onPress={close} />
      <Animated.View style={[styles.panel, { width, transform: [{ translateX: offset }] }]}>
        {children(close)}
      </Animated.View>
    </QModal>
  )
}

const sheet = QStyleSheet.create({
  shade: { ...wholeLayer, backgroundColor: '#000' },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    backgroundColor: DynamicColors.normalBackgroundColor,
  },
})
