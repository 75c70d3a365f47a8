import { type ReactNode, useEffect, useRef, useState } from 'react'
import {
  Image,
  type ImageSourcePropType,
  Platform,
  Pressable,
  StyleSheet,
  TouchableOpacity,
  useWindowDimensions,
  View,
  type ViewInstance,
} from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { QModal } from './QModal'

interface PopoverMenuItem {
  /** Also tells the entries of one menu apart. */
  title: string
  icon: ImageSourcePropType
  onPress: () => void
}

interface Anchor {
  x: number
  y: number
  width: number
  height: number
}

// A phone hides a screen that opens before the menu's window has gone.
const AFTER_CLOSING = Platform.OS === 'ios' ? 120 : 40

interface Props {
  items: PopoverMenuItem[]
  /** The control's name, when it shows only a picture. */
  label?: string
  children?: ReactNode
}

/** A control that opens a small menu under itself; the chosen action runs once the menu has closed. */
export function PopoverMenuCard({ items, label, children }: Props) {
  const windowWidth = useWindowDimensions().width
  const control = useRef<ViewInstance>(null)
  const pending = useRef<(() => void) | undefined>(undefined)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const [open, setOpen] = useState(false)
  const [anchor, setAnchor] = useState<Anchor>()

  const runPending = () => {
    const action = pending.current
    pending.current = undefined
    if (action) timer.current = setTimeout(action, AFTER_CLOSING)
  }
  useEffect(() => {
    if (!open && Platform.OS !== 'ios') runPending()
  }, [open])
  useEffect(() => () => clearTimeout(timer.current), [])

  const show = () =>
    control.current?.measureInWindow((x, y, width, height) => {
      setAnchor({ x, y, width, height })
      setOpen(true)
    })
  const choose = (item: PopoverMenuItem) => {
    // The card can still be touched while it fades away.
    if (!open) return
    pending.current = item.onPress
    setOpen(false)
  }
  return (
    <>
      <View ref={control} collapsable={false}>
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={label}
          activeOpacity={0.7}
          hitSlop={8}
          onPress={show}
        >
          {children}
        </TouchableOpacity>
      </View>
      <QModal
        visible={open}
        transparent
        animationType="fade"
        onRequestClose={() => setOpen(false)}
        onDismiss={Platform.OS === 'ios' ? runPending : undefined}
      >
        <Pressable
          style={styles.mask}
          accessibilityLabel={translate('CLOSE')}
          onPress={() => setOpen(false)}
        />
        {anchor && (
          <View
            style={[
              styles.card,
              {
                top: anchor.y + anchor.height + 8,
                right: Math.max(12, windowWidth - (anchor.x + anchor.width)),
              },
            ]}
          >
            {items.map((item, i) => (
              <TouchableOpacity
                key={item.title}
                accessibilityRole="menuitem"
                activeOpacity={0.75}
                style={[styles.entry, i > 0 && styles.divided]}
                onPress={() => choose(item)}
              >
                <Image source={item.icon} style={styles.icon} resizeMode="contain" />
                <FontText style={styles.title}>{item.title}</FontText>
              </TouchableOpacity>
            ))}
          </View>
        )}
      </QModal>
    </>
  )
}

const styles = StyleSheet.create({
  mask: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.28)' },
  card: {
    position: 'absolute',
    minWidth: 155,
    backgroundColor: '#FFFFFF',
    borderRadius: 16,
    paddingVertical: 6,
    paddingHorizontal: 4,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.12,
    shadowRadius: 16,
    elevation: 8,
  },
  entry: { flexDirection: 'row', alignItems: 'center', paddingVertical: 14, paddingHorizontal: 16 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: '#EEEEEE' },
  icon: { width: 18, height: 18, marginRight: 12 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '500', color: '#222222', flexShrink: 1 },
})
