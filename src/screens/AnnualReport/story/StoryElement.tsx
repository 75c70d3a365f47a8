import { createContext, type ReactNode, useContext } from 'react'
import { Animated, type StyleProp, type ViewStyle } from 'react-native'
import type { Entrance } from './Entrance'

export const EntranceContext = createContext<Entrance | undefined>(undefined)

interface Props {
  /** Name of the element in the page's `steps`. */
  name: string
  /** The content takes taps itself; otherwise they turn the page. */
  touchable?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** An element that is animated by the steps of its page. */
export function StoryElement({ name, touchable, style, children }: Props) {
  const entrance = useContext(EntranceContext)
  return (
    <Animated.View
      pointerEvents={touchable ? 'box-none' : 'none'}
      style={[style, entrance?.styleOf(name), { willChange: 'transform, opacity' } as object]}
    >
      {children}
    </Animated.View>
  )
}
