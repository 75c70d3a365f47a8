import { useContext } from 'react'
import { Platform, Switch, type SwitchProps } from 'react-native'
import { type Theme, withTheme } from '@/theme/kit'
import { RowName } from './rowName'

// In browsers the thumb would be green. iPhones keep their own thumb.
const platform = Platform.select<object>({
  android: { thumbColor: '#fff' },
  // A tap on the switch must not press the row around it. On phones it doesn't anyway.
  web: {
    thumbColor: '#fff',
    activeThumbColor: '#fff',
    onClick: (event: Event) => event.stopPropagation(),
  },
  default: {},
})

/** A switch in the theme's tint. Downloaded panels use it: its properties keep their names and meanings. */
export const ThemedSwitch = withTheme(function ThemedSwitch({
  theme,
  tintColor,
  style,
  ...props
}: SwitchProps & { theme: Theme; tintColor?: string }) {
  return (
    <Switch
      trackColor={{ false: '#ddd', true: tintColor || theme.tintColor }}
      {...platform}
      accessibilityLabel={useContext(RowName)}
      {...props}
      style={[
        // On iPhones React Native's switch has `alignSelf: 'flex-start'`.
        { alignSelf: 'auto' },
        Platform.OS === 'web' && { height: 26, opacity: props.disabled ? 0.5 : 1 },
        style,
      ]}
    />
  )
})
