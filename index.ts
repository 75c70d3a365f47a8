import 'react-native-gesture-handler'
import { registerRootComponent } from 'expo'
import { enableScreens } from 'react-native-screens'
import { AppRoot } from './src/app/AppRoot'

// Screens are plain views.
enableScreens(false)
registerRootComponent(AppRoot)
