import { useEffect, useState } from 'react'
import { AccessibilityInfo } from 'react-native'
import { useForeground } from './useForeground'

/** Whether "reduce motion" is on in the phone's settings. */
export function useReducedMotion() {
  const [isReduced, setReduced] = useState(false)
  const update = () => AccessibilityInfo.isReduceMotionEnabled().then(setReduced)
  useEffect(() => void update(), [])
  useForeground(update)
  return isReduced
}
