import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { DeviceIcon, isDrawing } from '@/components/pictures/SvgPicture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { isSharedToUser } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { isBLE, isSupportBLEControl } from '@/services/products/productService'
import { useStores } from '@/stores/context'
import { CardState } from '@/stores/deviceList/CardState'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import { CapabilityBadges } from './CapabilityBadges'

const LIST_HEIGHT = 90

export const getBoxHeight = (width: number, layout: ColumnDirectionEnum) =>
  layout === ColumnDirectionEnum.list ? LIST_HEIGHT : Math.round(width * 0.74)

const unknownProduct = {
  reached: require('@/assets/images/device/default.png'),
  offline: require('@/assets/images/device/default-offline.png'),
}

interface DeviceCardProps {
  /** Absent for a group. */
  deviceId?: string
  groupId?: number
  productKey: string
  boxWidth: number
  roomId?: number
  layout: ColumnDirectionEnum
  onPress: (device: DeviceRecord) => void
}

/** A device or device group of the home: what it is, whether it is in reach, and over which way. */
export const DeviceCard = observer(function DeviceCard(props: DeviceCardProps) {
  const { deviceId, groupId, productKey, boxWidth, roomId, layout, onPress } = props
  const stores = useStores()
  const styles = sheet.useDynamicStyle()
  const [card] = useState(() => new CardState(stores, { deviceId, groupId, productKey }))
  useEffect(() => card.watch(), [card])

  const { device, product, picture, isReached, isFaulty, power } = card
  const [broken, setBroken] = useState('')
  if (!device) return <View style={{ width: boxWidth, height: getBoxHeight(boxWidth, layout) }} />

  const ofWifi = product && !isSupportBLEControl(product) && translate(card.wifi ? 'ONLINE' : 'OFFLINE')
  const state = [ofWifi, isSharedToUser(device) && translate('共享')].filter(Boolean).join(' | ')
  const ofPanel = isBLE(product) ? '' : card.stateText(stores.language.key)

  const isList = layout === ColumnDirectionEnum.list
  const Icon = isDrawing(picture) ? DeviceIcon : Picture
  const icon = (
    <View>
      <View style={[styles.ground, !isReached && styles.awayGround, isFaulty && styles.faultyGround]} />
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
  const texts = (
    <View style={[styles.texts, !isList && styles.twoLines]}>
      <FontText
        {...testID('DEVICE_NAME')}
        numberOfLines={1}
        fontFamily="SHM"
        style={[styles.name, !isReached && styles.away]}
      >
        {device.name}
      </FontText>
      {!!state && (
        <FontText {...testID('DEVICE_STATUS')} numberOfLines={1} style={styles.state}>
          {state}
        </FontText>
      )}
    </View>
  )
  const badges = deviceId && <CapabilityBadges deviceId={deviceId} productKey={productKey} />
  const slot = !!ofPanel && (
    <FontText numberOfLines={1} style={styles.state}>
      {ofPanel}
    </FontText>
  )
  return (
    <View style={[styles.cell, { width: boxWidth, height: getBoxHeight(boxWidth, layout) }]}>
      <TouchableOpacity
        {...testID(`SWITCH_${groupId ?? device.mac}_${power ? 1 : 0}_${device.name}`)}
        accessibilityRole="button"
        activeOpacity={0.7}
        style={[styles.face, isList ? styles.line : styles.block, !isReached && styles.awayFace]}
        onPress={() => onPress({ ...device, roomId })}
      >
        {isList ? (
          <>
            {icon}
            {texts}
            {badges}
            {slot}
          </>
        ) : (
          <>
            <View style={styles.row}>
              {icon}
              {badges}
            </View>
            <View style={styles.row}>
              {texts}
              {slot}
            </View>
          </>
        )}
      </TouchableOpacity>
    </View>
  )
})

const sheet = QStyleSheet.create({
  cell: { padding: rhythm.gap / 2 },
  face: {
    flex: 1,
    borderRadius: rhythm.corner,
    padding: 12,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  awayFace: { backgroundColor: new QDynamicValue('rgba(255,255,255,0.55)', 'rgba(35,35,35,0.55)') },
  // Two lines of text just fit below the picture on the narrowest phones.
  block: { justifyContent: 'space-between', paddingBottom: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start', gap: 8 },
  // Reaches beyond the picture, into the space that the face keeps around it.
  ground: {
    position: 'absolute',
    top: -4,
    bottom: -4,
    left: -4,
    right: -4,
    borderRadius: 16,
    backgroundColor: new QDynamicValue('#FFF5EE', '#33302E'),
  },
  awayGround: { backgroundColor: DynamicColors.borderBottomColor },
  faultyGround: { backgroundColor: new QDynamicValue('#FDE3DF', '#4A2B27') },
  picture: { width: 52, height: 52 },
  fault: { position: 'absolute', top: -8, right: -10 },
  faultSign: { width: 22, height: 22 },
  texts: { flex: 1, minWidth: 0 },
  // Names in a row stand level, whether or not there is something to say below them.
  twoLines: { minHeight: 33 },
  name: { fontSize: 14, lineHeight: 18, color: DynamicColors.titleTextColor },
  away: { color: DynamicColors.subTitleTextColor },
  state: { fontSize: 11, lineHeight: 15, color: DynamicColors.subTitleTextColor },
})
