import { observer } from 'mobx-react'
import type { ReactNode } from 'react'
import { Image, Pressable, View } from 'react-native'
import { SceneIcon } from '@/components/SceneIcon'
import { DeviceIcon } from '@/components/SvgPicture'
import { ThemedSwitch } from '@/components/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { isOnline } from '@/services/widgets/reach'
import { stateFace } from '@/services/widgets/stateFace'
import { widgetText } from '@/services/widgets/texts'
import type {
  ControlItem,
  ControlWidgetRecord,
  SceneWidgetRecord,
  StateWidgetRecord,
} from '@/services/widgets/types'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { RoundMark } from './RoundMark'

/** A grid takes an item only after a longer touch; until then a touch on its badge removes it. */
const HOLD = 200

export interface BoxProps<T> {
  data: T
  width: number
  /** Brings the badge. */
  onDelete?: (data: T) => void
}

interface FrameProps {
  name?: string
  width: number
  height?: number
  onDelete?: () => void
  children?: ReactNode
}

/** What all cards of the widgets have: their ground, the name below and the badge that removes them. */
function Box({ name = ' ', width, height = width, onDelete, children }: FrameProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View {...testID('WIDGET_BOX')} style={{ width }}>
      <View style={[styles.box, { height }]}>{children}</View>
      <View style={{ width: width + 16, marginLeft: -8 }}>
        <FontText numberOfLines={1} style={styles.name}>
          {name}
        </FontText>
      </View>
      {onDelete && (
        <Pressable
          {...testID('WIDGET_REMOVE')}
          accessibilityRole="button"
          accessibilityLabel={`${translate('DELETE')} ${name}`}
          hitSlop={8}
          delayLongPress={HOLD}
          onLongPress={() => {}}
          style={styles.badge}
          onPress={onDelete}
        >
          <RoundMark sign="remove" size={20} />
        </Pressable>
      )}
    </View>
  )
}

/** A free place. */
export function EmptyBox({ width, height }: { width: number; height: number }) {
  return <View style={[sheet.useDynamicStyle().empty, { width, height }]} />
}

const badgeOf = <T,>({ data, onDelete }: BoxProps<T>) => onDelete && (() => onDelete(data))

const picture = (uri: string | undefined, size: number, tintColor?: string) =>
  uri ? (
    <DeviceIcon
      source={{ uri }}
      resizeMode="contain"
      style={{ width: size, height: size, ...(tintColor && { tintColor }) }}
    />
  ) : null

export function ControlDeviceBox(props: BoxProps<ControlWidgetRecord>) {
  const { data, width } = props
  return (
    <Box name={data.name} width={width} onDelete={badgeOf(props)}>
      {picture(data.icon, width * 0.6)}
    </Box>
  )
}

export function SceneBox(props: BoxProps<SceneWidgetRecord>) {
  const { data, width } = props
  return (
    <Box name={data.name} width={width} onDelete={badgeOf(props)}>
      <SceneIcon name={data.icon} style={{ width: width * 0.5, height: width * 0.5 }} />
    </Box>
  )
}

export type ControlEntry = ControlWidgetRecord & { oneConfig: ControlItem }

/** One thing that a widget switches. */
export function AndroidControlDeviceBox(props: BoxProps<ControlEntry>) {
  const { data, width } = props
  const { name, productKey, icon, oneConfig } = data
  const tint = DynamicColors.titleTextColor.useDynamicValue()
  const size = width * 0.3
  return (
    <Box
      name={`${name}  ${widgetText(productKey, oneConfig.editName)}`}
      width={width}
      height={width / 2}
      onDelete={badgeOf(props)}
    >
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: width * 0.1 }}>
        {picture(icon, size)}
        {oneConfig.attrsIcon ? (
          picture(oneConfig.attrsIcon, size, String(tint))
        ) : (
          <View accessibilityElementsHidden importantForAccessibility="no-hide-descendants" aria-hidden>
            <ThemedSwitch disabled value={false} />
          </View>
        )}
      </View>
    </Box>
  )
}

/** What an appliance tells just now. */
export const StateDevieBox = observer(function StateDevieBox(props: BoxProps<StateWidgetRecord>) {
  const { deviceData, deviceList, language } = useStores()
  const styles = sheet.useDynamicStyle()
  const { data, width } = props
  const device = deviceList.data.find((one) => isSameDevice(one, data))
  const values = deviceData.data.get(getDeviceId(data))?.data
  // The texts follow the language.
  void language.key
  const { caption, text, image } = stateFace(
    data,
    values?.[data.attrs ?? ''],
    Boolean(device && isOnline(deviceList, device)),
    (key) => widgetText(data.productKey, key),
  )
  const isLong = typeof text === 'string' && text.length > 1
  return (
    <Box name={data.name} width={width} onDelete={badgeOf(props)}>
      <FontText numberOfLines={1} style={styles.caption}>
        {caption}
      </FontText>
      <View style={styles.face}>
        {image ? (
          <Image
            source={{ uri: image }}
            resizeMode="contain"
            style={{ width: width * 0.6, height: width * 0.6 }}
          />
        ) : (
          <FontText numberOfLines={1} adjustsFontSizeToFit style={[styles.value, isLong && styles.longValue]}>
            {String(text ?? '')}
          </FontText>
        )}
      </View>
    </Box>
  )
})

const sheet = QStyleSheet.create({
  box: {
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#f4f5f7', '#333'),
  },
  name: {
    marginTop: 3,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  badge: { position: 'absolute', top: -12, right: -12 },
  empty: {
    borderRadius: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: new QDynamicValue('#d8d8d8', '#555'),
  },
  caption: {
    maxWidth: '92%',
    marginTop: 4,
    fontSize: 10,
    lineHeight: 13,
    color: DynamicColors.subTitleTextColor,
  },
  face: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  value: { fontSize: 26, lineHeight: 34, color: DynamicColors.titleTextColor },
  longValue: { fontSize: 18, lineHeight: 24 },
})
