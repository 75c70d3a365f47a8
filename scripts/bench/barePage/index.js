// What the least page of these tools costs: one text on an empty navigator. The home is measured against it.
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { registerRootComponent } from 'expo'
import { createElement } from 'react'
import { Text } from 'react-native'

const { Navigator, Screen } = createStackNavigator()
const Page = () => createElement(Text, { testID: 'TEXT' }, 'Text')

registerRootComponent(() =>
  createElement(
    NavigationContainer,
    null,
    createElement(Navigator, null, createElement(Screen, { name: 'Page', component: Page })),
  ),
)
