// The bare page: one text in an empty stack of React Navigation. The app's times are compared with it.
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
