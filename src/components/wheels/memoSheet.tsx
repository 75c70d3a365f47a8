import { type ComponentType, memo, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import type { Selection } from './WheelColumns'

interface SheetProps {
  visible?: boolean
  onChange?: (selection: any) => void
  onConfirm?: (selection: any) => void
  onClose?: () => void
}

/** Wraps a sheet so that it rerenders only when it opens or closes, not whenever its parent does. */
export function memoSheet<P extends SheetProps>(Sheet: ComponentType<P>) {
  const Memoised = memo(Sheet as ComponentType<any>, (before, now) => before.visible === now.visible)
  return function MemoSheet(props: P) {
    // Handlers are still the parent's latest.
    const latest = useLatest(props)
    const [handlers] = useState(() => ({
      onChange: (selection: Selection) => latest.current.onChange?.(selection),
      onConfirm: (selection: Selection) => latest.current.onConfirm?.(selection),
      onClose: () => latest.current.onClose?.(),
    }))
    return <Memoised {...props} {...handlers} />
  }
}
