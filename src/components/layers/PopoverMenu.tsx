import { type ReactNode, useEffect, useRef, useState } from 'react'
import {
  Image,
  type ImageSourcePropType,
  type LayoutRectangle,
  Platform,
  Pressable,
  StyleSheet,
  TouchableOpacity,
  useWindowDimensions,
  View,
  type ViewInstance,
} from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { QModal } from './QModal'

export interface MenuItem {
  title: string
  icon?: ImageSourcePropType
  onPress: () => void
  /** Stands after the title. */
  extra?: ReactNode
}

interface Props {
  data: MenuItem[]
  /** Whether the menu is open at first. */
  visible?: boolean
  /** Runs instead of closing the menu, also when an item is chosen. */
  onMaskClick?: () => void
  /** How far the menu stands aside of its arrow, as a share of its width. */
  arrowShift?: number
  /** Moves the menu down. */
  dlt?: number
  testId?: string
  /** The control's name, when it shows only a picture. */
  label?: string
  /** What a touch opens the menu from. */
  children?: ReactNode
}

const ARROW = 10
const EDGE = 12
/** A phone hides a page that opens before the menu's window has gone. */
const AFTER_CLOSING = Platform.OS === 'android' ? 0 : 140

/** A menu that hangs from what it was opened with. The chosen action runs once the menu has closed. */
export function PopoverMenu(props: Props) {
  const { data, arrowShift = -0.1, dlt = 0, testId = 'MENU', label, children } = props
  const styles = sheet.useDynamicStyle()
  const { width: windowWidth } = useWindowDimensions()
  const control = useRef<ViewInstance>(null)
  const [onMaskClick] = useState(() => props.onMaskClick)
  const [open, setOpen] = useState(false)
  const [anchor, setAnchor] = useState<{ x: number; y: number }>()
  const [card, setCard] = useState<LayoutRectangle>()
  const chosen = useRef<() => void>(undefined)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const show = () =>
    control.current?.measureInWindow((x, y, width, height) => {
      setAnchor({ x: x + width / 2, y: y + height })
      setOpen(true)
    })
  useEffect(() => {
    if (props.visible) show()
  }, [])

  const close = onMaskClick ?? (() => setOpen(false))
  const choose = ({ onPress }: MenuItem) => {
    if (Platform.OS === 'android') onPress()
    else chosen.current = onPress
    close()
  }
  const runChosen = () => {
    const action = chosen.current
    chosen.current = undefined
    if (action) timer.current = setTimeout(action, AFTER_CLOSING)
  }

  const width = card?.width ?? 0
  const left = Math.max(
    EDGE,
    Math.min((anchor?.x ?? 0) - width * (0.5 + arrowShift / 2), windowWidth - width - EDGE),
  )
  return (
    <>
      <View ref={control} collapsable={false}>
        <TouchableOpacity
          {...testID(testId)}
          accessibilityRole="button"
          {...(label && { accessibilityLabel: label })}
          activeOpacity={0.6}
          style={styles.control}
          onPress={show}
        >
          {children}
        </TouchableOpacity>
      </View>
      {anchor && (
        <QModal visible={open} transparent animationType="fade" onRequestClose={close} onDismiss={runChosen}>
          <Pressable accessibilityLabel={translate('CLOSE')} style={styles.mask} onPress={close} />
          <View style={[styles.menu, { top: anchor.y + dlt, left, opacity: card ? 1 : 0 }]}>
            <View style={[styles.arrow, { left: anchor.x - left - ARROW / 2 }]} />
            <View style={styles.card} onLayout={({ nativeEvent }) => setCard(nativeEvent.layout)}>
              {data.map((item, i) => (
                <TouchableOpacity
                  key={item.title}
                  accessibilityRole="menuitem"
                  style={[styles.item, i > 0 && styles.divided]}
                  onPress={() => choose(item)}
                >
                  {item.icon && <Image source={item.icon} resizeMode="contain" style={styles.icon} />}
                  <FontText style={styles.title}>{item.title}</FontText>
                  {item.extra}
                </TouchableOpacity>
              ))}
            </View>
          </View>
        </QModal>
      )}
    </>
  )
}

const sheet = QStyleSheet.create({
  control: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  mask: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.2)' },
  menu: { position: 'absolute', paddingTop: ARROW / 2 },
  arrow: {
    position: 'absolute',
    top: 0,
    width: ARROW,
    height: ARROW,
    borderRadius: 2,
    transform: [{ rotate: '45deg' }],
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  card: {
    minWidth: 140,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  item: { flexDirection: 'row', alignItems: 'center', minHeight: 52, paddingHorizontal: 16, gap: 12 },
  divided: { borderTopWidth: 0.5, borderTopColor: DynamicColors.borderBottomColor },
  icon: { width: 24, height: 24, tintColor: DynamicColors.tintColor },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
})
