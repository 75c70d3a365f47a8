import { View } from 'react-native'
import { Row, type RowProps } from './Card'
import { CircleCheckBox } from './CircleCheckBox'

interface Props extends RowProps {
  checked: boolean
}

/** A row of a card with a check box: several rows can be chosen. */
export const ChoiceRow = ({ checked, children, ...row }: Props) => (
  <Row accessibilityRole="checkbox" {...row} aria-checked={checked} hasArrow={false}>
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 10 }}>
      {children}
      <CircleCheckBox checked={checked} />
    </View>
  </Row>
)
