import { type ComponentType, useEffect } from 'react'

import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'

/**
 * Wraps a page that needs the chosen `configModel`. After a reload in the browser that is lost: the first page opens
 * instead.
 */
export function withConfigModel<Params extends { configModel: ConfigModel }>(
  Page: ComponentType<ScreenProps<Params>>,
) {
  function WithConfigModel(props: ScreenProps<Params>) {
    const hasModel = !!props.route.params?.configModel
    useEffect(() => {
      if (!hasModel) props.navigation.popToTop()
    }, [])
    return hasModel ? <Page {...props} /> : null
  }
  return WithConfigModel
}
