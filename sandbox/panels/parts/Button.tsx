import type { ReactNode } from 'react'
import type { PressableProps, StyleProp, ViewStyle } from 'react-native'
import { React, Screen } from '../published.ts'
import { usePanel } from './context.ts'
import { Icon, type IconName } from './Icon.tsx'

const { Pressable, StyleSheet, Text } = Screen

export interface Press {
  label: string
  /** If it returns a promise, the button is disabled until that ends. */
  onPress: () => unknown
  /** The present value of what the button changes: screen readers say it after the label. */
  value?: string
  disabled?: boolean
  selected?: boolean
  /** Name for tests, where the label also contains a value. */
  testID?: string
}

interface ButtonProps extends Press, Pick<PressableProps, 'onLongPress' | 'onPressOut'> {
  /** Acts when it is touched, not when the finger lifts: in the dark a thumb rests where it has landed. */
  atOnce?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Milliseconds within which a browser's click follows a touch, and the second tap of a double tap comes. */
const DOUBLE_TAP_TIME = 300

/**
 * True for a moment after `meaning` has changed, such as from "start" to "stop": a double tap must not hit the new
 * button.
 */
export function useJustChanged(meaning: string) {
  const [known, setKnown] = React.useState(meaning)
  React.useEffect(() => {
    const timer = setTimeout(() => setKnown(meaning), DOUBLE_TAP_TIME)
    return () => clearTimeout(timer)
  }, [meaning])
  return known !== meaning
}

/** The base of all buttons in panels. */
export function Button({
  label,
  testID = label,
  value,
  onPress,
  disabled,
  selected,
  atOnce,
  style,
  ...props
}: ButtonProps) {
  const [isBusy, setBusy] = React.useState(false)
  const busy = React.useRef(false)
  /** Until this time a click belongs to a touch that has already been handled. */
  const ignoreClicksUntil = React.useRef(0)
  const act = async () => {
    if (busy.current) return
    busy.current = true
    try {
      const work = onPress()
      if (!(work instanceof Promise)) return
      setBusy(true)
      await work
    } finally {
      busy.current = false
      setBusy(false)
    }
  }
  const isOff = disabled || isBusy
  const isNew = useJustChanged(`${testID} ${selected}`)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={value ? `${label}, ${value}` : label}
      aria-selected={selected}
      testID={testID}
      disabled={isOff}
      pointerEvents={isNew ? 'none' : 'auto'}
      {...props}
      {...(atOnce && {
        onPressIn() {
          ignoreClicksUntil.current = Number.POSITIVE_INFINITY
          void act()
        },
        onPressOut() {
          ignoreClicksUntil.current = Date.now() + DOUBLE_TAP_TIME
        },
      })}
      // Screen readers press without a touch.
      onPress={() => {
        if (Date.now() > ignoreClicksUntil.current) void act()
      }}
      style={({ pressed }) => [style, { opacity: isOff ? 0.4 : pressed ? 0.7 : 1 }]}
    />
  )
}

export function IconButton({ icon, ...press }: Press & { icon: IconName }) {
  return (
    <Button {...press} style={styles.icon}>
      <Icon name={icon} colour={usePanel().look.text} />
    </Button>
  )
}

/** The main button of a page or sheet. */
export function Action(press: Press) {
  const { look } = usePanel()
  return (
    <Button {...press} style={[styles.action, { backgroundColor: look.accent }]}>
      <Text style={[styles.actionText, { color: look.onAccent }]}>{press.label}</Text>
    </Button>
  )
}

/** One of several options. */
export function Choice(press: Press) {
  const { look } = usePanel()
  const { label, selected } = press
  return (
    <Button {...press} style={[styles.choice, selected && { backgroundColor: look.raised }]}>
      <Text numberOfLines={1} style={[styles.choiceText, { color: selected ? look.lit : look.text }]}>
        {label}
      </Text>
    </Button>
  )
}

const styles = StyleSheet.create({
  icon: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  action: { height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
  actionText: { fontSize: 18, fontWeight: '600' },
  // Up to four in a row.
  choice: {
    flexGrow: 1,
    flexBasis: '22%',
    minWidth: 0,
    height: 44,
    paddingHorizontal: 8,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  choiceText: { fontSize: 16 },
})
