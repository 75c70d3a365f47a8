import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { DOUBLE_TAP_TIME, layerBelow } from '@/services/layers'

/**
 * Covers a page or layer that has just come to the front and takes its first touches: the second tap of a double tap
 * was meant for what was there before.
 */
export const TapGuard = observer(function TapGuard({ page = '' }: { page?: string }) {
  return <Cover key={`${page} ${layerBelow()}`} />
})

function Cover() {
  const [isNew, setNew] = useState(true)
  // Removed during a touch, this view would let the browser click what lies beneath: a touch restarts the timer.
  const [isTouched, setTouched] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), DOUBLE_TAP_TIME)
    return () => clearTimeout(timer)
  }, [isTouched])
  return (
    isNew && <View testID="TAP_GUARD" onTouchStart={() => setTouched(true)} style={StyleSheet.absoluteFill} />
  )
}
