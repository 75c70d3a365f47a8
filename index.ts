import 'react-native-gesture-handler'
import { registerRootComponent } from 'expo'
import { AppRegistry } from 'react-native'
import { enableScreens } from 'react-native-screens'
import { AppRoot } from './src/app/AppRoot'
import './src/app/carrierPageViews'

// Screens are plain views.
enableScreens(false)
registerRootComponent(AppRoot)

// The carrier's log-in page shows these views of ours under their names.
const carrierPageViews = () => require('./src/screens/NewLoginScreen/carrierPageViews')
AppRegistry.registerComponent('selLoginBar', () => carrierPageViews().SelLoginBar)
AppRegistry.registerComponent('thirdLogin', () => carrierPageViews().ThirdLogin)
AppRegistry.registerComponent('licenseAgreeOverlay', () => carrierPageViews().LicenseAgreeOverlay)
