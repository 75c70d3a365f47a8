import { AppRegistry } from 'react-native'

const views = () => require('@/screens/NewLoginScreen/carrierPageViews')

/** The carrier's log-in page finds the app's own views by these names. */
AppRegistry.registerComponent('selLoginBar', () => views().SelLoginBar)
AppRegistry.registerComponent('thirdLogin', () => views().ThirdLogin)
AppRegistry.registerComponent('licenseAgreeOverlay', () => views().LicenseAgreeOverlay)
