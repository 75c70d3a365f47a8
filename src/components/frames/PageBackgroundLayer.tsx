import { StyleSheet, View } from 'react-native'
import { pageColour } from '@/theme/colours'
import { QStyleSheet } from '@/theme/kit'

/** Coloured background behind a page's content; touches go through it. */
export const PageBackgroundLayer = () => <View style={sheet.useDynamicStyle().layer} />

const sheet = QStyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    backgroundColor: pageColour,
    pointerEvents: 'none',
  },
})
