/*
 * Draws one row of a scene: an optional drag handle, the name and tips, a delete button and any
 * further lines below. The texts arrive finished in the row; this code decides which parts appear
 * and where a tap goes. A tap on the texts calls onPress or else onItemPress, while deletion has a
 * button of its own, which stays usable in a disabled row.
 */
import { Pressable, View } from 'react-native'
import Sortable from 'react-native-sortables'
import Svg, { Path } from 'react-native-svg'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import type { SceneRow } from './sceneRows'

export interface RowActions {
  /** Tap on a row that can be opened. */
  onPress?: (row: SceneRow) => void
  /**
   * Without it a narrow gap takes the place of the delete button.
   */
  onDelete?: (row: SceneRow) => void
  /** Tap on any other row. */
  onItemPress?: () => void
}

interface Props extends RowActions {
  row: SceneRow
  /** Prefix of the row's test ids. */
  id: string
  /**
   * Set it only inside a Sortable.Grid, because the handle drags the grid item around it.
   */
  canMove: boolean
  hasLine: boolean
}

/** One condition or one result of a scene. */
export function SceneTaskRow(props: Props) {
  const { row, id, canMove, hasLine, onPress, onDelete, onItemPress } = props
  const styles = sheet.useDynamicStyle()
  // The tips may hold line breaks, and their line limit is the number of parts between them: a
  // text with one break gets two lines.
  const { name, subName, tips, panelElement, extra = [], disabled } = row
  // A disabled row isn't opened, but its tap still reaches onItemPress. If that is missing too,
  // open is undefined and a tap does nothing. The accessibility role uses the same test, so a row
  // is announced as a button only if it can be opened.
  const open = onPress && !disabled ? () => onPress(row) : onItemPress
  return (
    <View {...testID(`${id}_ITEM`)} style={[styles.item, disabled && styles.pale]}>
      <View style={styles.row}>
        {canMove && (
          <Sortable.Handle>
            <View {...testID(`${id}_HANDLE`)} style={styles.handle}>
              <DragHandle />
            </View>
          </Sortable.Handle>
        )}
        <Pressable
          accessibilityRole={onPress && !disabled ? 'button' : undefined}
          style={[styles.texts, !canMove && styles.first]}
          onPress={open}
        >
          <FontText numberOfLines={3} style={styles.name}>
            {name}
            {!!subName && <FontText style={styles.small}>{`  ${subName}`}</FontText>}
          </FontText>
          {(panelElement || !!tips) && (
            <View style={styles.tips}>
              {panelElement}
              {!!tips && (
                <FontText numberOfLines={tips.split('\n').length} style={[styles.small, styles.right]}>
                  {tips}
                </FontText>
              )}
            </View>
          )}
        </Pressable>
        {onDelete ? (
          <Pressable
            {...testID(`${id}_DELETE`)}
            accessibilityRole="button"
            accessibilityLabel={`${translate('DELETE')} ${name}`}
            style={styles.delete}
            onPress={() => onDelete(row)}
          >
            <Svg width={18} height={18} viewBox="0 0 20 20">
              <Path d="M10 1a9 9 0 1 0 0 18 9 9 0 0 0 0-18ZM6 10h8" {...minus} />
            </Svg>
          </Pressable>
        ) : (
          <View style={styles.end} />
        )}
      </View>
      {extra.map((line, i) => (
        <FontText key={i} style={[styles.small, styles.extra]}>
          {`● ${line}`}
        </FontText>
      ))}
      {hasLine && <View style={styles.line} />}
    </View>
  )
}

/**
 * The drag handle borrows these line settings and replaces the red. Its own stroke has to come
 * after the spread, or the red would win.
 */
const minus = { fill: 'none', stroke: '#ff4949', strokeWidth: 1.6, strokeLinecap: 'round' } as const

function DragHandle() {
  const colour = grip.useDynamicValue()
  return (
    <Svg width={14} height={14} viewBox="0 0 16 16">
      <Path d="M5 5l3-3 3 3M5 11l3 3 3-3M8 2v12" {...minus} stroke={colour} />
    </Svg>
  )
}

/**
 * The handle takes whichever of the two colours useDynamicValue returns.
 */
const grip = new QDynamicValue('#000', '#fff')

/**
 * Without a handle, first supplies the space on the left; without a delete button, end does so on
 * the right. Both are 18 wide, like the side margins of the extra lines, so the texts line up.
 * minWidth 0 lets a long name shrink instead of pushing its neighbours out.
 */
const sheet = QStyleSheet.create({
  item: { backgroundColor: DynamicColors.cardBackgroundColor },
  pale: { opacity: 0.4, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  row: { minHeight: 60, flexDirection: 'row', alignItems: 'stretch' },
  handle: { width: 46, minHeight: 60, flex: 1, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10 },
  first: { paddingLeft: 18 },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  small: { fontSize: 13.5, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  tips: { maxWidth: 150, flexShrink: 1, alignItems: 'flex-end' },
  right: { textAlign: 'right' },
  delete: { width: 50, alignItems: 'center', justifyContent: 'center' },
  end: { width: 18 },
  extra: { marginHorizontal: 18, marginBottom: 10 },
  line: { height: 1, backgroundColor: DynamicColors.borderBottomColor },
})
