import { type ComponentType, memo, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import type { Selection } from './WheelColumns'

interface SheetProps {
  visible?: boolean
  onChange?: (selection: any) => void
  onConfirm?: (selection: any) => void
  onClose?: () => void
}

/** A sheet that draws anew for its owner only when it opens or closes. */
export function memoSheet<P extends SheetProps>(Sheet: ComponentType<P>) {
  const Memoised = memo(Sheet as ComponentType<any>, (before, now) => before.visible === now.visible)
  return function MemoSheet(props: P) {
    // The owner's latest handlers are called all the same.
    const latest = useLatest(props)
    const [handlers] = useState(() => ({
      onChange: (selection: Selection) => latest.current.onChange?.(selection),
      onConfirm: (selection: Selection) => latest.current.onConfirm?.(selection),
      onClose: () => latest.current.onClose?.(),
    }))
    return <Memoised {...props} {...handlers} />
  }
}
