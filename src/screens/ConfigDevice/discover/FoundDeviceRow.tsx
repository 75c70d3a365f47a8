import { observer } from 'mobx-react'
import { type ImageSourcePropType, TouchableOpacity } from 'react-native'
import { DeviceIcon } from '@/components/SvgPicture'
import { testID } from '@/config/utils/phone'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { ConfigStateIcon } from './ConfigStateIcon'

export const ROW_HEIGHT = 55

type Handler = (entry: ConfigQueueItem) => void

export interface FoundDeviceActions {
  /** A tap on what nobody has picked yet. */
  onConfig?: Handler
  onCancel?: Handler
  /** What waits or is under way can be taken back. */
  canCancel?: boolean
  onFailPress?: Handler
}

interface Props extends FoundDeviceActions {
  data: ConfigQueueItem
  isFirst?: boolean
  /** Stands for "add this one". */
  addIconSource?: ImageSourcePropType
}

/** What a tap does depends on how far the appliance is; without an answer the row can't be tapped. */
function actionOf({ data, canCancel = false, onConfig, onCancel, onFailPress }: Props) {
  switch (data.configState) {
    case ConfigState.Idle:
      return onConfig
    case ConfigState.Waiting:
    case ConfigState.Processing:
      return canCancel ? onCancel : undefined
    case ConfigState.Failure:
      return onFailPress
  }
}

/** An appliance that was found near the phone. */
export const FoundDeviceRow = observer(function FoundDeviceRow(props: Props) {
  const { data, isFirst, canCancel, addIconSource } = props
  const styles = sheet.useDynamicStyle()
  const icon = getItemForPk(data.productKey)?.icon
  const action = actionOf(props)
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('FOUND_DEVICE')}
      accessibilityLabel={data.name}
      disabled={!action}
      onPress={() => action?.(data)}
      style={[styles.row, !isFirst && styles.line]}
    >
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
      <FontText numberOfLines={1} style={styles.name}>
        {data.name}
      </FontText>
      <ConfigStateIcon
        state={data.configState}
        percent={data.configPercent}
        canCancel={canCancel}
        addIconSource={addIconSource}
      />
    </TouchableOpacity>
  )
})

const sheet = QStyleSheet.create({
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { borderTopWidth: 1, borderTopColor: new QDynamicValue('#eee', '#333') },
  picture: { width: 32, height: 32 },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: new QDynamicValue('#666', '#ababab') },
})
