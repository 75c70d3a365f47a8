import { useContext } from 'react'
import { Platform, Switch, type SwitchProps } from 'react-native'
import { type Theme, withTheme } from '@/theme/kit'
import { RowName } from './rowName'

// The browser's switch is small and green until it is told otherwise; iOS keeps its own thumb.
const platform = Platform.select<object>({
  android: { thumbColor: '#fff' },
  // Phones don't take a touch on a switch for one on the row around it.
  web: {
    thumbColor: '#fff',
    activeThumbColor: '#fff',
    onClick: (event: Event) => event.stopPropagation(),
  },
  default: {},
})

/** The switch in the tint. Downloaded panels use it: its properties keep their names and meanings. */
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
        // On an iPhone React Native puts a switch at the left or top of whatever it stands in.
        { alignSelf: 'auto' },
        Platform.OS === 'web' && { height: 26, opacity: props.disabled ? 0.5 : 1 },
        style,
      ]}
    />
  )
})
