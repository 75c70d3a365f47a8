/*
 * Draws one device or group of the home as a card, in a grid or a list layout. DeviceCard creates
 * a CardState and hands it to three smaller observers: the picture, the name with its status, and
 * the panel's text. Each of them reads what it shows from that shared object, so a change can
 * redraw one part without the whole card. Watching starts once the card has mounted, and a tap
 * hands the device and its room to the caller.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { DeviceIcon, isDrawing } from '@/components/pictures/SvgPicture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { isSharedToUser } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { isSupportBLEControl } from '@/services/products/abilities'
import { useStore } from '@/stores/context'
import { CardState } from '@/stores/deviceList/CardState'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { badgesWidth, CapabilityBadges } from './CapabilityBadges'

const LIST_HEIGHT = 90

/**
 * Height of the whole box, outer padding included. A list card has a fixed height, while a grid
 * card follows its width: 180 wide gives Math.round(133.2), so 133.
 */
export const getBoxHeight = (width: number, layout: ColumnDirectionEnum) =>
  layout === ColumnDirectionEnum.list ? LIST_HEIGHT : Math.round(width * 0.74)

/**
 * Bundled pictures for a product that has no picture of its own, or whose picture failed to load.
 */
const unknownProduct = {
  reached: require('@/assets/images/device/default.png'),
  offline: require('@/assets/images/device/default-offline.png'),
}

interface DeviceCardProps {
  /** Absent for a group. */
  deviceId?: string
  /**
   * Set for a group, where it also takes the place of the mac in the test ID.
   */
  groupId?: number
  productKey: string
  /**
   * The face the user sees is narrower by spacing.gap, as the cell keeps half a gap free on either
   * side.
   */
  boxWidth: number
  /**
   * Overrides the device's own roomId in the record that onPress receives, even when it is
   * undefined.
   */
  roomId?: number
  layout: ColumnDirectionEnum
  onPress: (device: DeviceRecord) => void
}

/** A device or device group of the home: picture, name, state and connections. */
export const DeviceCard = observer(function DeviceCard(props: DeviceCardProps) {
  const { deviceId, groupId, productKey, boxWidth, roomId, layout, onPress } = props
  const stores = useStore()
  const styles = sheet.useDynamicStyle()
  // Built once, from the first props. Later changes of the IDs don't reach it, so a card for
  // another device has to be mounted anew, under another key.
  const [card] = useState(() => new CardState(stores, { deviceId, groupId, productKey }))
  // What watch returns serves as the effect's cleanup, so the watching ends with the card.
  useEffect(() => card.watch(), [card])

  const { device, power } = card
  const size = { width: boxWidth, height: getBoxHeight(boxWidth, layout) }
  // An empty box of the same size keeps the neighbouring cards in place until the device is known.
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!device) return <View style={size} />

  const picture = <CardPicture card={card} />
  const panelText = <PanelText card={card} />
  // The badges float above the card in both layouts. In a list row an empty view as wide as the
  // badges therefore holds their place, or the texts would run beneath them.
  const isList = layout === ColumnDirectionEnum.list
  return (
    <View style={[styles.cell, size]}>
      <TouchableOpacity
        {...testID(`SWITCH_${groupId ?? device.mac}_${power ? 1 : 0}_${device.name}`)}
        accessibilityRole="button"
        activeOpacity={0.7}
        style={[styles.face, isList ? styles.line : styles.block]}
        onPress={() => onPress({ ...device, roomId })}
      >
        {isList ? (
          <>
            {picture}
            <CardTexts card={card} />
            {panelText}
            {deviceId && <View style={{ width: badgesWidth(productKey) }} />}
          </>
        ) : (
          <>
            <View style={styles.row}>{picture}</View>
            <View style={styles.row}>
              <CardTexts card={card} />
              {panelText}
            </View>
          </>
        )}
      </TouchableOpacity>
      {/* Not inside the card's button: mobile browsers would give taps near a badge to the badge. */}
      {deviceId && (
        <View style={[styles.badges, isList ? styles.atMiddle : styles.atTop]}>
          <CapabilityBadges deviceId={deviceId} productKey={productKey} />
        </View>
      )}
    </View>
  )
})

