/*
 * Builds the view properties that let a slider be turned without dragging. An accessibility action
 * or an arrow key becomes a direction, 1 or -1, and both go through `step`, which drops it when
 * `disabled`. The caller owns the value: nothing here stores or clamps it.
 */
import type { ViewProps } from 'react-native'

interface Adjustable {
  value: number
  min: number
  max: number
  disabled?: boolean
  onStep: (direction: 1 | -1) => void
}

/** Lets screen readers and a browser's arrow keys turn a slider up and down. */
export function adjustable({ value, min, max, disabled, onStep }: Adjustable): ViewProps {
  const step = (direction: 1 | -1) => !disabled && onStep(direction)
  return {
    role: 'slider',
    'aria-valuemin': min,
    'aria-valuemax': max,
    'aria-valuenow': value,
    'aria-disabled': disabled,
    focusable: !disabled,
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1),
    onKeyDown: ({ nativeEvent }: { nativeEvent: { key: string; preventDefault?: () => void } }) => {
      const direction = KEYS[nativeEvent.key]
      // Other keys keep their default effect, so Tab still moves the focus.
      if (!direction) return
      nativeEvent.preventDefault?.()
      step(direction)
    },
  } as ViewProps
}

const KEYS: Record<string, 1 | -1> = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }
