/*
 * Builds the light and the dark palette once, when the module is first imported, from fixed
 * colours and the tints of the app's configuration. The light colours are the base: the names in
 * ColourName are derived from them, and the dark palette starts as their copy and replaces some.
 * Both palettes therefore have the same keys, and code can switch between them without checking
 * for gaps.
 */
import { getTemplateConfig } from '@/config/templateConfig'

/** Font sizes, the same in both modes. */
const fontSize = {
  title: 30,
  deviceState: 26,
  pageTitle: 24,
  blockTitle: 18,
  text: 15,
  subText: 13,
  smallText: 12,
}

/**
 * Read only once, so a later change of the configuration doesn't reach the palettes. Both `color`
 * and `darkColor` have to exist, or the import throws; only their `tintColor` may be missing.
 */
const { color, darkColor } = getTemplateConfig().app
/**
 * `||` also replaces an empty string, not just a missing tint.
 */
const lightTint = color.tintColor || '#FFB32E'
const darkTint = darkColor.tintColor || '#FED530'

const light = {
  tintColor: lightTint,
  tabIconDefault: '#ccc',
  tabIconSelected: lightTint,
  tabBar: '#fefefe',
  errorBackground: 'red',
  errorText: '#fff',
  warningBackground: '#EAEB5E',
  warningText: '#666804',
  noticeBackground: lightTint,
  noticeText: '#fff',
  extraGary: '#888',
  screenBackground: '#f3f3f3',
  deleteButton: '#f94e51',
  alertColor: '#f33f41',
  faultColor: '#f25e20',
  warnColor: '#ffb245',
  notifiColor: '#1dbc76',
  normalBackgroundColor: '#fff',
  cardBackgroundColor: '#fff',
  newCardBackgroundColor: '#f4f4f4',
  screenBackgroundGaryColor: '#f7f7f7',
  normalTextColor: '#000000',
  normalTextGaryColor: '#9a9a9a',
  borderBottomColor: '#f3f3f3',
  titleTextColor: '#333333',
  subTitleTextColor: '#666',
  maskColor: 'rgba(0,0,0,0.5)',
  navBarColor: '#ffffff',
  navTitleColor: '#000',
  networkColor: '#1989FA',
  stepColor: '#fff',
  aboutListScreenBackground: '#F5F5F4',
  aboutListMenuCardBackground: '#F6F3F2',
  aboutListIconWrapBackground: '#EBEBEB',
  aboutListChevronColor: '#897268',
  aboutNavAccentColor: '#9D430E',
  moreSettingsLangIconBg: '#FFE8D6',
  moreSettingsChangePillBg: '#F5E6DE',
}

/**
 * A colour added to `light` becomes part of this type by itself, and a misspelt name fails to
 * compile.
 */
export type ColourName = keyof typeof light
export type ThemeMode = 'light' | 'dark'

export type ThemePalette = Record<ColourName, string> & {
  fontSize: typeof fontSize
  /** The mode that the palette stands for, written when the theme manager hands it out. */
  appTheme?: ThemeMode
}

export const lightColors: ThemePalette = { ...light, fontSize }

/**
 * The spread has to stay first so that the entries below override it. A colour not listed here
 * keeps its light value: `deleteButton` is '#f94e51' in both modes. What derives from the tint,
 * such as `tabIconSelected`, must be repeated with `darkTint`, or it would keep the light tint.
 */
export const drakColors: ThemePalette = {
  ...light,
  tintColor: darkTint,
  tabIconDefault: '#999',
  tabIconSelected: darkTint,
  tabBar: '#333',
  noticeBackground: darkTint,
  screenBackground: '#000',
  normalBackgroundColor: '#191919',
  cardBackgroundColor: '#232323',
  newCardBackgroundColor: '#232323',
  screenBackgroundGaryColor: '#191919',
  normalTextColor: '#E8E8E8',
  normalTextGaryColor: '#999',
  borderBottomColor: '#2e2e2e',
  titleTextColor: '#E8E8E8',
  subTitleTextColor: '#cccccc',
  navBarColor: '#232323',
  navTitleColor: '#f3f3f3',
  stepColor: '#000',
  aboutListScreenBackground: '#191919',
  aboutListMenuCardBackground: '#232323',
  aboutListIconWrapBackground: '#353535',
  aboutListChevronColor: '#A8948A',
  moreSettingsLangIconBg: '#4A3F3C',
  moreSettingsChangePillBg: '#3A3330',
  fontSize,
}

/** The brand's own colours, the same in both modes. */
export const tavemiTheme = {
  NORMAl_COLOR: '#54565A',
  LIGHT_GARY_COLOR: '#F4F4F5',
  DARK_GARY_COLOR: '#A7A8A9',
  TINT_COLOR: '#F08A57',
  BLUE_COLOR: '#1B5DAB',
  ERROR_COLOR: '#E60012',
  RUTOU_COLOR: '#DF7A75',
  COLOR_2C2C2C: '#2C2C2C',
} as const

/** The accent of all pages about babies and records, brighter than the app's tint. The same in both modes. */
export const TINT_COLOR = '#FF864E'
