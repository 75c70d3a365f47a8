import { useEffect } from 'react'
import { LoadingType } from '@/components/loading/DiscoverLoading'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { SearchPage } from './SearchPage'
import { type HandoverProps, useHandover } from './useHandover'
import { withConfigModel } from './withConfigModel'

/** The phone is in the appliance's own Wi-Fi and gives it the home's. */
function SoftApLoading(props: HandoverProps) {
  // There is no Internet in there, and that is as it should be.
  useEffect(() => globals.NetworkModal?.pause(), [])
  const { count } = useHandover(props, {
    step: 600,
    event: 'ManualAddDeviceResultCount',
    onAdded: () => globals.NetworkModal?.start(),
  })
  return <SearchPage type={LoadingType.SoftAp} text={`${translate('DISCONNECT_DEVICE')}${count}%`} />
}

export default withConfigModel(SoftApLoading)
