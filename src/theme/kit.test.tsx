/*
 * Renders components that read the mode in different ways and switches the shared `ThemeManager`
 * under them, to see that all of them follow. The other tests cover the theme prop, the status bar
 * and the contrast of text colours, using the same manager or the raw colour pairs.
 */
import { act, render } from '@testing-library/react'
import { observer } from 'mobx-react'
import { Component, createRef } from 'react'
import { StatusBar, Text, View } from 'react-native'
import { placeholderColour } from './colours'
import { DarkStatusBar } from './DarkStatusBar'
import { DarkModeProvider } from './darkMode'
import { DynamicColors, QDynamicValue, QStyleSheet, type Theme, ThemeCompetent, withTheme } from './kit'
import { drakColors, lightColors } from './palettes'
import { ThemeManager } from './ThemeManager'

/**
 * Red is the light value and blue the dark one, so a text's colour tells which mode it was drawn
 * in.
 */
const sheet = QStyleSheet.create({ text: { color: new QDynamicValue('red', 'blue'), fontSize: 12 } })

const HookText = () => <Text style={sheet.useDynamicStyle().text}>hook</Text>
/**
 * `sheet.style` is read without a hook, so the wrapper has to bring about the new render.
 */
const ThemeCompetentText = ThemeCompetent(() => <Text style={sheet.style.text}>read</Text>)
const ObserverText = observer(() => <Text style={sheet.style.text}>watching</Text>)
class Old extends Component {
  /**
   * Has to be found on the wrapper as well, which the end of the first test checks.
   */
  static navigationOptions = { title: 'Old' }
  render() {
    return <Text style={sheet.style.text}>old</Text>
  }
}
const OldScreen = ThemeCompetent(Old)

// The manager outlives each test, so a dark mode left behind would carry over into the next one.
afterEach(() => act(() => ThemeManager.selectMode('light')))

test('components rerender when the mode changes, however they read it, and aren’t mounted anew', () => {
  const page = render(
    <View>
      <HookText />
      <ThemeCompetentText />
      <ObserverText />
      <OldScreen />
      <DarkModeProvider mode="light">
        <Text>fixed</Text>
        <HookText />
      </DarkModeProvider>
    </View>,
  )
  const colours = () =>
    [...page.container.querySelectorAll('[dir=auto]')].map((text) => getComputedStyle(text).color)
  const [red, blue, black] = ['rgb(255, 0, 0)', 'rgb(0, 0, 255)', 'rgb(0, 0, 0)']
  // Elements updated in place still equal these after the switch. Mounted anew, the old ones would
  // be left behind in the old colour.
  const nodes = [...page.container.querySelectorAll('*')]
  // The last two stand in the provider fixed to light: "fixed" has no colour of its own, and the
  // hook stays red in dark mode, too.
  expect(colours()).toEqual([red, red, red, red, black, red])
  act(() => ThemeManager.selectMode('dark'))
  expect(colours()).toEqual([blue, blue, blue, blue, black, red])
  expect([...page.container.querySelectorAll('*')]).toEqual(nodes)
  expect((OldScreen as any).navigationOptions).toEqual({ title: 'Old' })
})

test('`withTheme` gives the constants, overridden by the palette, and lets a ref through', () => {
  let seen: Theme | undefined
  class Screen extends Component<{ theme: Theme }> {
    render() {
      // Keeps the theme of the latest render, so it can be compared again after the switch.
      seen = this.props.theme
      return null
    }
  }
  const Themed: any = withTheme(Screen)
  const reference = createRef<Screen>()
  render(<Themed ref={reference} />)
  expect(reference.current).toBeInstanceOf(Screen)
  expect([seen?.tintColor, seen?.fontSize.title, seen?.titleFontSize]).toEqual([
    lightColors.tintColor,
    30,
    34,
  ])
  act(() => ThemeManager.selectMode('dark'))
  expect(seen?.tintColor).toBe(drakColors.tintColor)
})

test('a colour has its two values, and the status bar stays readable', () => {
  expect(DynamicColors.navBarColor.darkValue).toBe('#232323')
  const set = jest.spyOn(StatusBar, 'setBarStyle')
  // Gives the style that reached React Native's own `setBarStyle`, after the mapping.
  const shown = (style: any) => {
    DarkStatusBar.setBarStyle(style)
    return set.mock.lastCall?.[0]
  }
  const styles = ['default', 'light-content', 'dark-content']
  expect(styles.map(shown)).toEqual(styles)
  act(() => ThemeManager.selectMode('dark'))
  expect(styles.map(shown)).toEqual(['dark-content', 'dark-content', 'light-content'])
})

/** Luminance of a colour, as contrast ratios are computed from it. */
function luminance(colour: string) {
  // Doubles the digits of a short colour: "#999" becomes "#999999".
  const digits = colour.length === 4 ? colour.replace(/\w/g, '$&$&') : colour
  // For "#999999" each part is 153 / 255 = 0.6, and 0.6 ** 2.2 is about 0.325. The weights add up
  // to 1, so the result is about 0.375 with the 0.05 that is already added for the ratio.
  const [red, green, blue] = digits.match(/\w\w/g)!.map((part) => (Number.parseInt(part, 16) / 255) ** 2.2)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05
}

const { titleTextColor, subTitleTextColor, cardBackgroundColor } = DynamicColors
test.each(Object.entries({ titleTextColor, subTitleTextColor, placeholderColour }))(
  '%s can be read on a card in both modes',
  (_name, colour) => {
    for (const mode of ['light', 'dark'] as const) {
      // `sort` compares numbers as text, which works here because the values lie between 0.05 and
      // 1.05, with one digit before the point.
      const [dark, bright] = [luminance(colour[mode]), luminance(cardBackgroundColor[mode])].sort()
      // White on black would give 1.05 / 0.05 = 21.
      expect(bright / dark).toBeGreaterThan(4.5)
    }
  },
)
