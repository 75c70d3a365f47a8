// First: it makes import() work, with which the app loads files later.
import 'expo'
// Imports react-native-gesture-handler, which phones need before all other views.
import './src/platform/gestures'
// Keeps the splash screen, which the phone would otherwise remove by itself.
import './src/platform/splash'
// Reads the window's size before the page has content, which a browser would first have to lay out.
import './src/theme/windowSize'
import { registerRootComponent } from 'expo'
import { Platform } from 'react-native'
import { enableScreens } from 'react-native-screens'
import { AppRoot } from './src/app/AppRoot'
import './src/app/carrierPageViews'
import { prepare } from './src/app/startUp'

// react-native-screens draws pages as plain views instead of native screens.
enableScreens(false)

const draw = () => registerRootComponent(AppRoot)
const prepared = prepare()
// Phones expect a registered component at once. Browsers render only when the first page is loaded.
if (Platform.OS === 'web') void prepared.then(draw, draw)
else draw()
