import { createContext, type ReactNode, useContext } from 'react'
import { Animated, type StyleProp, type ViewStyle } from 'react-native'
import type { Entrance } from './Entrance'

export const EntranceContext = createContext<Entrance | undefined>(undefined)

interface Props {
  /** As the page's steps call it. */
  name: string
  /** What can be touched in it doesn't turn the page. */
  touchable?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** What comes in with a step of its page. */
export function Moving({ name, touchable, style, children }: Props) {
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
