import { type ComponentType, useEffect } from 'react'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'

/** A page that adds what was chosen before. A browser that reads it anew has forgotten that, and is led to the beginning. */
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
  return Object.assign(WithConfigModel, { navigationOptions: () => ({ title: translate('ADD_DEVICE') }) })
}
