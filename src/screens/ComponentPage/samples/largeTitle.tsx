/*
 * Shows a scrolling page with a large title in a low frame. It has a stack navigator of its own,
 * whose header gets the same title and the options in `titleOnScroll`.
 */
import { NavigationContainer, NavigationIndependentTree } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { Text, View } from 'react-native'
import { BigTitleView, titleOnScroll } from '@/components/frames/BigTitleView'
import { DynamicColors } from '@/theme/kit'

export const title = 'Large title'

const Stack = createStackNavigator()
const PAGE_TITLE = 'Schnelle Netzwerkkonfiguration'

/**
 * Twenty rows overflow the frame of 320: their padding alone makes 20 × 28 = 560, so there is
 * something to scroll.
 */
function Page() {
  const color = DynamicColors.normalTextColor.useDynamicValue()
  return (
    <BigTitleView title={PAGE_TITLE}>
      {Array.from({ length: 20 }, (_, i) => (
        <Text key={i} style={{ padding: 14, color }}>
          {i + 1}
        </Text>
      ))}
    </BigTitleView>
  )
}

/**
 * React Navigation refuses a container inside another one unless `NavigationIndependentTree`
 * separates them. The negative margin cancels the card's padding of 16.
 */
export function Sample() {
  const background = DynamicColors.navBarColor.useDynamicValue()
  return (
    <View style={{ height: 320, margin: -16, borderRadius: 16, overflow: 'hidden' }}>
      <NavigationIndependentTree>
        <NavigationContainer documentTitle={{ enabled: false }}>
          <Stack.Navigator
            screenOptions={{
              headerStyle: { backgroundColor: background },
              headerShadowVisible: false,
              cardStyle: { backgroundColor: background },
            }}
          >
            <Stack.Screen name="Page" component={Page} options={{ title: PAGE_TITLE, ...titleOnScroll }} />
          </Stack.Navigator>
        </NavigationContainer>
      </NavigationIndependentTree>
    </View>
  )
}
