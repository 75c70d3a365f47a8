import { WheelSheet } from './WheelSheet'

interface Props<V> {
  visible: boolean
  title: string
  options: readonly { value: V; label: string }[]
  /** Value of the option that the sheet opens on; if none has it, that is the first one. */
  selectedValue?: V
  confirmText?: string
  cancelText?: string
  onConfirm: (value: V) => void
  onCancel: () => void
}

/** A sheet with one wheel of named options. */
export function OptionPickerModal<V>(props: Props<V>) {
  const { options, selectedValue, cancelText, confirmText, onConfirm, onCancel, ...sheet } = props
  const selected = options.findIndex(({ value }) => value === selectedValue)
  return (
    <WheelSheet
      {...sheet}
      hasBar
      height={230}
      buttons={[cancelText, confirmText]}
      value={[Math.max(selected, 0)]}
      columns={() => [[...options.keys()]]}
      textOf={(index) => options[Number(index)].label}
      onConfirm={([index]) => options[index] && onConfirm(options[index].value)}
      onClose={onCancel}
    />
  )
}
