import { observer } from 'mobx-react'
import { type ImageSourcePropType, TouchableOpacity } from 'react-native'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { testID } from '@/config/utils/testID'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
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
  /** The whole list: two of one product are told apart by the end of their MAC, as the home does it. */
  among?: ConfigQueueItem[]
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
  const { data, isFirst, among = [], canCancel, addIconSource } = props
  const styles = sheet.useDynamicStyle()
  const icon = getItemForPk(data.productKey)?.icon
  const action = actionOf(props)
  const hasTwin = among.some(({ mac, name }) => name === data.name && mac !== data.mac)
  const mark = hasTwin ? data.mac.slice(-4) : ''
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('FOUND_DEVICE')}
      accessibilityLabel={`${data.name} ${mark}`.trim()}
      disabled={!action}
      onPress={() => action?.(data)}
      style={[styles.row, !isFirst && styles.line]}
    >
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
      <FontText numberOfLines={1} style={styles.name}>
        {data.name}
      </FontText>
      {!!mark && <FontText style={styles.mark}>{mark}</FontText>}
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
  mark: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
