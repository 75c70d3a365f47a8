/*
 * Shows two colour wheels below each other, each with its own selected colour. Both share one
 * `offset`, which follows the place of their common container in the window: it is measured after
 * layout and again while the page scrolls, since scrolling moves the wheels without a new layout.
 */
import { useRef, useState } from 'react'
import { ScrollView, useWindowDimensions, View, type ViewInstance } from 'react-native'
import { ColorPicker } from '@/panel-kit/componentKit/ColorPicker'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { colorTemperatureColors, colouredColors } from './colourTables'

export function ColorPickerDemo() {
  const styles = sheet.useDynamicStyle()
  const width = useWindowDimensions().width * 0.75
  // Undefined until a first colour is picked.
  const [colour, setColour] = useState<string>()
  const [white, setWhite] = useState<string>()

  // A first guess, for a header of 60; `measure` then finds the wheels' real place.
  const [offset, setOffset] = useState({ x: 0, y: -60 })
  const wheels = useRef<ViewInstance>(null)
  // The offset is the negated position: a container at (0, 84) in the window gives a `y` of -84.
  // The ref is null while nothing is mounted, and then the old offset stays.
  const measure = () => wheels.current?.measureInWindow((x, y) => setOffset({ x: -x, y: -y }))

  const common = { width, delay: 375, hasInner: true, offset }
  return (
    <ScrollView style={styles.page} alwaysBounceVertical={false} scrollEventThrottle={16} onScroll={measure}>
      <View ref={wheels} onLayout={measure} style={styles.wheels}>
        <ColorPicker
          {...common}
          colorsGroups={colouredColors}
          selectedColor={colour}
          onChange={({ fill }) => setColour(fill)}
        />
        <ColorPicker
          {...common}
          colorsGroups={colorTemperatureColors}
          blankBlockAmount={2}
          selectedColor={white}
          onChange={({ fill }) => setWhite(fill)}
        />
      </View>
    </ScrollView>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  wheels: { alignItems: 'center', gap: 32, paddingVertical: 24 },
})
