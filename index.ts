import 'react-native-gesture-handler'
// Holds the start picture from the first moment on.
import './src/platform/splash'
import { registerRootComponent } from 'expo'
import { enableScreens } from 'react-native-screens'
import { AppRoot } from './src/app/AppRoot'
import './src/app/carrierPageViews'

// Screens are plain views.
enableScreens(false)
registerRootComponent(AppRoot)
