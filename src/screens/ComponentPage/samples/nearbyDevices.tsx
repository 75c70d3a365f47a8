/*
 * Draws the header, rows and ripple of the device search with made-up entries, and opens a sheet
 * that lists some of them. A single number drives the sheet: a button sets it to 1, 3 or 7, which
 * shows the sheet with that many entries, and closing or finishing sets it back to 0.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { breastPumpPks } from '@/config/products/keyTables'
import { FoundDeviceHeader } from '@/screens/ConfigDevice/discover/FoundDeviceHeader'
import { FoundDeviceRow } from '@/screens/ConfigDevice/discover/FoundDeviceRow'
import { NearbyDeviceSheet } from '@/screens/ConfigDevice/discover/NearbyDeviceSheet'
import { ScanRippleView } from '@/screens/ConfigDevice/discover/ScanRippleView'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'

export const title = 'New appliances nearby'

const states = Object.values(ConfigState)

export function Sample() {
  const [count, setCount] = useState(0)
  // Seven entries cover the largest button. The modulo repeats product keys and states when there
  // are fewer than seven, and the index as `mac` keeps the row keys distinct.
  const entries = Array.from(
    { length: 7 },
    (_, index): ConfigQueueItem => ({
      productKey: breastPumpPks[index % breastPumpPks.length],
      mac: `${index}`,
      name: `${title} ${index + 1}`,
      configState: states[index % states.length],
      configPercent: 0.3,
    }),
  )
  return (
    <View style={{ gap: 16 }}>
      <FoundDeviceHeader num={states.length} />
      <View>
        {entries.slice(0, states.length).map((data, index) => (
          <FoundDeviceRow key={data.mac} data={data} isFirst={!index} canCancel />
        ))}
      </View>
      <ScanRippleView />
      {[1, 3, 7].map((number) => (
        <QButton key={number} text={`${number}`} primary onPress={() => setCount(number)} />
      ))}
      <NearbyDeviceSheet
        visible={count > 0}
        list={entries.slice(0, count)}
        onClose={() => setCount(0)}
        onFinish={() => setCount(0)}
      />
    </View>
  )
}
