import type { StackNavigationOptions } from '@react-navigation/stack'
import { spacing } from '@/theme/spacing'
import { deviceWidth } from '@/theme/windowSize'

/** Width of the header's left side, which holds the back button. */
const LEFT = 60
const GAP = 4

/**
 * Header layout beside a right-hand button of the width `button`. Both sides get the same width, so that the title is
 * centred; a title that is too long for that gets all the room between the buttons.
 */
export function headerBesideButton(button: number = spacing.side): StackNavigationOptions {
  const side = { flexGrow: 0, flexShrink: 1, flexBasis: Math.max(LEFT, button) }
  return {
    headerLeftContainerStyle: { ...side, minWidth: LEFT, paddingLeft: spacing.side },
    headerTitleContainerStyle: {
      flexGrow: 1,
      alignItems: 'center',
      marginHorizontal: GAP,
      maxWidth: deviceWidth - LEFT - button - 2 * GAP,
    },
    headerRightContainerStyle: { ...side, minWidth: button },
  }
}

/** For a title right beside the back button instead of in the middle. */
export const titleAtLeft: StackNavigationOptions = {
  headerTitleAlign: 'left',
  headerTitleContainerStyle: { flexShrink: 1 },
}
