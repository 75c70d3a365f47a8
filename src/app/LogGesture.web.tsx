/*
 * Measures how far the mean height of three or more fingers moves down, and calls `onDrawn` on
 * lifting if that is at least 200 pixels.
 */
import { type ReactNode, type TouchEvent, useRef } from 'react'

const FINGERS = 3
const DISTANCE = 200

/**
 * A browser's touch list lacks `map` and `reduce`, hence the copy. Without touches the result
 * would be NaN.
 */
const height = ({ touches }: TouchEvent) => {
  const all = Array.from({ length: touches.length }, (_, at) => touches[at].clientY)
  return all.reduce((sum, y) => sum + y, 0) / all.length
}

/** The phone's recogniser would keep the browser from scrolling; its touches alone tell enough. */
export function LogGesture({ onDrawn, children }: { onDrawn: () => void; children: ReactNode }) {
  const start = useRef<number>(undefined)
  const drawn = useRef(0)
  return (
    <div
      style={{ display: 'flex', flexDirection: 'column', flex: 1, minHeight: 0, backgroundColor: '#fff' }}
      onTouchStart={(event) => {
        start.current = event.touches.length >= FINGERS ? height(event) : undefined
        drawn.current = 0
      }}
      onTouchMove={(event) => {
        // While fingers are lifted one by one, the last distance measured with three stays.
        if (start.current !== undefined && event.touches.length >= FINGERS) {
          drawn.current = height(event) - start.current
        }
      }}
      onTouchEnd={() => {
        if (drawn.current >= DISTANCE) onDrawn()
        // Keeps the fingers lifted next from calling `onDrawn` again.
        drawn.current = 0
      }}
    >
      {children}
    </div>
  )
}
