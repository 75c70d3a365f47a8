import { observer } from 'mobx-react'
import { type ImageSourcePropType, TouchableOpacity, View } from 'react-native'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { ConfigStateIcon } from './ConfigStateIcon'

export const ROW_HEIGHT = 55

type Handler = (entry: ConfigQueueItem) => void

export interface FoundDeviceActions {
  /** Called by a tap on an appliance that wasn't picked yet or has failed. */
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

/** The handler of a tap, by the appliance's state; without one the row can't be tapped. */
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
  const { deviceList } = useStores()
  const name = deviceList.nameOf(data)
  const hasTwin = among.some((one) => one.mac !== data.mac && deviceList.nameOf(one) === name)
  const mark = hasTwin ? data.mac.slice(-4) : ''
  const state = stateText(data)
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('FOUND_DEVICE')}
      accessibilityLabel={[name, mark, state].filter(Boolean).join(' ')}
      disabled={!action}
      onPress={() => action?.(data)}
      style={[styles.row, !isFirst && styles.line]}
    >
      <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
      <View style={styles.texts}>
        <FontText numberOfLines={1} style={styles.name}>
          {name}
        </FontText>
        {!!state && (
          <FontText numberOfLines={2} style={styles.state}>
            {state}
          </FontText>
        )}
      </View>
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
  row: { minHeight: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 6 },
  line: { borderTopWidth: 1, borderTopColor: new QDynamicValue('#eee', '#333') },
  picture: { width: 32, height: 32 },
  mark: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 16, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  state: { fontSize: 12, lineHeight: 16, color: DynamicColors.subTitleTextColor },
})
