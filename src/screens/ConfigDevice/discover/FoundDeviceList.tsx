import { View } from 'react-native'
import { Card } from '@/components/rows/Card'
import { getDeviceId } from '@/services/device/identity'
import type { ConfigQueueItem } from '@/services/onboarding/types'
import { FoundDeviceHeader } from './FoundDeviceHeader'
import { type FoundDeviceActions, FoundDeviceRow } from './FoundDeviceRow'

/** The found appliances as a part of the page. `NearbyDeviceSheet` has them in a bottom sheet. */
export const FoundDeviceList = ({ list, ...actions }: FoundDeviceActions & { list: ConfigQueueItem[] }) => (
  <>
    <FoundDeviceHeader num={list.length} />
    <Card>
      <View style={{ paddingHorizontal: 18 }}>
        {list.map((entry, index) => (
          <FoundDeviceRow {...actions} key={getDeviceId(entry)} data={entry} isFirst={!index} among={list} />
        ))}
      </View>
    </Card>
  </>
)
