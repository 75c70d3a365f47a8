/*
 * Shows the shop in the page for outside websites, with a header that stays light. The address is
 * put together from the settings at each render.
 */
import { View } from 'react-native'
import { headerBesideButton } from '@/components/buttons/headerLayout'

import { settings } from '@/config/settings'
import type { ScreenProps } from '@/screens/screenProps'
import { OutsidePage } from './OutsidePage'

/**
 * The alias is encoded so that signs such as & stay part of it: "a&b" becomes "a%26b".
 */
const address = () =>
  `${settings.shop.pages}/v2/showcase/homepage?alias=${encodeURIComponent(settings.shop.alias)}`

/** The company's shop. It hides the tab bar, so the back button leads to the home. */
export default function ShopTab({ navigation }: ScreenProps) {
  return (
    <OutsidePage
      isLight
      address={address()}
      navigation={navigation}
      onLeave={() => navigation.navigate('HomeStack')}
    />
  )
}

ShopTab.navigationOptions = () => ({
  headerTitleAlign: 'center' as const,
  headerTitleStyle: { fontSize: 17, fontWeight: '600' as const, color: '#2B2B2B' },
  headerStyle: { backgroundColor: '#fff', elevation: 0, borderBottomWidth: 0 },
  headerShadowVisible: false,
  ...headerBesideButton(),
  // Comes after the spread, so it takes the place of any right-hand button from there.
  headerRight: () => <View />,
})
