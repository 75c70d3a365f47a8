import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

/** A pale disc behind the picture of a dialog; a wide picture reaches beyond it. */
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
