/*
 * Draws a square tile for a scene, with its icon and marks at the top and its name at the bottom.
 * The props decide how it behaves: it is a button by default, a checkbox once `checked` is given,
 * and with `showArrow` the name becomes a second button. The card keeps no state of its own and
 * hands the scene back through `onQuick` and `onJump`.
 */
import { Pressable, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { SvgIcon } from '@/components/pictures/SvgIcon'
import { CheckMark } from '@/components/rows/CheckMark'
import { RowArrow } from '@/components/rows/RowArrow'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { SceneListItem } from '@/services/scenes/types'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

interface Props {
  /**
   * `title` is an extra line between the icon and the name; it is left out when empty.
   */
  data: SceneListItem & { title?: string }
  /** Width and height of the card with the gap around it. */
  width: number
  /** Tap on the card. */
  onQuick: (scene: SceneListItem) => void
  /** Tap on the name; by default the same as a tap on the card. */
  onJump?: (scene: SceneListItem) => void
  /**
   * Turns the name into a button of its own, which calls `onJump`. Without the arrow the name is
   * part of the card, and `onJump` isn't used.
   */
  showArrow?: boolean
  /** The scene is a favourite, which the home page shows. */
  showFlag?: boolean
  /** The scene was added to Siri. */
  showSiriIcon?: boolean
  /** Makes the card a checkbox. */
  checked?: boolean
}

/** A scene that is started by hand. */
export function ManualSceneCard(props: Props) {
  const { data, width, onQuick, onJump = onQuick, showArrow, showFlag, showSiriIcon, checked } = props
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  // False and undefined differ here: false is an unticked checkbox, undefined is no checkbox at
  // all. For a scene named Movie the test IDs are MANUAL_SCENE_Movie_0 and MANUAL_SCENE_Movie.
  const isPicked = checked !== undefined
  // Shared by both layouts below: it sits inside the card, or with `showArrow` in a separate
  // button.
  const name = (
    <>
      <FontText numberOfLines={1} style={styles.name}>
        {data.name}
      </FontText>
      {showArrow && <RowArrow />}
    </>
  )
  // The padding of 5 is part of `width`, so a width of 120 leaves a card of 110. The name button
  // is a sibling that follows the card, not a child of it: it lies on top of the card's lower 44
  // points and takes the taps there, and each of the two fades by itself when pressed.
  return (
    <View style={[styles.square, { width, height: width }]}>
      <Pressable
        {...testID(`MANUAL_SCENE_${data.name}${isPicked ? `_${Number(checked)}` : ''}`)}
        accessibilityRole={isPicked ? 'checkbox' : 'button'}
        aria-checked={checked}
        accessibilityLabel={isPicked ? data.name : `${translate('EXECUTION')}${data.name}`}
        onPress={() => onQuick(data)}
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      >
        <View style={styles.top}>
          <SceneIcon name={data.icon} />
          <View style={styles.marks}>
            {showSiriIcon && (
              <Svg width={15} height={15} viewBox="0 0 15 15" stroke={tint} strokeLinecap="round">
                <Path d="M2 6v3M5 4v7M8 2v11M11 4.5v6M14 6.5v2" strokeWidth={1.5} />
              </Svg>
            )}
            {showFlag && (
              <View
                {...testID('COLLECT')}
                accessibilityLabel={translate('APPEARS_IN_THE_HOME_PAGE_COLLECTION')}
              >
                <SvgIcon name="huijia" width={15} height={15} color={tint} />
              </View>
            )}
            {isPicked && <CheckMark checked={checked} />}
          </View>
        </View>
        {!!data.title && (
          <FontText numberOfLines={1} style={styles.title}>
            {data.title}
          </FontText>
        )}
        {!showArrow && <View style={styles.bottom}>{name}</View>}
      </Pressable>
      {showArrow && (
        <Pressable
          {...testID(`OPEN_SCENE_${data.name}`)}
          accessibilityRole="button"
          accessibilityLabel={`${translate('编辑')} ${data.name}`}
          onPress={() => onJump(data)}
          style={({ pressed }) => [styles.bottom, styles.opening, pressed && styles.pressed]}
        >
          {name}
        </Pressable>
      )}
    </View>
  )
}

/**
 * `bottom` is positioned absolutely, so its offsets count from the edge of its parent. Inside the
 * card, zero is right. As a sibling of the card it counts from the square, whose padding doesn't
 * shift absolute children, so `opening` adds the 5 again. It must come after `bottom` in the style
 * array to override the zeros. If the padding of `square` changes, `opening` has to follow, or the
 * name strip no longer lines up with the card.
 */
const sheet = QStyleSheet.create({
  square: { padding: 5 },
  card: {
    flex: 1,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  pressed: { opacity: 0.6 },
  top: { flexDirection: 'row', justifyContent: 'space-between', padding: 12 },
  marks: { flexDirection: 'row', gap: 4 },
  title: { marginHorizontal: 12, fontSize: 12, lineHeight: 16, color: DynamicColors.subTitleTextColor },
  bottom: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 44,
    paddingLeft: 12,
    paddingRight: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
  },
  opening: { left: 5, right: 5, bottom: 5 },
  name: { flex: 1, minWidth: 0, fontSize: 14, lineHeight: 20, color: DynamicColors.titleTextColor },
})
