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
  const [isReceived, setReceived] = useState(false)
  useEffect(
    () =>
      deviceSdk
        .module('RNQenDeviceManagerModule')
        .on('DeviceOnboardingProcess', ({ process }) => process === RECEIVED && setReceived(true)),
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
        state={isReceived ? StepState.Done : StepState.Loading}
        label={sending + (isReceived ? '' : seconds)}
      />
      <TouchableOpacity accessibilityRole="button" accessibilityLabel={joining} onPress={giveUp}>
        <StepRow
          state={isReceived ? StepState.Loading : StepState.Pending}
          label={joining + (isReceived ? seconds : '')}
        />
      </TouchableOpacity>
    </SearchPage>
  )
}

export default withConfigModel(NFCLoading)
