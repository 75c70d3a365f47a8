/*
 * Draws a patch and a name for each theme colour, two in a row: first the entries of
 * `DynamicColors`, then those of `tavemiTheme`.
 */
import { Text, View } from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { type ColourName, tavemiTheme } from '@/theme/palettes'

export const title = 'Colours'

export function Sample() {
  const styles = sheet.useDynamicStyle()
  // `fontSize` isn't a colour. Any other entry of that sort must be filtered out here too, since
  // the cast hides it from the type check.
  const names = Object.keys(DynamicColors).filter((name) => name !== 'fontSize') as ColourName[]
  // Both sources become pairs of name and colour. Names are React keys, so the sources mustn't
  // share one.
  const colours = [...names.map((name) => [name, DynamicColors[name].value]), ...Object.entries(tavemiTheme)]
  return (
    <View style={styles.colours}>
      {colours.map(([name, colour]) => (
        <View key={name} style={styles.colour}>
          <View style={[styles.patch, { backgroundColor: colour }]} />
          <Text style={styles.name} numberOfLines={2}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  )
}

const sheet = QStyleSheet.create({
  colours: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  colour: { width: '50%', flexDirection: 'row', alignItems: 'center', paddingRight: 8 },
  patch: {
    width: 28,
    height: 28,
    borderRadius: 8,
    marginRight: 8,
    borderWidth: 1,
    borderColor: DynamicColors.borderBottomColor,
  },
  name: { flex: 1, minWidth: 0, fontSize: 11, color: DynamicColors.subTitleTextColor },
})
