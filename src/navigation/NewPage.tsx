import { type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

const DEAF = 300

/** A page that has just opened hears no touch yet: the second tap of a hasty pair was meant for the page before. */
export function NewPage({ children }: { children: ReactNode }) {
  const [isDeaf, setDeaf] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setDeaf(false), DEAF)
    return () => clearTimeout(timer)
  }, [])
  return (
    <>
      {children}
      {isDeaf && <View testID="NEW_PAGE" style={StyleSheet.absoluteFill} />}
    </>
  )
}
