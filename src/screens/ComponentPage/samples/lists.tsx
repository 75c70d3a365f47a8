/*
 * Shows four sample records as rows that can be swiped to delete and tapped to pick, with a last
 * row that toggles the whole selection and counts it. The component owns the records and hands the
 * current array to the selection hook on each render.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { ListRow } from '@/components/rows/ListRow'
import { SwipeAction } from '@/components/rows/SwipeAction'
import { useSelection } from '@/components/rows/useSelection'

export const title = 'Rows to swipe and to pick'

/**
 * Each text is React key, selection value and delete criterion at once, so no two may be equal:
 * the filter would drop both.
 */
const ALL = ['06:30  120 mL', '09:15  90 mL', '12:40  150 mL', '21:05  110 mL']

export function Sample() {
  const [records, setRecords] = useState(ALL)
  const { picked, isAll, toggle, toggleAll } = useSelection(records)
  return (
    <View style={{ gap: 8 }}>
      {records.map((record) => (
        <SwipeAction
          key={record}
          text="删除"
          name={record}
          onPress={() => setRecords(records.filter((other) => other !== record))}
        >
          {() => (
            <ListRow
              noBorderBottom
              onPress={() => toggle(record)}
              extra={<CircleCheckBox checked={picked.includes(record)} />}
            >
              {record}
            </ListRow>
          )}
        </SwipeAction>
      ))}
      <ListRow noBorderBottom onPress={() => toggleAll()} extra={<CircleCheckBox checked={isAll()} />}>
        {`${picked.length} / ${records.length}`}
      </ListRow>
    </View>
  )
}
