/*
 * Turns pairs of light and dark values into the one that fits the current mode, for colours,
 * styles, images and a `theme` prop. A QDynamicValue holds one pair, and a ThemedStyleSheet
 * replaces the pairs in its styles and keeps a finished sheet for each mode. The getters `value`
 * and `style` ask ThemeManager at the moment of reading and don't cause a redraw, whereas the
 * hooks tie the component to the mode. A component that reads the getters while rendering
 * therefore needs ThemeCompetent around it.
 */
import { type ComponentType, createContext, useContext, useMemo } from 'react'
import {
  Image,
  type ImageProps,
  type ImageStyle,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native'
import { useDarkMode, useDarkModeContext, useDynamicValue } from './darkMode'
import { keepStatics } from './keepStatics'
import { type ColourName, drakColors, lightColors, type ThemeMode, type ThemePalette } from './palettes'
import { ThemeManager } from './ThemeManager'
import { window } from './windowSize'

export { useDynamicValue }

/** Two values, one for each mode. */
export class QDynamicValue<T = any> {
  readonly light: T
  readonly dark: T

  constructor(light: T, dark: T) {
    this.light = light
    this.dark = dark
  }

  get value() {
    return ThemeManager.isDarkMode ? this.dark : this.light
  }

  get darkValue() {
    return this.dark
  }

  /** A hook: the component rerenders when the mode changes. */
  useDynamicValue() {
    return useDynamicValue(this)
  }
}

type DynamicPalette = Record<ColourName, QDynamicValue<string>> & {
  fontSize: QDynamicValue<ThemePalette['fontSize']>
}

const mapValues = <T, R>(record: Record<string, T>, map: (value: T, name: string) => R): Record<string, R> =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, map(value, name)]))

/**
 * Pairs the entries of both palettes by name: `tabBar` becomes the pair '#fefefe' and '#333'.
 * `fontSize` goes through the same mapping, so it is one pair of whole objects, not a pair for
 * each size.
 */
export const DynamicColors = mapValues(
  lightColors,
  (light, name) => new QDynamicValue(light, drakColors[name as ColourName] || light),
) as DynamicPalette

type Themed<S> = { [P in keyof S]: S[P] | QDynamicValue }
type ThemedStyles = Record<string, Themed<ViewStyle> | Themed<TextStyle> | Themed<ImageStyle>>
type Resolved<S> = { [P in keyof S]: S[P] extends QDynamicValue<infer V> ? V : S[P] }
type ResolvedStyles<T> = { [N in keyof T]: Resolved<T[N]> }

/**
 * Picks `value[mode]`, which works because the mode names equal the field names of QDynamicValue.
 * Only the direct properties of a style are looked at: a pair nested deeper, as in `shadowOffset`,
 * would stay unresolved.
 */
const inMode = (styles: ThemedStyles, mode: ThemeMode) =>
  mapValues(styles, (style) =>
    mapValues(style, (value) => (value instanceof QDynamicValue ? value[mode] : value)),
  )

/** Styles whose colours follow the mode. The styles of each mode are created once, when they are first needed. */
export class ThemedStyleSheet<T extends ThemedStyles> {
  private readonly given: T
  private readonly resolved: Partial<Record<ThemeMode, ResolvedStyles<T>>> = {}

  constructor(given: T) {
    this.given = given
  }

  get style() {
    return this.forMode(ThemeManager.currentMode)
  }

  useDynamicStyle() {
    return this.forMode(useDarkModeContext())
  }

  private forMode(mode: ThemeMode) {
    // Later calls in the same mode return the same object, so style references stay stable between
    // renders. Changes made to `given` after this point have no effect on that mode.
    this.resolved[mode] ??= StyleSheet.create(inMode(this.given, mode)) as ResolvedStyles<T>
    return this.resolved[mode]
  }
}

export const QStyleSheet = {
  /** Call this once for each file, never while rendering. */
  create: <T extends ThemedStyles>(given: T & ThemedStyles) => new ThemedStyleSheet<T>(given),
}

/** Redraws a component that reads `style` and `value` whenever the mode changes. */
export function ThemeCompetent<P extends object>(Component: ComponentType<P>): ComponentType<P> {
  function ThemeCompetentView(props: P) {
    // The result isn't needed: the call makes this wrapper render again, and Component with it.
    // The props stay equal, so a Component in `React.memo` would skip that redraw.
    useDarkModeContext()
    return <Component {...props} />
  }
  return keepStatics(ThemeCompetentView, Component)
}

const themeConstants = {
  styles: StyleSheet.create({
    title: { fontSize: 34, paddingLeft: 10, fontWeight: '800' },
    center: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
  }),
  fontSize: 16,
  titleFontSize: 34,
  ...window,
}

const ThemeConstantsContext = createContext(themeConstants)

export type Theme = Omit<typeof themeConstants, 'fontSize'> & ThemePalette

/** Gives a component the palette of the current mode as `theme`. */
export function withTheme<P extends { theme: Theme }>(Component: ComponentType<P>) {
  function WithTheme(props: Omit<P, 'theme'>) {
    const constants = useContext(ThemeConstantsContext)
    const palette = useDarkMode() ? drakColors : lightColors
    // The palette has to come last: its `fontSize` object replaces the number 16 from the
    // constants, as the type Theme promises. The memo keeps `theme` the same object until the mode
    // or the constants change.
    const theme = useMemo(() => ({ ...constants, ...palette }), [constants, palette])
    return <Component {...({ ...props, theme } as P)} />
  }
  return keepStatics(WithTheme, Component)
}

/** An image with another tint in dark mode. */
export function DarkImage({ drakTintColor, ...props }: ImageProps & { drakTintColor?: string }) {
  // The tint is put after `props.style`, so it wins over a `tintColor` given there.
  const dark = useDarkMode()
  return (
    <Image
      {...props}
      style={dark && drakTintColor ? [props.style, { tintColor: drakTintColor }] : props.style}
    />
  )
}

/** An image with another picture in dark mode. */
export function DynamicImage({
  darkSource,
  source,
  ...props
}: ImageProps & { darkSource?: ImageProps['source'] }) {
  // Without `darkSource` both halves are the same picture.
  const pair = useMemo(() => new QDynamicValue(source, darkSource ?? source), [source, darkSource])
  return <Image {...props} source={pair.useDynamicValue()} />
}
