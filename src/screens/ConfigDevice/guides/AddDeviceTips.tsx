import { useFocusEffect } from '@react-navigation/native'
import { modelName } from 'expo-device'
import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { View } from 'react-native'
import { useTask } from '@/components/hooks/useTask'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'
import { getConfigLoadingRouterName } from '@/services/onboarding/routing'
import { openLink } from '@/services/openLink'
import { StatisticsUtil } from '@/services/statistics'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TextLink } from '../discover/TextLink'
import { HalfButton } from '../HalfButton'
import { GuideTitle, ReadyButton } from './GuideParts'
import { ManualConfig } from './ManualConfig'
import { NFCConfig } from './NFCConfig'
import { StepGuideList } from './StepGuideList'
import { productText, stepsOfMode } from './steps'
import { usePhoneCheck } from './usePhoneCheck'

interface Params {
  configModel: ConfigModel
  from: string
}

/** Guide to making an appliance ready, before the phone looks for it. */
const AddDeviceTips = observer(function AddDeviceTips({ navigation, route }: ScreenProps<Params>) {
  const styles = sheet.useDynamicStyle()
  const { configModel, from } = route.params ?? {}
  const type = configModel?.type
  const isHotspot = type === 'SOFT_AP'
  const isNfc = type === 'NFC'
  const isRetry = from === 'Retry'
  const product = configModel?.productConfig
  const [canSearch, dialog] = usePhoneCheck()
  usePageTime(
    isNfc ? ['AddDevicePageTime', 'NFCAddDevicePageTime'] : ['AddDevicePageTime'],
    product?.productKey,
  )

  const goOn = () => {
    // A later return to this page isn't another try.
    if (isRetry) navigation.setParams({ from: undefined })
    const params = { ...route.params, configModel, activeTab: type, key: type }
    navigation.navigate(getConfigLoadingRouterName(configModel) ?? 'ManualAdd', params)
  }
  const [confirm] = useTask(async () => {
    if ((type !== 'BLE' || (await canSearch())) && navigation.isFocused()) goOn()
  })

  const steps = stepsOfMode(configModel)
  const footer = (
    <>
      {isNfc && !!modelName && (
        <FontText style={styles.phone}>{translate('PHONETYPE', { phoneType: modelName })}</FontText>
      )}
      {isHotspot ? (
        <HalfButton testId="TO_CONNECT" title={translate('TO_CONNECT')} onPress={() => openLink('wifi')} />
      ) : (
        <ReadyButton title={isNfc ? 'TO_TOUCH' : undefined} onPress={confirm} />
      )}
    </>
  )
  const link = isHotspot ? 'HOW_TO_SET_FLASHING_softAp' : 'HOW_TO_SET_FLASHING_waveCast'
  return (
    <CardPage footer={footer}>
      <GuideTitle>{steps[0].tips}</GuideTitle>
      {isHotspot && <ManualConfig configModel={configModel} from={from} isRetry={isRetry} onJoin={goOn} />}
      {isNfc && <NFCConfig />}
      {!isHotspot && !isNfc && <StepGuideList data={steps} noShowStepTtile nowShowContentLine />}
      <View style={styles.reset}>
        <TextLink
          text={productText(product, link, 'HOW_TO_RESET_DEVICE')}
          onPress={() =>
            navigation.navigate('ResetDeviceTips', { ...route.params, configModel, from: 'AddDevice' })
          }
        />
      </View>
      {dialog}
    </CardPage>
  )
})

/** Reports for the usage statistics how long each visit of the page was. */
function usePageTime(events: string[], productKey?: string | string[]) {
  useFocusEffect(
    useCallback(() => {
      const begin = Date.now()
      return () => {
        const times = StatisticsUtil.timeDiff(begin, Date.now())
        for (const id of events) void StatisticsUtil.postCalculateEvent({ id, extra: { productKey, times } })
      }
    }, []),
  )
}

export default AddDeviceTips

const sheet = QStyleSheet.create({
  reset: { alignItems: 'center' },
  phone: { fontSize: 13, lineHeight: 20, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
