import { useState } from 'react'
import { type GestureResponderEvent, PanResponder } from 'react-native'
import { useLatest } from './hooks'

export interface Touch {
  /** Where it began, inside the widget; the widget lets its own parts take no touches. */
  startX: number
  startY: number
  /** How far it has come since. */
  dx: number
  dy: number
  /** Where it is on the screen. */
  pageX: number
  pageY: number
}

interface Handlers {
  /** Tells whether the widget takes a touch that begins there; it takes all of them without this. */
  takes?: (touch: Touch) => boolean
  /** Whether another one that asks, such as a scrolling page, may take the touch away. */
  yields?: boolean
  onStart?: (touch: Touch) => void
  onMove?: (touch: Touch) => void
  /** `lost`: another one has taken the touch. */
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

/** One finger on a widget. Returns what the widget's view takes over. */
export function useTouch(handlers: Handlers) {
  const latest = useLatest(handlers)
  const [responder] = useState(() => {
    let touch: Touch
    const takes = (event: GestureResponderEvent) => latest.current.takes?.(touchAt(event)) ?? true
    const end = (lost: boolean) => () => latest.current.onEnd?.(touch, lost)
    return PanResponder.create({
      onStartShouldSetPanResponder: takes,
      onStartShouldSetPanResponderCapture: takes,
      // A finger that began elsewhere only comes to a widget that takes every touch.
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
