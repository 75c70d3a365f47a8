import type { StackNavigationOptions } from '@react-navigation/stack'
import { Animated, View } from 'react-native'
import { arrowColour, HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { headerBesideButton } from '@/components/buttons/headerLayout'
import { SearchButton } from '@/components/buttons/SearchButton'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { DynamicColors, QDynamicValue } from '@/theme/kit'
import type { Route } from './routes'
import type { Screen } from './screens'

export type HeaderOptions = StackNavigationOptions

export interface HeaderContext {
  route: { key: string; name: string; params?: any }
  navigation: any
}

export type Header = (context: HeaderContext) => HeaderOptions

const titleStyle = (color: string): HeaderOptions['headerTitleStyle'] => ({
  fontSize: 17,
  fontWeight: '600',
  textAlign: 'center',
  color,
})

const flat = { elevation: 0, shadowOpacity: 0, shadowColor: 'transparent', borderBottomWidth: 0 }
const bar = (backgroundColor: string): HeaderOptions => ({
  headerStyle: { ...flat, backgroundColor },
  headerShadowVisible: false,
})

const white = new QDynamicValue('#fff', '#000')
const whiteBar = new QDynamicValue('#fff', DynamicColors.navBarColor.dark)
const greyBar = new QDynamicValue('#F4F4F4', DynamicColors.navBarColor.dark)

const onWhite = () => ({ backgroundColor: DynamicColors.cardBackgroundColor.value })

export const defaultHeaderOptions = (): HeaderOptions => ({
  ...bar(DynamicColors.navBarColor.value),
  headerTintColor: arrowColour.value,
  headerMode: 'float',
  title: '',
  headerTitleAlign: 'center',
  // No heading without a title: screen readers would announce an empty one.
  headerTitle: ({ children, tintColor, style, ...props }) =>
    !!children && (
      <Animated.Text
        accessibilityRole="header"
        numberOfLines={1}
        {...props}
        style={[{ color: tintColor }, style]}
      >
        {children}
      </Animated.Text>
    ),
  headerTitleStyle: titleStyle(DynamicColors.navTitleColor.value),
  ...headerBesideButton(),
  headerBackButtonDisplayMode: 'minimal',
  headerLeft: ({ canGoBack, onPress, tintColor }) =>
    canGoBack && <HeaderBackButton color={tintColor} onPress={onPress} />,
  headerRight: () => <View />,
})

/** Headers that a route can name. They are functions, since colours and texts may change while the app runs. */
const bars = {
  hidden: () => ({ headerShown: false }),
  navBar: () => bar(whiteBar.value),
  /** In the background colour of the settings pages. */
  settings: () => bar(DynamicColors.aboutListScreenBackground.value),
  page: () => bar(DynamicColors.normalBackgroundColor.value),
  /** For white pages: the strip behind the phone's navigation bar is white, too. */
  allWhite: () => ({ cardStyle: onWhite() }),
  whitePage: () => bar(white.value),
  /** A white header for white pages, and the strip of `allWhite`. */
  stepPage: () => ({ ...bar(white.value), cardStyle: onWhite() }),
  greyBar: () => ({ ...bar(greyBar.value), cardStyle: onWhite() }),
  transparent: () => ({
    headerTransparent: true,
    headerStyle: { ...flat, backgroundColor: 'transparent' },
  }),
  /** Also light in dark mode, so its title and buttons are always dark. */
  manualAdd: ({ route }) => ({
    ...bar('#F4F4F4'),
    headerTintColor: arrowColour.light,
    headerTitleStyle: titleStyle('#333333'),
    headerRight: () => <SearchButton onPress={() => route.params?.onSearchPress?.()} />,
  }),
} satisfies Record<string, Header>

export type Bar = keyof typeof bars

/** A page's header options: its bar and title in the table of pages, overridden by its own `navigationOptions`. */
export function pageHeader({ title, header }: Route, screen: Screen, context: HeaderContext): HeaderOptions {
  const { navigationOptions } = screen
  const own = typeof navigationOptions === 'function' ? navigationOptions(context) : navigationOptions
  return {
    ...(header && (bars[header] as Header)(context)),
    ...own,
    title: own?.title || (title ? titleText(title) : ''),
  }
}

/** `name` is for titles with the word for a home; `trim` for texts that begin with a space, to follow another text. */
const titleText = (key: TextKey) => translate(key, { name: getFirstAreaName() }).trim()
