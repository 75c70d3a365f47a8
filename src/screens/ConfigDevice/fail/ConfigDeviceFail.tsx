import { useLayoutEffect } from 'react'
import { View } from 'react-native'
import { BackArrow } from '@/components/buttons/BackArrow'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { StepHeader } from '@/components/frames/StepHeader'
import { Card, CardPage } from '@/components/rows/Card'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { needLocalNetwork } from '@/config/utils/localNetwork'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import type { ConfigModel } from '@/services/onboarding/modes'
import type { Refusal } from '@/services/onboarding/types'
import { openAppSettings } from '@/services/serviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { FailTip } from './FailTip'
import { WifiDetails } from './WifiDetails'

interface Params {
  configModel: ConfigModel
  /** The onboarding mode that failed, or BT_ADD. */
  key: string
  /** The known cause; then no list of likely causes is shown. */
  reason: Refusal
  /**
   * The page where adding began, to which all buttons lead back. Without it, another try opens the guide, and "Change
   * Wi-Fi" the page for that.
   */
  goBackRouteName: RouteName
  /** How often people have tried again, and chosen another Wi-Fi. The page where adding began gets one more. */
  retry: number
  resetSsid: number
  hideResetBtn: boolean
  /** These are shown unless they are false. Without the retry button, "back" only closes the page. */
  showRetryButton: boolean
  showStepTitle: boolean
  showWifiEditButton: boolean
}

const EVENTS: Partial<Record<string, string>> = {
  WAVE_CAST: 'AutoAddDeviceFailPageCount',
  BT_WIFI: 'AutoAddDeviceFailPageCount',
  SOFT_AP: 'ManualAddDeviceFailPageCount',
}

function count(selectHandle: string, model?: ConfigModel) {
  const id = EVENTS[model?.type ?? '']
  const extra = { productKey: model?.productConfig.productKey, selectHandle }
  if (id) void StatisticsUtil.postCalculateEvent({ id, extra })
}

/** Why an appliance couldn't be added, and what to do about each cause. */
export default function ConfigDeviceFail({ navigation, route }: ScreenProps<Params>) {
  const styles = sheet.useDynamicStyle()
  const { configModel, key, reason, goBackRouteName, retry = 0, resetSsid = 0 } = route.params ?? {}
  const { hideResetBtn, showRetryButton = true, showStepTitle = true } = route.params ?? {}
  const { showWifiEditButton = true } = route.params ?? {}
  const isNfc = key === 'NFC'
  const needsPassword = !!configModel?.needWifiPassword()
  const isWifi = (!reason || reason.isWifi) && (needsPassword || !!configModel?.needWifiName())

  const openGuide = (from?: string) =>
    navigation.navigate('AddDeviceTips', { from, configModel, key: configModel?.type })
  const goBack = (from?: string) => {
    if (!showRetryButton) navigation.goBack()
    else if (goBackRouteName) navigation.navigate(goBackRouteName, { retry: retry + 1 })
    else openGuide(from)
  }
  const tryAgain = () => {
    count('Retry', configModel)
    goBack('Retry')
  }
  const changeWifi = () => {
    const from = 'ChangeWifiPassword'
    if (configModel?.type === 'SOFT_AP') globals.NetworkModal?.start()
    count(from, configModel)
    if (goBackRouteName) {
      navigation.navigate(goBackRouteName, { changeWifi: true, resetSsid: resetSsid + 1 })
    } else navigation.navigate('WifiSelect', { configModel, from })
  }
  useLayoutEffect(() => navigation.setOptions({ headerLeft: () => <BackArrow onPress={() => goBack()} /> }))

  const tips = [
    !reason && !isNfc && (
      <FailTip
        key="device"
        title="UNFOUND_DEVICE_TIP_1"
        link={hideResetBtn ? undefined : 'GOTO_RESET'}
        onPress={() => openGuide('')}
      />
    ),
    isWifi && (
      <FailTip
        key="wifi"
        title="UNFOUND_DEVICE_TIP_2"
        link={showWifiEditButton ? 'CHANGE_NETWORK_2' : undefined}
        onPress={changeWifi}
      >
        <WifiDetails hasPassword={needsPassword} />
      </FailTip>
    ),
    isWifi && (
      <FailTip
        key="router"
        title="THIS_DEVICE_ONLY_SUPPORT_TIP"
        link="CHECK_ROUTER_SETTING"
        onPress={() => navigation.navigate('RouterSetting')}
      />
    ),
    isWifi && !reason && needLocalNetwork() && (
      <FailTip key="local" title="LOCAL_NETWORK_TIP" link="GO_TO_SURE" onPress={openAppSettings} />
    ),
    !reason && isNfc && (
      <FailTip key="power" title="PLEASE_DEVICE_IS_POWER_ON">
        <FontText style={styles.text}>{translate('IF_ALL_REASON_CAN_NOT_HELP')}</FontText>
      </FailTip>
    ),
  ].filter(Boolean)
  return (
    <CardPage
      footer={
        showRetryButton && (
          <FormSubmitButton testId="BACK_TO_RETRY" title={translate('BACK_TO_RETRY')} onPress={tryAgain} />
        )
      }
    >
      {showStepTitle && (
        <View style={styles.step}>
          <StepHeader isDashed isError num={4} title={translate('ADD_FAILD')} />
        </View>
      )}
      {!!reason && <FontText style={styles.reason}>{reason.text}</FontText>}
      {!!reason?.advice && <FontText style={[styles.text, styles.advice]}>{reason.advice}</FontText>}
      {!!tips.length && <Card>{tips}</Card>}
      {!reason && <FontText style={[styles.text, styles.last]}>{translate('FAIL_TIPS')}</FontText>}
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  // Less space, so that all tips fit above the button on a small phone.
  step: { marginVertical: -12 },
  reason: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: '#F05353' },
  text: { fontSize: 14, lineHeight: 21, color: DynamicColors.subTitleTextColor },
  advice: { textAlign: 'center' },
  last: { paddingHorizontal: 18 },
})
