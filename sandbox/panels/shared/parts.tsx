/*
 * Building blocks for a panel's controls: colours, line icons, a button, a row with less and more
 * buttons, and a switch row. None of them keeps state; values come in as props and taps go out
 * through callbacks, so the caller decides what a step is and where it ends. `StepRow` is made of
 * `Button` and `Sign`, while `SwitchRow` takes its components from the app's kit.
 */
import type { ReactNode } from 'react'
import { type PanelProps, Screen, Svg } from '../names.ts'
import type { Translate } from './texts.ts'

const { Pressable, StyleSheet, Text, View } = Screen

export const colours = {
  ground: '#F4F4F5',
  ink: '#54565A',
  soft: '#6B6663',
  tint: '#F08A57',
  onTint: '#2B1B12',
  pale: '#FFF1E6',
  /** The tint, dark enough for small letters. */
  deep: '#9D430E',
  alarm: '#B83C27',
}

/**
 * `path` uses a 24 by 24 grid and is stroked, not filled, so it must describe lines rather than
 * outlines of shapes.
 */
export const Sign = ({ path, colour, width = 2 }: { path: string; colour: string; width?: number }) => (
  <Svg.Svg width={24} height={24} viewBox="0 0 24 24">
    <Svg.Path
      d={path}
      fill="none"
      stroke={colour}
      strokeWidth={width}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg.Svg>
)

interface ButtonProps {
  label: string
  onPress: () => void
  disabled?: boolean
  style: object
  children: ReactNode
}

/**
 * `style` is taken out of the props and set after the spread, so the caller's style is merged with
 * the opacity. Disabled (0.4) wins over pressed (0.7).
 */
export const Button = ({ label, style, ...props }: ButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    {...props}
    style={({ pressed }) => [style, { opacity: props.disabled ? 0.4 : pressed ? 0.7 : 1 }]}
  />
)

interface StepRowProps {
  label: string
  /**
   * Already formatted, with its unit if it has one; the row does no arithmetic.
   */
  value: string
  /** Absent where it goes no further. */
  onLess?: () => void
  /**
   * Leaving it out disables the button, so the caller enforces the upper limit by passing nothing
   * there.
   */
  onMore?: () => void
  t: Translate
}

/** A value between the two buttons that change it. */
export const StepRow = ({ label, value, onLess, onMore, t }: StepRowProps) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <Button
      label={`${label}: ${t('less')}`}
      disabled={!onLess}
      onPress={() => onLess?.()}
      style={styles.round}
    >
      <Sign path="M6 12h12" colour={colours.tint} />
    </Button>
    <Text style={styles.value}>{value}</Text>
    <Button
      label={`${label}: ${t('more')}`}
      disabled={!onMore}
      onPress={() => onMore?.()}
      style={styles.round}
    >
      <Sign path="M6 12h12M12 6v12" colour={colours.tint} />
    </Button>
  </View>
)

interface SwitchRowProps {
  /** The app's own components, of which a switch and its row are made. */
  kit: PanelProps['screenProps']['templateComponents']
  label: string
  isLast?: boolean
  style?: object
  value: boolean
  disabled: boolean
  onValueChange: (on: boolean) => void
}

/**
 * What isn't named here, `value`, `disabled` and `onValueChange`, goes to the switch; `style` and
 * `isLast` go to the row around it.
 */
export const SwitchRow = ({ kit: { ListItem, Switch }, label, isLast, style, ...props }: SwitchRowProps) => (
  <ListItem noBorderBottom={isLast} style={style} extra={<Switch accessibilityLabel={label} {...props} />}>
    <Text style={styles.switched}>{label}</Text>
  </ListItem>
)

/**
 * Declared after the components that use it, which works because they read it when they render,
 * not when the module loads.
 */
const styles = StyleSheet.create({
  switched: { flexShrink: 1, fontSize: 16, lineHeight: 24, color: colours.ink },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    gap: 8,
    borderRadius: 20,
    backgroundColor: '#fff',
  },
  label: { flex: 1, minWidth: 0, paddingHorizontal: 8, fontSize: 16, color: colours.ink },
  value: { minWidth: 64, textAlign: 'center', fontSize: 18, fontWeight: '600', color: colours.ink },
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.pale,
  },
})
