import { useEffect } from 'react'
import { Platform } from 'react-native'
import type { WheelMotion } from './WheelMotion'

/** Lets the mouse turn a wheel in browsers, row by row: by the mouse wheel or by dragging. */
export function useMouseTurning(node: () => unknown, rowHeight: number, wheel: WheelMotion) {
  useEffect(() => {
    if (Platform.OS !== 'web') return
    const element = node() as HTMLElement
    const listening = new AbortController()
    const { signal } = listening
    let rest = 0
    let dragStart: { y: number; row: number } | undefined
    let wasDragged = false

    const onWheel = (event: WheelEvent) => {
      event.preventDefault()
      // A notch of the mouse wheel counts as one row, whatever its distance; a trackpad's small steps are added up.
      const notch = event.deltaMode !== 0 || Math.abs(event.deltaY) >= rowHeight
      rest = notch ? Math.sign(event.deltaY) * rowHeight : rest + event.deltaY
      const rows = Math.trunc(rest / rowHeight)
      rest -= rows * rowHeight
      if (rows) wheel.choose(wheel.row + rows)
    }
    const onDown = (event: PointerEvent) => {
      wasDragged = false
      if (event.pointerType === 'mouse') dragStart = { y: event.clientY, row: wheel.row }
    }
    const onMove = (event: PointerEvent) => {
      if (!dragStart) return
      const target = dragStart.row + Math.round((dragStart.y - event.clientY) / rowHeight)
      if (target === wheel.row) return
      wasDragged = true
      wheel.choose(target)
    }
    const onUp = () => {
      dragStart = undefined
    }
    // The end of a drag chooses no row.
    const onClick = (event: MouseEvent) => wasDragged && event.stopPropagation()

    element.addEventListener('wheel', onWheel, { passive: false, signal })
    element.addEventListener('pointerdown', onDown, { signal })
    element.addEventListener('click', onClick, { capture: true, signal })
    window.addEventListener('pointermove', onMove, { signal })
    window.addEventListener('pointerup', onUp, { signal })
    return () => listening.abort()
  }, [])
}
