/*
 * Copies the coordinates into a plain object, without the reading's time.
 */
import { getCurrentPositionAsync } from 'expo-location'
import type { Position } from './types'

export const position: Position = {
  read: async () => ({ ...(await getCurrentPositionAsync()).coords }),
}
