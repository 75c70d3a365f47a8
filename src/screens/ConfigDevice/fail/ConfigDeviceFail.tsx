import { useLayoutEffect } from 'react'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { StepHeader } from '@/components/frames/StepHeader'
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
import { HalfButton } from '../HalfButton'
import { StepPage } from '../StepPage'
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
  const params = route.params ?? {}
  const { configModel, key, reason, goBackRouteName, retry = 0, resetSsid = 0, hideResetBtn } = params
  const { showRetryButton = true, showStepTitle = true, showWifiEditButton = true } = params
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
  useLayoutEffect(() =>
    navigation.setOptions({ headerLeft: () => <HeaderBackButton onPress={() => goBack()} /> }),
  )

  return (
    <StepPage
      header={showStepTitle && <StepHeader isDashed isError num={4} title={translate('ADD_FAILD')} />}
      footer={
        showRetryButton && (
          <HalfButton testId="BACK_TO_RETRY" title={translate('BACK_TO_RETRY')} onPress={tryAgain} />
        )
      }
    >
      {!!reason && <FontText style={styles.reason}>{reason.text}</FontText>}
      {!!reason?.advice && <FontText style={[styles.text, styles.advice]}>{reason.advice}</FontText>}
      {!reason && !isNfc && (
        <FailTip
          title="UNFOUND_DEVICE_TIP_1"
          link={hideResetBtn ? undefined : 'GOTO_RESET'}
          onPress={() => openGuide('')}
        />
      )}
      {isWifi && (
        <>
          <FailTip
            title="UNFOUND_DEVICE_TIP_2"
            link={showWifiEditButton ? 'CHANGE_NETWORK_2' : undefined}
            onPress={changeWifi}
          >
            <WifiDetails hasPassword={needsPassword} />
          </FailTip>
          <FailTip
            title="THIS_DEVICE_ONLY_SUPPORT_TIP"
            link="CHECK_ROUTER_SETTING"
            onPress={() => navigation.navigate('RouterSetting')}
          />
        </>
      )}
      {isWifi && !reason && needLocalNetwork() && (
        <FailTip title="LOCAL_NETWORK_TIP" link="GO_TO_SURE" onPress={openAppSettings} />
      )}
      {!reason && isNfc && (
        <FailTip title="PLEASE_DEVICE_IS_POWER_ON">
          <FontText style={styles.text}>{translate('IF_ALL_REASON_CAN_NOT_HELP')}</FontText>
        </FailTip>
      )}
      {!reason && <FontText style={[styles.text, styles.last]}>{translate('FAIL_TIPS')}</FontText>}
    </StepPage>
  )
}

const sheet = QStyleSheet.create({
  reason: {
    paddingHorizontal: 18,
    paddingVertical: 8,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
    color: '#F05353',
  },
  text: { fontSize: 14, lineHeight: 21, color: DynamicColors.subTitleTextColor },
  advice: { paddingHorizontal: 18, paddingBottom: 8, textAlign: 'center' },
  last: { paddingHorizontal: 18, paddingVertical: 8 },
})
