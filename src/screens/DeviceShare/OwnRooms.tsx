/*
 * Draws one home from `ownHomes` as an optional heading and a card with its rooms and appliances.
 * `isSelecting` switches what a tap does: when true, rows toggle keys in `selection`; otherwise a
 * room folds or unfolds and an appliance opens. Picked keys and folded rooms belong to the caller,
 * so this component changes them through callbacks and keeps no state of its own. The template
 * functions decide whether home and room headings appear at all.
 */
import { Image, Pressable } from 'react-native'
import { Card, Row } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import type { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaSupport, getSecondAreaSupport } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import type { OwnRoom, ownHomes } from './ownHomes'
import { ShareDeviceRow } from './ShareDeviceRow'

interface Props {
  home: ReturnType<typeof ownHomes>[number]
  /**
   * Holds device ids, and also keys such as "room 7" for rooms with nothing to share. Code that
   * reads the selection has to expect both.
   */
  selection: ReturnType<typeof useSelection<string>>
  isSelecting: boolean
  /** Ids of the rooms whose appliances are hidden. */
  folded: number[]
  /**
   * Called outside selection mode only, where a tap on a room doesn't select it.
   */
  onFold: (roomId: number) => void
  onOpen: (device: DeviceRecord) => void
  /** Number of people with whom an appliance is shared; undefined until it is known. */
  countOf: (device: DeviceRecord) => number | undefined
}

/** The appliances of a home that can be shared, by room. Selecting the home or a room selects all in it. */
export function OwnRooms({ home, selection, isSelecting, folded, onFold, onOpen, countOf }: Props) {
  const styles = sheet.useDynamicStyle()
  const { picked, isAll, toggle, toggleAll } = selection
  const hasRooms = getSecondAreaSupport()
  // Includes the stand-alone keys of rooms without shareable appliances. A home with appliances a
  // and b and such a room 7 gives a, b and "room 7", which are toggled and tested together.
  const homeKeys = home.rooms.flatMap(({ keys }) => keys)

  const roomRow = ({ id, name, keys }: OwnRoom, isFolded: boolean) =>
    isSelecting ? (
      <ChoiceRow
        key={id}
        {...testID(`ROOM_${id}`)}
        isName
        label={name}
        checked={isAll(keys)}
        onPress={() => toggleAll(keys)}
      />
    ) : (
      <Row
        key={id}
        {...testID(`ROOM_${id}`)}
        isName
        label={name}
        hasArrow={false}
        aria-expanded={!isFolded}
        onPress={() => onFold(id)}
      >
        <Image
          source={require('@/assets/images/arrow_down.png')}
          style={[styles.arrow, isFolded && styles.up]}
        />
      </Row>
    )
  const rows = home.rooms.flatMap((room) => {
    // A room with selected appliances always shows them.
    const hidesPicked = isSelecting && room.keys.some((key) => picked.includes(key))
    // If room 7 is folded and one of its appliances gets picked, it opens while selecting;
    // `folded` itself is unchanged, so it folds again when selecting ends. Without room headings
    // nothing is folded, as there would be no row to unfold it with.
    const isFolded = hasRooms && folded.includes(room.id) && !hidesPicked
    // The heading and its appliances become siblings in one flat list, so all rooms share a single
    // card.
    return [
      ...(hasRooms && room.isShown ? [roomRow(room, isFolded)] : []),
      ...(isFolded ? [] : room.devices).map((device) => {
        // The same function makes the room keys in `ownHomes`, so ticking a room and ticking its
        // appliances meet in the same ids.
        const id = getDeviceId(device)
        // Zero is a known count and gets a note; undefined leaves the note out.
        const count = countOf(device)
        return (
          <ShareDeviceRow
            key={id}
            device={device}
            note={count === undefined ? undefined : translate('MY_SHARE_PERSON', { person: count })}
            isSelected={isSelecting ? picked.includes(id) : undefined}
            onPress={() => (isSelecting ? toggle(id) : onOpen(device))}
          />
        )
      }),
    ]
  })
  // The home heading reacts to taps in selection mode only. A home whose rooms yield no rows keeps
  // its heading but gets no empty card.
  return (
    <>
      {getFirstAreaSupport() && (
        <Pressable
          accessibilityRole={isSelecting ? 'checkbox' : undefined}
          aria-checked={isSelecting ? isAll(homeKeys) : undefined}
          {...testID(`HOME_${home.id}`)}
          disabled={!isSelecting}
          style={styles.head}
          onPress={() => toggleAll(homeKeys)}
        >
          <FontText numberOfLines={1} style={styles.name}>
            {home.name}
          </FontText>
          {isSelecting && <CircleCheckBox checked={isAll(homeKeys)} />}
        </Pressable>
      )}
      {rows.length > 0 && <Card>{rows}</Card>}
    </>
  )
}

/**
 * One image serves both states: the arrow points down for an open room and is turned by 180
 * degrees for a folded one.
 */
const sheet = QStyleSheet.create({
  head: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginLeft: spacing.headingInset,
    marginRight: 18,
  },
  name: {
    flex: 1,
    minWidth: 0,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  arrow: { width: 14, height: 14, resizeMode: 'contain', tintColor: DynamicColors.subTitleTextColor },
  up: { transform: [{ rotate: '180deg' }] },
})
