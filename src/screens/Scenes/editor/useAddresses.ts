/*
 * Looks up the addresses of FENCE conditions on iOS, one after another, whenever the screen gains
 * focus or the conditions change while it has it. Found addresses are kept in state and returned
 * by condition index.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useState } from 'react'
import { Platform } from 'react-native'
import { getAddressInfo } from '@/services/locationService'
import type { SceneCondition } from '@/services/scenes/types'

const keyOf = ({ latitude, longitude }: { latitude: number; longitude: number }) => `${latitude},${longitude}`

/** Addresses for the scene's location conditions, by the condition's index. */
export function useAddresses(conditions: SceneCondition[]) {
  // Keyed by coordinates, so an address stays with its place when a deletion shifts the indexes.
  const [addresses, setAddresses] = useState<Record<string, string>>({})
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'ios') return
      let isOver = false
      void (async () => {
        for (const condition of conditions) {
          if (condition.type !== 'FENCE') continue
          const answer = await getAddressInfo(condition)
          // Focus or conditions changed during the wait, so this outdated run stops before it
          // stores anything.
          if (isOver) return
          const lines = 'data' in answer && answer.data?.FormattedAddressLines
          if (lines) setAddresses((now) => ({ ...now, [keyOf(condition)]: lines.join(' ') }))
        }
      })()
      return () => {
        isOver = true
      }
    }, [conditions]),
  )
  return Object.fromEntries(
    conditions.flatMap((condition, index) => {
      const address = condition.type === 'FENCE' && addresses[keyOf(condition)]
      return address ? [[index, address]] : []
    }),
  )
}
