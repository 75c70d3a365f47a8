import type { StackNavigationOptions } from '@react-navigation/stack'
import { rhythm } from '@/theme/rhythm'
import { deviceWidth } from '@/theme/windowSize'

/** What the way back takes. */
const LEFT = 60
const GAP = 4

/**
 * How a header is shared out when the button at its right has that width: both sides are alike, so that the title stands
 * in the middle. A title that is too long for that gets what the buttons leave.
 */
export function besideTitle(button: number = rhythm.side): StackNavigationOptions {
  const side = { flexGrow: 0, flexShrink: 1, flexBasis: Math.max(LEFT, button) }
  return {
    headerLeftContainerStyle: { ...side, minWidth: LEFT, paddingLeft: rhythm.side },
    headerTitleContainerStyle: {
      flexGrow: 1,
      alignItems: 'center',
      marginHorizontal: GAP,
      maxWidth: deviceWidth - LEFT - button - 2 * GAP,
    },
    headerRightContainerStyle: { ...side, minWidth: button },
  }
}

/** For a title that stands beside the way back instead. */
export const titleAtLeft: StackNavigationOptions = {
  headerTitleAlign: 'left',
  headerTitleContainerStyle: { flexShrink: 1 },
}
