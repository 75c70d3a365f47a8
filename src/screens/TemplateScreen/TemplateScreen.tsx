import { StackActions } from '@react-navigation/native'
import { useEffect, useLayoutEffect, useReducer, useState } from 'react'
import { OpenPanelContext } from '@/panel-kit/templateComponents/panelContext'
import type { ScreenProps } from '@/screens/screenProps'
import { getTemplateType } from '@/services/products/abilities'
import { useStore } from '@/stores/context'
import { PanelPage } from './PanelPage'
import type { PanelParams } from './panelDevice'
import { screenProps } from './panelProps'
import { TemplateLoader } from './TemplateLoader'

const NO_PARAMS: PanelParams = {}

/**
 * The panel of a device, a group or a demo device. It reaches the app only through its props. This page is no observer:
 * panels may be large and the stores change often, so `PanelPage` decides when to rerender.
 */
export default function TemplateScreen({ navigation, route }: ScreenProps<PanelParams>) {
  const { params = NO_PARAMS } = route
  const stores = useStore()
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const [page] = useState(() => {
    // Closes this page only: pages above it stay.
    const close = () =>
      navigation.dispatch(((state: { key: string }) => ({
        ...StackActions.pop(),
        source: route.key,
        target: state.key,
      })) as never)
    return new PanelPage(params, { stores, redraw, close })
  })

  // A layout effect: the panel must not show with the old parameters.
  useLayoutEffect(() => page.setParams(params), [params])
  useEffect(() => page.open(), [])
  useEffect(() => navigation.addListener('focus', page.takeFocus), [])

  if (!page.service) return null
  const { id, url = '' } = page.template
  return (
    <OpenPanelContext value={page}>
      <TemplateLoader
        navigation={navigation}
        templateService={page.service}
        screenProps={screenProps(stores, page, navigation)}
        quenmarComponentId={id}
        quenmarComponentUrl={url}
      />
    </OpenPanelContext>
  )
}

/** Web panels slide in from the bottom. */
TemplateScreen.navigationOptions = ({ route }: ScreenProps<PanelParams>) =>
  getTemplateType(route.params?.productKey ?? '') === 'H5' ? { animation: 'slide_from_bottom' } : {}
