import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'
import { useForeground } from './useForeground'

/** Whether the phone is to show less motion, which people set outside the app. */
export function useLessMotion() {
  const [isLess, setLess] = useState(false)
  const read = () => AccessibilityInfo.isReduceMotionEnabled().then(setLess)
  useEffect(() => void read(), [])
  useForeground(read)
  return isLess
}
