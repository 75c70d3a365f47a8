import { View } from 'react-native'
import { Card } from '@/components/rows/Card'
import { getDeviceId } from '@/services/device/identity'
import type { ConfigQueueItem } from '@/services/onboarding/types'
import { FoundDeviceHeader } from './FoundDeviceHeader'
import { type FoundDeviceActions, FoundDeviceRow } from './FoundDeviceRow'

/** Found appliances on a page of their own, and how many there are. */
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
