/*
 * Draws a modal menu of icon buttons in rows of up to three, with an arrow that points up to the
 * header. The layout of the full-screen view gives the width, from which the button size follows;
 * the number of items gives the height. Whether the menu is open is up to the caller, who passes
 * `visible` and hears of taps outside through `maskClick`. The content of a button is a component
 * of its own, which can also be used without the menu.
 */
import { type ReactNode, useContext, useState } from 'react'
import {
  type ColorValue,
  Image,
  type ImageSourcePropType,
  Platform,
  StatusBar,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  TouchableOpacity,
  View,
} from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { CloseArea } from '@/components/layers/Backdrop'
import { QModal } from '@/components/layers/QModal'
import { TemplateImage } from '@/components/pictures/TemplateImage'

interface PopupMenuItem {
  /** A label, or an element that is drawn as it is. */
  text: ReactNode
  icon?: ImageSourcePropType
  onPress?: () => void
  /**
   * This field and the two below reach the button through the rest of the destructured item, after
   * the default role.
   */
  accessible?: boolean
  accessibilityLabel?: string
  testID?: string
}

interface PopupIconMenuProps {
  data?: PopupMenuItem[]
  visible?: boolean
  /** Called at a tap beside the buttons. The menu never closes by itself. */
  maskClick?: () => void
  /** White by default. */
  backgroundColor?: ColorValue
  textStyle?: StyleProp<TextStyle>
}

const IN_ROW = 3
const ROW_HEIGHT = 100
const SIDE = 10
/** Height of the header, below which the menu opens. */
const HEADER_HEIGHT = 52

/** A menu of icons under the button at the right end of the header. */
export function PopupIconMenu(props: PopupIconMenuProps) {
  const { data = [], visible, maskClick, backgroundColor, textStyle } = props
  // Stays 0 until the first layout, so the buttons have no width before that.
  const [width, setWidth] = useState(0)
  const safeTop = useContext(SafeAreaInsetsContext)?.top ?? 0
  // On Android the status bar's own height comes first, and the safe area only serves if that is
  // missing. With an inset of 47 on iOS the menu opens at 52 + 47 = 99.
  const top = HEADER_HEIGHT + (Platform.OS === 'android' ? (StatusBar.currentHeight ?? safeTop) : safeTop)
  // Seven items give `Math.ceil(7 / 3)` = 3 rows, with 3, 3 and 1 items. Without items there are
  // no rows and the box has no height.
  const rows = Array.from({ length: Math.ceil(data.length / IN_ROW) }, (_, row) =>
    data.slice(row * IN_ROW, (row + 1) * IN_ROW),
  )
  // A width of 380 leaves 360 between the sides, so 120 for each button. The maximum keeps the
  // size from being negative before the layout, when the width is still 0. A row is as wide as its
  // own items, so a menu of two is 240 wide and sits at the right.
  const button = Math.max(0, width - 2 * SIDE) / IN_ROW
  return (
    <QModal visible={visible} transparent animationType="fade">
      <View style={{ flex: 1 }} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        <CloseArea onPress={() => maskClick?.()} />
        <View style={[styles.box, { top, height: rows.length * ROW_HEIGHT }]}>
          <View style={styles.arrowPlace}>
            <Image
              source={require('@/assets/images/panelKit/arrow-up.png')}
              style={[styles.arrow, !!backgroundColor && { tintColor: backgroundColor }]}
            />
          </View>
          <View accessibilityRole="menu" style={[styles.panel, !!backgroundColor && { backgroundColor }]}>
            {rows.map((items, row) => (
              <View key={row} style={[styles.row, { width: items.length * button }]}>
                {items.map(({ text, icon, onPress, ...accessibility }, i) => (
                  <TouchableOpacity
                    accessibilityRole="menuitem"
                    {...accessibility}
                    key={10 * row + i}
                    style={styles.button}
                    onPress={onPress}
                  >
                    <PopupMenuButton text={text} icon={icon} textStyle={textStyle} />
                  </TouchableOpacity>
                ))}
              </View>
            ))}
          </View>
        </View>
      </View>
    </QModal>
  )
}

interface PopupMenuButtonProps extends Pick<PopupMenuItem, 'text' | 'icon'> {
  textStyle?: StyleProp<TextStyle>
}

/**
 * `textStyle` only affects a string, which is cut to one line. An element as `text` has to bring
 * its own style.
 */
export const PopupMenuButton = ({ icon, text, textStyle }: PopupMenuButtonProps) => (
  <View style={styles.content}>
    {!!icon && <TemplateImage source={icon} style={styles.icon} />}
    {typeof text === 'string' ? (
      <Text numberOfLines={1} style={[styles.text, textStyle]}>
        {text}
      </Text>
    ) : (
      text
    )}
  </View>
)

/**
 * With `box-none` the containers take no touches themselves, so a tap in the gap beside a short
 * last row goes through to the `CloseArea` behind. The arrow is 15 high and starts 13 above the
 * box, so its last 2 points lie under the panel, which is drawn later.
 */
const styles = StyleSheet.create({
  box: { position: 'absolute', left: SIDE, right: SIDE, alignItems: 'flex-end', pointerEvents: 'box-none' },
  arrowPlace: { position: 'absolute', top: -13, right: 8, pointerEvents: 'none' },
  arrow: { width: 15, height: 15 },
  panel: {
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: '#fff',
    boxShadow: '0px 4px 20px rgba(84, 86, 90, 0.22)',
    pointerEvents: 'box-none',
  },
  row: { height: ROW_HEIGHT, flexDirection: 'row', pointerEvents: 'box-none' },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { maxWidth: '100%', alignItems: 'center', paddingHorizontal: 4 },
  icon: { width: 30, height: 30 },
  text: { marginTop: 10, fontSize: 14, lineHeight: 20, color: '#333' },
})
