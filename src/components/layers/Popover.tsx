import { type ReactNode, useEffect, useRef, useState } from 'react'
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type LayoutRectangle,
  Platform,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { CloseArea } from './Backdrop'
import { QModal } from './QModal'

export interface MenuItem {
  /** Different for each entry of a menu: it is also the React key. */
  title: string
  icon?: ImageSourcePropType
  onPress: () => void
  /** Shown after the title. */
  extra?: ReactNode
}

export interface PopoverProps {
  /** Whether the menu is open at first. */
  visible?: boolean
  /** Runs instead of closing the menu, also when an item is chosen. */
  onMaskClick?: () => void
  testId?: string
  /** Accessible name of a control that shows only a picture. */
  label?: string
  /** Content of the control that opens the menu. */
  children?: ReactNode
}

interface Props extends PopoverProps {
  items: readonly MenuItem[]
  look: { mask: ViewStyle; item: ViewStyle; divided: ViewStyle; icon: ImageStyle; title: TextStyle }
  /** Opacity of the control and of an entry while they are pressed. */
  pressed: { control: number; item?: number }
  /** Milliseconds between the menu's closing and the action on iPhones. */
  actionDelay: number
  /** Draws the card with the entries, beside the control. */
  card: (control: LayoutRectangle, entries: ReactNode) => ReactNode
}

/** An iPhone hides a page that opens before the menu's modal has closed. */
const WAITS_FOR_CLOSING = Platform.OS === 'ios'
const ANDROID_DELAY = 40

/** A control that opens a menu. The chosen action runs once the menu has closed. */
export function Popover(allProps: Props) {
  const { items, look, pressed, actionDelay, card, testId, label, children, ...props } = allProps
  const control = useRef<ViewInstance>(null)
  const [onMaskClick] = useState(() => props.onMaskClick)
  const [open, setOpen] = useState(false)
  const [place, setPlace] = useState<LayoutRectangle>()
  const chosenAction = useRef<() => void>(undefined)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const show = () =>
    control.current?.measureInWindow((x, y, width, height) => {
      setPlace({ x, y, width, height })
      setOpen(true)
    })
  useEffect(() => {
    if (props.visible) show()
  }, [])

  const close = onMaskClick ?? (() => setOpen(false))
  const runChosen = () => {
    const action = chosenAction.current
    chosenAction.current = undefined
    if (action) timer.current = setTimeout(action, WAITS_FOR_CLOSING ? actionDelay : ANDROID_DELAY)
  }
  const choose = ({ onPress }: MenuItem) => {
    // The menu can still be touched while it fades away.
    if (!open) return
    chosenAction.current = onPress
    close()
    if (!WAITS_FOR_CLOSING) runChosen()
  }
  return (
    <>
      <View ref={control} collapsable={false}>
        <TouchableOpacity
          {...(testId && testID(testId))}
          accessibilityRole="button"
          {...(label && { accessibilityLabel: label })}
          activeOpacity={pressed.control}
          hitSlop={8}
          style={styles.control}
          onPress={show}
        >
          {children}
        </TouchableOpacity>
      </View>
      {place && (
        <QModal visible={open} transparent animationType="fade" onRequestClose={close} onDismiss={runChosen}>
          <CloseArea style={look.mask} onPress={close} />
          {card(
            place,
            <View accessibilityRole="menu">
              {items.map((item, i) => (
                <TouchableOpacity
                  key={item.title}
                  accessibilityRole="menuitem"
                  activeOpacity={pressed.item}
                  style={[styles.item, look.item, i > 0 && look.divided]}
                  onPress={() => choose(item)}
                >
                  {item.icon && <Image source={item.icon} resizeMode="contain" style={look.icon} />}
                  <FontText style={[styles.title, look.title]}>{item.title}</FontText>
                  {item.extra}
                </TouchableOpacity>
              ))}
            </View>,
          )}
        </QModal>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  control: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  item: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
})
