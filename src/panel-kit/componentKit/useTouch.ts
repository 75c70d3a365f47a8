import { useState } from 'react'
import { type GestureResponderEvent, PanResponder } from 'react-native'
import { useLatest } from './hooks'

export interface Touch {
  /** Where the touch began in the component. Without `pointerEvents: 'box-only'` a child would give its own place. */
  startX: number
  startY: number
  /** How far it has moved since. */
  dx: number
  dy: number
  /** Its present place on the screen. */
  pageX: number
  pageY: number
}

interface Handlers {
  /** Whether the component handles a touch that begins there. Without this function it handles all. */
  takes?: (touch: Touch) => boolean
  /** Whether another view, such as a scrolling page, may take over the touch; true by default. */
  yields?: boolean
  onStart?: (touch: Touch) => void
  onMove?: (touch: Touch) => void
  /** `lost`: another view has taken over the touch. */
  onEnd?: (touch: Touch, lost: boolean) => void
}

const touchAt = ({ nativeEvent }: GestureResponderEvent): Touch => ({
  startX: nativeEvent.locationX,
  startY: nativeEvent.locationY,
  dx: 0,
  dy: 0,
  pageX: nativeEvent.pageX,
  pageY: nativeEvent.pageY,
})

/** Follows a finger on a component with React Native's PanResponder. Spread the result into the component's view. */
export function useTouch(handlers: Handlers) {
  const latest = useLatest(handlers)
  const [responder] = useState(() => {
    let touch: Touch
    const takes = (event: GestureResponderEvent) => latest.current.takes?.(touchAt(event)) ?? true
    const end = (lost: boolean) => () => latest.current.onEnd?.(touch, lost)
    return PanResponder.create({
      onStartShouldSetPanResponder: takes,
      onStartShouldSetPanResponderCapture: takes,
      // A touch that began elsewhere is only accepted by components that handle all touches.
      onMoveShouldSetPanResponder: () => !latest.current.takes,
      onMoveShouldSetPanResponderCapture: () => !latest.current.takes,
      onPanResponderTerminationRequest: () => latest.current.yields ?? true,
      onPanResponderGrant: (event) => {
        touch = touchAt(event)
        latest.current.onStart?.(touch)
      },
      onPanResponderMove: (_, { dx, dy, moveX, moveY }) => {
        touch = { ...touch, dx, dy, pageX: moveX, pageY: moveY }
        latest.current.onMove?.(touch)
      },
      onPanResponderRelease: end(false),
      onPanResponderTerminate: end(true),
    })
  })
  return responder.panHandlers
}
