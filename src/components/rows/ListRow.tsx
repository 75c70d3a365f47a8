import { Children, type ReactNode } from 'react'
import {
  type ImageStyle,
  Pressable,
  type PressableProps,
  type StyleProp,
  Text,
  View,
  type ViewStyle,
} from 'react-native'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { RowArrow } from './RowArrow'
import { RowName } from './rowName'

interface ListRowProps extends Omit<PressableProps, 'children' | 'style' | 'onPress' | 'disabled'> {
  children?: ReactNode
  icon?: ReactNode
  /** The right part of the row. */
  extra?: ReactNode
  arrow?: boolean
  arrowStyle?: StyleProp<ImageStyle>
  onPress?: () => void
  disabled?: boolean
  noBorderBottom?: boolean
  /** At the very end of the row; only shown with `onPress`. */
  rightIcon?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** The children as one text; undefined if there are elements among them. */
function textOf(children: ReactNode) {
  const parts = Children.toArray(children)
  return parts.every((part) => typeof part === 'string' || typeof part === 'number')
    ? parts.join('')
    : undefined
}

/** A row of a settings list. Downloaded panels use it: its properties keep their names and meanings. */
export function ListRow(props: ListRowProps) {
  const {
    children,
    icon,
    extra,
    arrow,
    arrowStyle,
    onPress,
    disabled,
    noBorderBottom,
    rightIcon,
    style,
    ...other
  } = props
  const styles = sheet.useDynamicStyle()
  const text = textOf(children)
  const row = [styles.row, noBorderBottom && styles.noBorder, style]
  const content = (
    <>
      <View style={styles.left}>
        {!!icon && <View style={styles.icon}>{icon}</View>}
        {text === undefined ? children : <Text style={styles.title}>{text}</Text>}
      </View>
      {(!!extra || arrow) && (
        <View style={styles.right}>
          {!!extra && (
            <View style={styles.extra}>
              <RowName value={text}>{extra}</RowName>
            </View>
          )}
          {arrow && <RowArrow style={[styles.arrow, arrowStyle]} />}
        </View>
      )}
    </>
  )
  if (!onPress) {
    return (
      <View {...other} style={row}>
        {content}
      </View>
    )
  }
  return (
    <Pressable
      accessibilityRole="button"
      {...other}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [row, { opacity: disabled ? 0.6 : pressed ? 0.7 : 1 }]}
    >
      {content}
      {rightIcon}
    </Pressable>
  )
}

const sheet = QStyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    padding: 20,
    backgroundColor: DynamicColors.cardBackgroundColor,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  noBorder: { borderBottomWidth: 0 },
  // As high as a switch, so that all rows of a list have the same height.
  left: { minHeight: 26, flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  icon: { marginLeft: 4, marginRight: 10 },
  title: { fontSize: 16, flexShrink: 1, color: DynamicColors.normalTextColor },
  right: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    flexGrow: 1,
    flexShrink: 1,
  },
  extra: { marginLeft: 20, flexGrow: 1, flexShrink: 1, alignItems: 'flex-end' },
  arrow: { marginLeft: 10 },
})
