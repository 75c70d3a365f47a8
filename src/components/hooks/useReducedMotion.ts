import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'
import { useForeground } from './useForeground'

/** Whether "reduce motion" is on in the phone's settings. */
export function useReducedMotion() {
  const [isLess, setLess] = useState(false)
  const read = () => AccessibilityInfo.isReduceMotionEnabled().then(setLess)
  useEffect(() => void read(), [])
  useForeground(read)
  return isLess
}
