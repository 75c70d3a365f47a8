import { observer } from 'mobx-react'
import { type ImageSourcePropType, TouchableOpacity, View } from 'react-native'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { ConfigStateIcon } from './ConfigStateIcon'

export const ROW_HEIGHT = 55

type Handler = (entry: ConfigQueueItem) => void

export interface FoundDeviceActions {
  /** Called by a tap on the icon of an appliance that wasn't picked yet or has failed. */
  onConfig?: Handler
  onCancel?: Handler
  /** A tap on an appliance that is waiting or being added calls `onCancel`. */
  canCancel?: boolean
}

interface Props extends FoundDeviceActions {
  data: ConfigQueueItem
  isFirst?: boolean
  /** The whole list: appliances with the same name also show the end of their MAC address. */
  among?: ConfigQueueItem[]
  /** Icon of an appliance that can be added. */
  addIconSource?: ImageSourcePropType
}

/** The handler of a tap on the icon, by the appliance's state. */
function actionOf({ data, canCancel = false, onConfig, onCancel }: Props) {
  switch (data.configState) {
    case ConfigState.Idle:
    case ConfigState.Failure:
      return onConfig
    case ConfigState.Waiting:
    case ConfigState.Processing:
      return canCancel ? onCancel : undefined
  }
}

const STATE_TEXTS: Record<ConfigState, TextKey | undefined> = {
  [ConfigState.Idle]: undefined,
  [ConfigState.Waiting]: '正在添加',
  [ConfigState.Processing]: '正在添加',
  [ConfigState.Success]: 'ADD_SUCCESS',
  [ConfigState.Failure]: 'ADD_FAILD',
}

function stateText({ configState, reason }: ConfigQueueItem) {
  if (configState === ConfigState.Failure && reason) return reason.text
  const key = STATE_TEXTS[configState]
  return key && translate(key)
}

/** An appliance that was found near the phone. */
export const FoundDeviceRow = observer(function FoundDeviceRow(props: Props) {
  const { data, isFirst, among = [], canCancel, addIconSource } = props
  const styles = sheet.useDynamicStyle()
  const icon = getItemForPk(data.productKey)?.icon
  const action = actionOf(props)
  const { name } = data
  const hasTwin = among.some((one) => one.mac !== data.mac && one.name === name)
  const mark = hasTwin ? data.mac.slice(-4) : ''
  return (
    <View style={[styles.row, !isFirst && styles.line]}>
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
      <FontText numberOfLines={1} style={styles.name}>
        {name}
      </FontText>
      {!!mark && <FontText style={styles.mark}>{mark}</FontText>}
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('FOUND_DEVICE')}
        accessibilityLabel={[name, mark, stateText(data)].filter(Boolean).join(' ')}
        hitSlop={12}
        disabled={!action}
        onPress={() => action?.(data)}
      >
        <ConfigStateIcon
          state={data.configState}
          percent={data.configPercent}
          canCancel={canCancel}
          addIconSource={addIconSource}
        />
      </TouchableOpacity>
    </View>
  )
})

const sheet = QStyleSheet.create({
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { borderTopWidth: 1, borderTopColor: new QDynamicValue('#eee', '#333') },
  picture: { width: 32, height: 32 },
  mark: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  name: {
    flex: 1,
    minWidth: 0,
    fontSize: 16,
    lineHeight: 22,
    color: new QDynamicValue('#666', '#ababab'),
  },
})
