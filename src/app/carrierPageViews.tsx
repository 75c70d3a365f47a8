import { lazy, Suspense } from 'react'
import { AppRegistry } from 'react-native'

type Views = typeof import('@/screens/NewLoginScreen/carrierPageViews')

/** The carrier's native log-in page shows views of the app by these names. Their code is loaded when it opens. */
function register(name: string, view: keyof Views) {
  const View = lazy(async () => {
    const views = await import('@/screens/NewLoginScreen/carrierPageViews')
    return { default: views[view] }
  })
  AppRegistry.registerComponent(name, () => () => (
    <Suspense>
      <View />
    </Suspense>
  ))
}

register('selLoginBar', 'SelLoginBar')
register('thirdLogin', 'ThirdLogin')
register('licenseAgreeOverlay', 'LicenseAgreeOverlay')
