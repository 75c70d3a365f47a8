// Until it has run, no part of the app can be loaded later.
import 'expo'
// On a phone it has to run first.
import './src/platform/gestures'
// Holds the start picture from the first moment on.
import './src/platform/splash'
// Reads how large the window is while there is nothing yet that a browser would have to lay out for it.
import './src/theme/windowSize'
import { registerRootComponent } from 'expo'
import { Platform } from 'react-native'
import { enableScreens } from 'react-native-screens'
import { AppRoot } from './src/app/AppRoot'
import './src/app/carrierPageViews'
import { prepare } from './src/app/startUp'

// Screens are plain views.
enableScreens(false)

const draw = () => registerRootComponent(AppRoot)
const prepared = prepare()
// A phone asks for the app at once. A browser draws it once, with its first page.
if (Platform.OS === 'web') void prepared.then(draw, draw)
else draw()
