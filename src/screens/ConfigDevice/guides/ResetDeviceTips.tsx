import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { CardPage } from '@/components/rows/Card'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'
import { getConfigLoadingRouterName } from '@/services/onboarding/routing'
import { StatisticsUtil } from '@/services/statistics'
import { HalfButton } from '../HalfButton'
import { GuideTitle } from './GuideParts'
import { StepGuideList } from './StepGuideList'
import { productText, stepsOfReset } from './steps'
import { usePhoneCheck } from './usePhoneCheck'

interface Params {
  configModel: ConfigModel
  from: string
  key: string
}

/** Guide to resetting an appliance, which makes it forget its Wi-Fi. */
const ResetDeviceTips = observer(function ResetDeviceTips({ navigation, route }: ScreenProps<Params>) {
  const { key: _, ...params } = route.params ?? {}
  const { configModel, from } = params
  const product = configModel?.productConfig
  const [canSearch, dialog] = usePhoneCheck()

  useEffect(() => {
    const extra = { from, productKey: product?.productKey }
    if (from) void StatisticsUtil.postCalculateEvent({ id: 'ResetDeviceFromAddDeviceCount', extra })
  }, [])

  const [goOn] = useTask(async () => {
    const next = { ...params, from: 'Reset' }
    const progress = getConfigLoadingRouterName(configModel)
    if (!progress || configModel?.type === 'SOFT_AP') {
      // A hotspot has to be joined first: the guide shows how.
      return from === 'AddDevice' ? navigation.goBack() : navigation.navigate('AddDeviceTips', next)
    }
    if (configModel?.type === 'BLE' && !(await canSearch())) return
    if (navigation.isFocused()) navigation.replace(progress, next)
  })

  const steps = stepsOfReset(product)
  return (
    <CardPage
      footer={
        <HalfButton
          testId="RESET_DONE"
          title={productText(product, 'RESET_BUTTON_TEXT', '开始')}
          onPress={goOn}
        />
      }
    >
      {steps.length === 1 && <GuideTitle>{steps[0].tips}</GuideTitle>}
      <StepGuideList data={steps} />
      {dialog}
    </CardPage>
  )
})

export default ResetDeviceTips