const CardPicture = observer(function CardPicture({ card }: { card: CardState }) {
  const { picture, isReached, isFaulty } = card
  const styles = sheet.useDynamicStyle()
  // Holds the address that failed rather than a flag: after a.png fails the bundled picture shows,
  // but when the product's picture becomes b.png the two differ and the new one gets its try.
  const [broken, setBroken] = useState('')
  const Icon = isDrawing(picture) ? DeviceIcon : Picture
  return (
    <View>
      <Icon
        source={
          picture && picture !== broken ? { uri: picture } : unknownProduct[isReached ? 'reached' : 'offline']
        }
        resizeMode="contain"
        style={styles.picture}
        onError={() => setBroken(picture)}
      />
      {isFaulty && (
        <View
          testID="FAULT"
          accessibilityRole="image"
          accessibilityLabel={translate('FAULTS')}
          style={styles.fault}
        >
          <Picture source={require('@/assets/images/home/home_icon_fault.png')} style={styles.faultSign} />
        </View>
      )}
    </View>
  )
})

/** The device's name, and below it whether it is online and whether somebody shares it with the user. */
const CardTexts = observer(function CardTexts({ card }: { card: CardState }) {
  const { device, product, wifi } = card
  const styles = sheet.useDynamicStyle()
  // Stays empty while the product is unknown and for products with BLE control, so neither is
  // called online or offline.
  const ofWifi = product && !isSupportBLEControl(product) && translate(wifi ? 'ONLINE' : 'OFFLINE')
  const isShared = device && isSharedToUser(device)
  // The separator appears only between two parts: a shared Wi-Fi device gets both texts with a bar
  // between them, and with no part left the line isn't drawn at all.
  const state = [ofWifi, isShared && translate('共享')].filter(Boolean).join(' | ')
  return (
    <View style={styles.texts}>
      <FontText {...testID('DEVICE_NAME')} numberOfLines={1} fontFamily="SHB" style={styles.name}>
        {device?.name}
      </FontText>
      {!!state && (
        <FontText {...testID('DEVICE_STATUS')} numberOfLines={1} style={styles.state}>
          {state}
        </FontText>
      )}
    </View>
  )
})

/** The state as the device's panel puts it; it may change with every report. */
const PanelText = observer(function PanelText({ card }: { card: CardState }) {
  // Reading the language key here makes the text follow a change of language.
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  const text = card.stateText(language.key)
  return (
    !!text && (
      <FontText numberOfLines={1} style={styles.state}>
        {text}
      </FontText>
    )
  )
})

/**
 * The badges' wrapper is box-none, so taps on its empty area still reach the card below. In the
 * grid it starts at 78, past the face's padding of 12 and the picture's 52, which end at 64 plus
 * half a gap.
 */
const sheet = QStyleSheet.create({
  cell: { padding: spacing.gap / 2 },
  face: {
    flex: 1,
    borderRadius: spacing.corner,
    padding: 12,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  block: { justifyContent: 'space-between' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start', gap: 8 },
  badges: { position: 'absolute', right: 18, pointerEvents: 'box-none' },
  // Right of the picture.
  atTop: { top: 18, left: 78 },
  atMiddle: { top: 0, bottom: 0, justifyContent: 'center' },
  picture: { width: 52, height: 52 },
  fault: { position: 'absolute', top: -8, right: -10 },
  faultSign: { width: 22, height: 22 },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 14, lineHeight: 18, color: DynamicColors.normalTextColor },
  state: { fontSize: 11, lineHeight: 15, color: DynamicColors.subTitleTextColor },
})
