import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

/** Stands behind the pictures of notices that have none of their own; a wide picture reaches beyond it. */
export const PaleDisc = ({ children }: { children: ReactNode }) => <View style={styles.disc}>{children}</View>

const styles = StyleSheet.create({
  disc: {
    width: 84,
    height: 84,
    borderRadius: 42,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFF1E6',
  },
})
