import { useEffect, useState } from 'react'
import { TouchableOpacity } from 'react-native'
import { LoadingType } from '@/components/loading/DiscoverLoading'
import { translateAll } from '@/config/i18n/translate'
import { deviceSdk } from '@/platform/deviceSdk'
import { StepRow } from '../progress/StepRow'
import { StepState } from '../progress/steps'
import { SearchPage } from './SearchPage'
import { type HandoverProps, useHandover } from './useHandover'
import { withConfigModel } from './withConfigModel'

const RECEIVED = 1

/** Sends the home's Wi-Fi to the appliance over NFC. */
function NFCLoading(props: HandoverProps) {
  const [isTaken, setTaken] = useState(false)
  useEffect(
    () =>
      deviceSdk
        .module('RNQenDeviceManagerModule')
        .on('DeviceOnboardingProcess', ({ process }) => process === RECEIVED && setTaken(true)),
    [],
  )
  const { count, giveUp } = useHandover(props, {
    step: 1000,
    event: 'NFCAddDeviceResultCount',
    onUnanswered: () => props.navigation.goBack(),
  })
  const [sending, joining] = translateAll(['SEND_MESSAGE_TO_PRODUCT', 'PRODUCT_IS_CONNECTING_NETWORK'])
  const seconds = ` (${count}s)`
  return (
    <SearchPage type={LoadingType.NFC}>
      <StepRow
        state={isTaken ? StepState.Done : StepState.Loading}
        label={sending + (isTaken ? '' : seconds)}
      />
      <TouchableOpacity accessibilityRole="button" accessibilityLabel={joining} onPress={giveUp}>
        <StepRow
          state={isTaken ? StepState.Loading : StepState.Pending}
          label={joining + (isTaken ? seconds : '')}
        />
      </TouchableOpacity>
    </SearchPage>
  )
}

export default withConfigModel(NFCLoading)
