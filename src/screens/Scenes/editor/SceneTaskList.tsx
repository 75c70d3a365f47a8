/*
 * Draws a heading and a card with a SceneTaskRow for each entry of the list, followed by an
 * optional add button. The callbacks that are passed decide what can be done: onTitlePress turns
 * the heading into a button, and onMove replaces the plain rows with a sortable grid. The order
 * isn't stored here: a finished drag is reported through onMove, and the caller has to pass the
 * reordered list.
 */
import { Pressable, View } from 'react-native'
import type { AnimatedRef } from 'react-native-reanimated'
import Sortable from 'react-native-sortables'
import Svg, { Path } from 'react-native-svg'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { HeadingIcon, type HeadingIconName } from '../HeadingIcon'
import { type RowActions, SceneTaskRow } from './SceneTaskRow'
import type { SceneRow } from './sceneRows'

interface Props extends RowActions {
  /** Drawn before the title. */
  titleIcon: HeadingIconName
  title: string
  /** Makes the title a button. */
  onTitlePress?: () => void
  list: SceneRow[]
  /**
   * Prefix of the test ids, as in CONDITION_TITLE or RESULT_ADD; the rows get it too.
   */
  id: 'CONDITION' | 'RESULT'
  /**
   * Without it the card has no add button and ends with the last row.
   */
  onAdd?: () => void
  /** Makes rows draggable; called with their indexes in the scene. */
  onMove?: (move: { from: number; to: number }) => void
  /** The page that scrolls while a row is dragged to its edges. */
  scrollableRef?: AnimatedRef<any>
}

/**
 * The paths fit the view boxes they are drawn in, 30 by 30 for add and 12 by 12 for choice, and
 * have to change together with them.
 */
const lines = {
  add: 'M15 3a12 12 0 1 0 0 24 12 12 0 0 0 0-24ZM15 9.5v11M9.5 15h11',
  choice: 'M2 4l4 4 4-4',
}
const stroke = { fill: 'none', strokeWidth: 1.8, strokeLinecap: 'round', strokeLinejoin: 'round' } as const

/** The conditions or the results of a scene. */
export function SceneTaskList(props: Props) {
  // The rest is handed to the rows as their actions. A new prop meant for the list alone must be
  // taken out here, or it is spread onto the rows as well.
  const { titleIcon, title, onTitlePress, list, id, onAdd, onMove, scrollableRef, ...actions } = props
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const last = list.at(-1)
  // Used by both the grid and the plain list. The line separates a row from what follows: with an
  // add button all rows have one, otherwise all but the last, which is recognised by object
  // identity.
  const draw = (row: SceneRow) => (
    <SceneTaskRow
      key={row.uniqueKey}
      row={row}
      id={id}
      canMove={Boolean(onMove)}
      hasLine={Boolean(onAdd) || row !== last}
      {...actions}
    />
  )
  return (
    <View>
      <Pressable
        {...testID(`${id}_TITLE`)}
        accessibilityRole={onTitlePress ? 'button' : 'header'}
        disabled={!onTitlePress}
        style={styles.title}
        onPress={onTitlePress}
      >
        <HeadingIcon name={titleIcon} />
        <FontText style={styles.titleText}>{title}</FontText>
        {onTitlePress && (
          <Svg width={12} height={12} viewBox="0 0 12 12">
            <Path d={lines.choice} stroke={tint} {...stroke} />
          </Svg>
        )}
      </Pressable>
      <View style={styles.card}>
        {onMove ? (
          <Sortable.Grid
            data={list}
            keyExtractor={keyOf}
            renderItem={({ item }) => draw(item)}
            customHandle
            // The handle is only for dragging, so a drag begins at the first touch, without the usual delay.
            dragActivationDelay={0}
            dragActivationFailOffset={10_000}
            activeItemScale={1.02}
            inactiveItemOpacity={1}
            overDrag="vertical"
            scrollableRef={scrollableRef}
            onDragEnd={({ fromIndex, toIndex }) => {
              // The grid counts positions in the list, but onMove needs indexes in the scene,
              // where entries without a row also count. With rows of index 0, 2 and 3, dragging
              // the last one to the top gives from 3 and to 0.
              if (fromIndex !== toIndex) onMove({ from: list[fromIndex].index, to: list[toIndex].index })
            }}
          />
        ) : (
          list.map(draw)
        )}
        {onAdd && (
          <Pressable
            {...testID(`${id}_ADD`)}
            accessibilityRole="button"
            accessibilityLabel={`${translate('TO_ADD')} ${title}`}
            style={styles.add}
            onPress={onAdd}
          >
            <Svg width={30} height={30} viewBox="0 0 30 30">
              <Path d={lines.add} stroke={tint} {...stroke} />
            </Svg>
          </Pressable>
        )}
      </View>
    </View>
  )
}

const keyOf = ({ uniqueKey }: SceneRow) => uniqueKey

/**
 * Rows paint their own background, so the card needs overflow hidden to keep its rounded corners.
 */
const sheet = QStyleSheet.create({
  title: {
    paddingVertical: 11,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginLeft: spacing.headingInset,
  },
  titleText: { flexShrink: 1, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  card: {
    borderRadius: spacing.corner,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  add: { height: 60, alignItems: 'center', justifyContent: 'center' },
})
