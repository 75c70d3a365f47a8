import { useEffect } from 'react'
import { LoadingType } from '@/components/loading/DiscoverLoading'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { SearchPage } from './SearchPage'
import { type HandoverProps, useHandover } from './useHandover'
import { withConfigModel } from './withConfigModel'

/** Sends the home's Wi-Fi to the appliance, while the phone is in the appliance's own hotspot. */
function SoftApLoading(props: HandoverProps) {
  // No warning about the missing connection: the hotspot has no internet.
  useEffect(() => globals.NetworkModal?.pause(), [])
  const { count } = useHandover(props, {
    step: 600,
    event: 'ManualAddDeviceResultCount',
    onAdded: () => globals.NetworkModal?.start(),
  })
  return <SearchPage type={LoadingType.SoftAp} text={`${translate('DISCONNECT_DEVICE')}${count}%`} />
}

export default withConfigModel(SoftApLoading)
