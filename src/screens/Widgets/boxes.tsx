/*
 * Draws the cards used by the widget editors and previews. Each record card turns its record into
 * a name and some content and puts both into `Box`, which adds the shared frame. Passing
 * `onDelete` makes a card removable, so the same components serve the editors with a badge and the
 * previews without one. Sizes derive from the `width` that the surrounding grid hands down.
 * `StateDevieBox` also reads live values from the stores and is therefore an observer.
 */
import { observer } from 'mobx-react'
import type { ReactNode } from 'react'
import { Image, Pressable, View } from 'react-native'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { productI18n } from '@/services/products/productI18n'
import { stateDisplay } from '@/services/widgets/stateDisplay'
import type {
  ControlItem,
  ControlWidgetRecord,
  SceneWidgetRecord,
  StateWidgetRecord,
} from '@/services/widgets/types'
import { useStore } from '@/stores/context'
import { lastKnown } from '@/stores/deviceData/DeviceDataStore'
import { isOnline } from '@/stores/WidgetSync'
import { FontText } from '@/theme/FontText'
import { fittingSize } from '@/theme/fittingSize'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { RoundMark } from './RoundMark'

/** Milliseconds after which a press on the badge drags the card instead of removing it. */
const DRAG_DELAY = 200

interface BoxProps<T> {
  data: T
  width: number
  /** Adds a badge that removes the card. */
  onDelete?: (data: T) => void
}

interface FrameProps {
  /**
   * When undefined, a single space is drawn instead, so the text line keeps its height and cards
   * in a row stay aligned.
   */
  name?: string
  width: number
  /**
   * Height of the framed part only, without the name below it. It defaults to `width`, which makes
   * the frame square.
   */
  height?: number
  /** "bare" has no background. Both have a dotted outline while the card can be removed. */
  look?: 'bare' | 'outlined'
  /**
   * Already bound to the record by `badgeOf`. When undefined, neither the badge nor a dotted
   * outline is drawn.
   */
  onDelete?: () => void
  children?: ReactNode
}

/** The frame of all widget cards: background, name below, and the badge that removes the card. */
function Box({ name = ' ', width, height = width, look, onDelete, children }: FrameProps) {
  // A card without `look` has a background but no outline, even when it can be removed. On the
  // badge, the empty `onLongPress` is needed: only with such a handler does `Pressable` leave out
  // `onPress` after a long press. Holding the badge for 300 ms, past the delay of 200, therefore
  // doesn't remove the card.
  const styles = sheet.useDynamicStyle()
  return (
    <View {...testID('WIDGET_BOX')} style={{ width }}>
      <View
        style={[styles.box, look !== 'bare' && styles.card, look && onDelete && styles.dotted, { height }]}
      >
        {children}
      </View>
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
          delayLongPress={DRAG_DELAY}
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

/** An empty slot. */
export function EmptyBox({ width, height }: { width: number; height: number }) {
  // Has the same corner radius and dotted outline as a removable card, so a slot and the card over
  // it match in shape.
  const styles = sheet.useDynamicStyle()
  return <View style={[styles.empty, styles.dotted, { width, height }]} />
}

/**
 * Returns undefined without a handler, not a function that does nothing, because `Box` draws the
 * badge for any function it gets.
 */
const badgeOf = <T,>({ data, onDelete }: BoxProps<T>) => onDelete && (() => onDelete(data))

/**
 * Gives null without a `uri`, so no image is created without a source. The tint is added only when
 * given; other pictures keep their own colours.
 */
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

/**
 * The icon is looked up by name rather than loaded from an address, hence `SceneIcon` instead of
 * `picture`.
 */
export function SceneBox(props: BoxProps<SceneWidgetRecord>) {
  const { data, width } = props
  return (
    <Box name={data.name} width={width} onDelete={badgeOf(props)}>
      <SceneIcon name={data.icon} style={{ width: width * 0.5, height: width * 0.5 }} />
    </Box>
  )
}

/**
 * A device record together with one of its controls. The same device can appear in several
 * entries, so removing one takes `oneConfig.id` as well as the device.
 */
export type ControlEntry = ControlWidgetRecord & { oneConfig: ControlItem }

/** One function of an appliance that an Android widget switches. */
export function AndroidControlDeviceBox(props: BoxProps<ControlEntry>) {
  const { data, width } = props
  const { name, productKey, icon, oneConfig } = data
  const tint = DynamicColors.titleTextColor.useDynamicValue()
  // For a width of 160 the card is 80 high, with two pictures of 48 and a gap of 16 between them,
  // which leaves 24 on either side. Without an `attrsIcon`, a disabled switch takes the second
  // place; it is only decoration and so is hidden from screen readers.
  const size = width * 0.3
  return (
    <Box
      name={`${name}  ${productI18n(oneConfig.editName ?? '', productKey)}`}
      width={width}
      height={width / 2}
      look="outlined"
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

/** A value that an appliance reports. */
export const StateDevieBox = observer(function StateDevieBox(props: BoxProps<StateWidgetRecord>) {
  const { deviceData, deviceList, language } = useStore()
  const styles = sheet.useDynamicStyle()
  const { data, width } = props
  // Undefined when the store doesn't have the device. The card is still drawn then, with the name
  // from the record, and the device counts as offline.
  const device = deviceList.data.find((one) => isSameDevice(one, data))
  const values = lastKnown(deviceData.data.get(getDeviceId(data)))
  // Read so that MobX rerenders the texts in a new language.
  void language.key
  // Gets all it needs as arguments, including a translator bound to this product. If it returns an
  // `image`, that is drawn and `text` is ignored.
  const { caption, text, image } = stateDisplay(
    data,
    values[data.attrs ?? ''],
    Boolean(device && isOnline(deviceList, device)),
    (key) => productI18n(key, data.productKey),
  )
  // Picks the size passed to `fittingSize`: a string such as 'Off' gets 20, while a single
  // character or a value that isn't a string gets 32.
  const isLong = typeof text === 'string' && text.length > 1
  // `??` replaces only null and undefined, so a 0 is still shown as '0'.
  const value = String(text ?? '')
  // Leaves 2 free on each side: a card of 70 gives the text 66.
  const fontSize = fittingSize(value, width - 4, isLong ? 20 : 32, 12)
  return (
    <Box name={data.name} width={width} look="bare" onDelete={badgeOf(props)}>
      <FontText numberOfLines={1} style={[styles.caption, { lineHeight: Math.max(13, width * 0.2) }]}>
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
          <FontText numberOfLines={1} style={[styles.value, { fontSize, lineHeight: fontSize * 1.25 }]}>
            {value}
          </FontText>
        )}
      </View>
    </Box>
  )
})

/**
 * `box` clips its content to the rounded corners, while `badge` sits 12 outside the card's top
 * right corner. The badge must therefore stay a sibling of that view; as its child it would be cut
 * off.
 */
const sheet = QStyleSheet.create({
  box: {
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  card: { backgroundColor: DynamicColors.cardBackgroundColor },
  dotted: { borderWidth: 1, borderStyle: 'dotted', borderColor: new QDynamicValue('#d8d8d8', '#555') },
  name: {
    marginTop: 3,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  badge: { position: 'absolute', top: -12, right: -12 },
  empty: { borderRadius: 14 },
  caption: {
    maxWidth: '92%',
    fontSize: 10,
    color: DynamicColors.subTitleTextColor,
  },
  face: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  value: { color: DynamicColors.titleTextColor },
})
