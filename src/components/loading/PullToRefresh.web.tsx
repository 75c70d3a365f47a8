import { useEffect, useRef, useState } from 'react'
import { ActivityIndicator, type RefreshControlProps, View, type ViewInstance } from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { DynamicColors } from '@/theme/kit'

/** How far the content is pulled down: while it refreshes, at most, and for each pixel that the finger moves. */
const REFRESH_PULL = 56
const MAX_PULL = 96
const PULL_PER_PIXEL = 0.45

/** react-native-web's RefreshControl does nothing: this one can be pulled. It gets the scroll view as its child. */
export function PullToRefresh({ refreshing, onRefresh, style, children }: RefreshControlProps) {
  const tint = DynamicColors.tintColor.useDynamicValue()
  const box = useRef<ViewInstance>(null)
  const [pulled, setPulled] = useState(0)
  const refresh = useLatest(onRefresh)

  useEffect(() => {
    const element = box.current as unknown as HTMLElement
    let startY: number | undefined
    let pull = 0
    const begin = ({ touches }: TouchEvent) => {
      const scroller = element.lastElementChild?.firstElementChild
      const atTop = (scroller?.scrollTop ?? 0) <= 0
      startY = atTop && touches.length === 1 ? touches[0].clientY : undefined
    }
    const move = ({ touches }: TouchEvent) => {
      if (startY === undefined) return
      pull = Math.max(0, Math.min(MAX_PULL, (touches[0].clientY - startY) * PULL_PER_PIXEL))
      // A finger that first moves up scrolls, and pulls nothing until it is lifted.
      if (pull === 0 && touches[0].clientY < startY) startY = undefined
      setPulled(pull)
    }
    const end = () => {
      if (pull >= REFRESH_PULL) refresh.current?.()
      startY = undefined
      pull = 0
      setPulled(0)
    }
    const listeners = { touchstart: begin, touchmove: move, touchend: end, touchcancel: end }
    for (const [name, listener] of Object.entries(listeners)) {
      element.addEventListener(name, listener as EventListener, { passive: true })
    }
    return () => {
      for (const [name, listener] of Object.entries(listeners)) {
        element.removeEventListener(name, listener as EventListener)
      }
    }
  }, [])

  const offset = pulled || (refreshing ? REFRESH_PULL : 0)
  return (
    <View ref={box} style={[style, { overflow: 'hidden' }]}>
      {offset > 0 && (
        <View
          style={{
            position: 'absolute',
            top: offset / 2 - 10,
            left: 0,
            right: 0,
            opacity: offset / REFRESH_PULL,
          }}
        >
          <ActivityIndicator color={tint} animating={refreshing} hidesWhenStopped={false} />
        </View>
      )}
      <View
        style={[
          { flex: 1, transform: [{ translateY: offset }] },
          !pulled && ({ transitionProperty: 'transform', transitionDuration: '250ms' } as object),
        ]}
      >
        {children}
      </View>
    </View>
  )
}
