/*
 * Shows one message at a time through the handle `TavemiToastInstance` and hides it after a delay,
 * on a tap or when the modal asks to close. A newer message replaces the text and the timer of the
 * one before, so messages never queue up.
 */
import { useRef, useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { Blur } from '@/components/layers/Backdrop'
import { QModal } from '@/components/layers/QModal'
import { asText } from '@/services/toastState'
import { FontText } from '@/theme/FontText'
import { useHandle } from './useHandle'

/** A short message in the middle of the screen; a tap hides it earlier. */
export function TavemiToast() {
  const [shown, setShown] = useState(false)
  const [message, setMessage] = useState('')
  // A ref, because the `hide` of a later render has to clear the timer that `show` set from the
  // first render's closure.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const hide = () => {
    clearTimeout(timer.current)
    setShown(false)
  }
  useHandle('TavemiToastInstance', () => ({
    show(options) {
      // Without this, an older timer would cut the newer message short: shown at 0 and 1500 ms
      // with the default delay, the second would vanish at 2000 instead of 3500.
      clearTimeout(timer.current)
      setMessage(asText(options.message))
      setShown(true)
      timer.current = setTimeout(hide, options.delay ?? 2000)
    },
  }))
  return (
    <QModal visible={shown} transparent onRequestClose={hide}>
      <Pressable style={styles.screen} onPress={hide}>
        <View accessibilityRole="alert" style={styles.box}>
          <Blur intensity={30} />
          <FontText style={styles.text}>{message}</FontText>
        </View>
      </Pressable>
    </QModal>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 40 },
  box: {
    paddingVertical: 14,
    paddingHorizontal: 20,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  text: { color: '#fff', fontSize: 15, lineHeight: 22, textAlign: 'center' },
})
