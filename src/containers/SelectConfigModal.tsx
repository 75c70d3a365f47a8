/*
 * Turns the list dialog into a question with a promise: `show` fills and opens it, and a tap,
 * `hide` or a newer `show` settles the promise. The resolver waits in a ref, so only one question
 * is open at a time.
 */
import { useRef, useState } from 'react'
import type { SelectConfigItem } from '@/config/globals'
import { SelectConfigList } from './SelectConfigList'
import { useHandle } from './useHandle'

type Answer = (item?: SelectConfigItem) => void

/** Lets the user pick one of several app configurations and returns it to the caller of `show`. */
export function SelectConfigModal() {
  const [visible, setVisible] = useState(false)
  const [items, setItems] = useState<SelectConfigItem[]>([])
  const pending = useRef<Answer>(undefined)

  const end: Answer = (item) => {
    setVisible(false)
    pending.current?.(item)
    pending.current = undefined
  }
  useHandle('selectAppModal', () => ({
    show(next) {
      // Settles an older question with undefined before its resolver is overwritten; otherwise
      // that caller would wait forever.
      pending.current?.()
      setItems(next)
      setVisible(true)
      return new Promise((resolve) => {
        pending.current = resolve
      })
    },
    hide: () => end(),
  }))
  return <SelectConfigList visible={visible} title="Select Config" content={items} onPress={end} />
}
