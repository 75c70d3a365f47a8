/*
 * Fills the window with one colour and centres a column of usePageWidth's width on it; what a page
 * draws beyond that column is cut off by overflow.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { usePageWidth } from './story/usePageWidth'

export const CREAM = '#FDF5E6'

interface Props {
  testID?: string
  colour?: string
  children: ReactNode
}

/** Background of a page, centred in a wide window. */
export function Sheet({ testID, colour = CREAM, children }: Props) {
  const width = usePageWidth()
  return (
    <View style={[styles.table, { backgroundColor: colour }]}>
      <View testID={testID} style={[styles.sheet, { width }]}>
        {children}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  table: { flex: 1, alignItems: 'center' },
  sheet: { flex: 1, overflow: 'hidden' },
})
