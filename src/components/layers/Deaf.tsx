import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { HASTE, layerBelow } from '@/services/layers'

/**
 * Lies over a page or a layer, and takes its touches when it has just come to the front: the second tap of a hasty pair
 * was meant for what was there before.
 */
export const Deaf = observer(function Deaf({ page = '' }: { page?: string }) {
  return <Cover key={`${page} ${layerBelow()}`} />
})

function Cover() {
  const [isNew, setNew] = useState(true)
  // Gone under a finger, a browser would give the click to what lies beneath: the first touch begins the time anew.
  const [isTouched, setTouched] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setNew(false), HASTE)
    return () => clearTimeout(timer)
  }, [isTouched])
  return isNew && <View testID="DEAF" onTouchStart={() => setTouched(true)} style={StyleSheet.absoluteFill} />
}
