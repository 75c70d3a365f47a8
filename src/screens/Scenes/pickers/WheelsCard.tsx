import { View } from 'react-native'
import { Card } from '@/components/rows/Card'
import { type Selection, WheelColumns, type WheelValue } from '@/components/wheels/WheelColumns'
import { testID } from '@/config/utils/testID'

interface Props {
  selection: Selection
  columns: readonly (readonly WheelValue[])[]
  onChange: (column: number, value: WheelValue) => void
  textOf?: (value: WheelValue, column: number) => string
  unit?: (column: number) => string | undefined
}

const HEIGHT = 240

export const WheelsCard = (props: Props) => (
  <Card>
    <View {...testID('PICKER_VIEW')} style={{ height: HEIGHT }}>
      <WheelColumns {...props} height={HEIGHT} name="PICKER_ITEM" />
    </View>
  </Card>
)

/** Whole numbers, both ends included. */
export const numbers = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, i) => first + i)
