import type { ViewProps } from 'react-native'

interface Adjustable {
  value: number
  min: number
  max: number
  /** The value as screen readers say it. */
  text?: string
  disabled?: boolean
  onStep: (direction: 1 | -1) => void
}

/** Lets screen readers and a browser's arrow keys turn a slider or a wheel up and down. */
export function adjustable({ value, min, max, text, disabled, onStep }: Adjustable): ViewProps {
  const step = (direction: 1 | -1) => !disabled && onStep(direction)
  return {
    accessible: true,
    // Not `role="slider"`: React Native doesn't map it on iPhones, and VoiceOver couldn't change the value.
    accessibilityRole: 'adjustable',
    'aria-valuemin': min,
    'aria-valuemax': max,
    'aria-valuenow': value,
    // Without a text VoiceOver reads the value as a percentage of the range.
    'aria-valuetext': text ?? `${value}`,
    'aria-disabled': disabled,
    focusable: !disabled,
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1),
    onKeyDown: ({ nativeEvent }: { nativeEvent: { key: string; preventDefault?: () => void } }) => {
      const direction = KEYS[nativeEvent.key]
      if (!direction) return
      nativeEvent.preventDefault?.()
      step(direction)
    },
  } as ViewProps
}

const KEYS: Record<string, 1 | -1> = { ArrowUp: 1, ArrowRight: 1, ArrowDown: -1, ArrowLeft: -1 }
