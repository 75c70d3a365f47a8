import type { StackNavigationOptions } from '@react-navigation/stack'
import { Image, TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { DynamicColors, QDynamicValue } from '@/theme/kit'

export type HeaderOptions = StackNavigationOptions

export interface HeaderContext {
  route: { key: string; name: string; params?: any }
  navigation: any
}

/** A route's header, worked out whenever it is drawn: colours and texts are those of that moment. */
export type Header = (context: HeaderContext) => HeaderOptions

const BACK_ARROW = '#2B2B2B'

const flat = { elevation: 0, shadowOpacity: 0, shadowColor: 'transparent', borderBottomWidth: 0 }
const bar = (backgroundColor: string): HeaderOptions => ({
  headerStyle: { ...flat, backgroundColor },
  headerShadowVisible: false,
})

const white = new QDynamicValue('#fff', '#000')
const whiteBar = new QDynamicValue('#fff', DynamicColors.navBarColor.dark)
const pageTint = new QDynamicValue('#333', '#fff')

export const defaultHeaderOptions = (): HeaderOptions => ({
  ...bar(DynamicColors.navBarColor.value),
  headerTintColor: DynamicColors.tintColor.value,
  headerMode: 'float',
  title: '',
  headerTitleAlign: 'center',
  headerTitleStyle: {
    fontSize: 17,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.navTitleColor.value,
  },
  headerLeftContainerStyle: { paddingLeft: 10 },
  headerBackButtonDisplayMode: 'minimal',
  headerBackAccessibilityLabel: translate('GO_BACK'),
  headerBackImage: () => (
    <Image
      source={require('@/assets/images/icon_arrow_back.png')}
      style={{ width: 22, height: 22, marginVertical: 11, marginRight: 22, tintColor: BACK_ARROW } as object}
      resizeMode="contain"
    />
  ),
  // Keeps the title in the middle when a screen has no button there.
  headerRight: () => <View />,
})

export const hidden: Header = () => ({ headerShown: false })
export const navBarHeaderOptions: Header = () => bar(whiteBar.value)
export const pageHeaderOptions: Header = () => ({
  ...bar(DynamicColors.normalBackgroundColor.value),
  headerTintColor: pageTint.value,
})
export const whitePageHeaderOptions: Header = () => ({
  ...bar(white.value),
  headerTintColor: pageTint.value,
})

export const manualAddHeaderOptions: Header = ({ route }) => ({
  ...bar('#F4F4F4'),
  headerTintColor: '#333333',
  title: translate('手动添加'),
  headerRight: () => (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={translate('SEARCH_DEVICE_BRAND')}
      {...testID('SEARCH')}
      style={{ width: 60, height: 44, paddingRight: 16, alignItems: 'flex-end', justifyContent: 'center' }}
      onPress={() => route.params?.onSearchPress?.()}
    >
      <Image source={require('@/assets/images/icon_search.png')} style={{ width: 24, height: 24 }} />
    </TouchableOpacity>
  ),
})

export const transparentHeader: Header = () => ({
  headerTransparent: true,
  headerStyle: { ...flat, backgroundColor: 'transparent' },
})

/** Only a title, by its translation key. */
export const titled =
  (key: string): Header =>
  () => ({ title: key && translate(key) })
