import { type Ref, useImperativeHandle, useState } from 'react'
import { ActionSheet } from '@/components/layers/ActionSheet'

interface Props {
  title?: string
  message?: string
  options?: string[]
  /** Index of the entry that only closes the sheet; the last one by default. */
  cancelButtonIndex?: number
  /** Index of the entry that deletes something. */
  destructiveButtonIndex?: number
  onPress?: (index: number) => void
  ref?: Ref<{ show(): void; hide(): void }>
}

/** An action sheet, opened by its ref's `show()`. */
export function ActionSheetCustom({ options = [], cancelButtonIndex, onPress, ref, ...props }: Props) {
  const [visible, setVisible] = useState(false)
  useImperativeHandle(ref, () => ({ show: () => setVisible(true), hide: () => setVisible(false) }), [])
  const cancel = cancelButtonIndex ?? options.length - 1
  const order = [...options.keys()].sort((a, b) => Number(a === cancel) - Number(b === cancel))
  return (
    <ActionSheet
      visible={visible}
      texts={[props.title, props.message].filter((text) => !!text) as string[]}
      danger={order.indexOf(props.destructiveButtonIndex ?? -1)}
      entries={order.map((index) => options[index])}
      onPress={(place) => {
        setVisible(false)
        onPress?.(order[place])
      }}
    />
  )
}
