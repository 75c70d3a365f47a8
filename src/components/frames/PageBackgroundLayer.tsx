import { StyleSheet, View } from 'react-native'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { drakColors, tavemiTheme } from '@/theme/palettes'

/** A quiet ground behind the content of a page; touches go through it. */
export const PageBackgroundLayer = () => <View style={sheet.useDynamicStyle().layer} />

const sheet = QStyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    backgroundColor: new QDynamicValue(tavemiTheme.LIGHT_GARY_COLOR, drakColors.screenBackground),
    pointerEvents: 'none',
  },
})
