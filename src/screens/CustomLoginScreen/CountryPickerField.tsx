import { observer } from 'mobx-react'
import { type ComponentProps, useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { CountryPickerModal } from '@/components/layers/CountryPickerModal'
import { globals } from '@/config/globals'
import type { CountryRecord } from '@/config/reference/countries'
import { useStore } from '@/stores/context'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'

type CountryPickerFieldProps = Omit<
  ComponentProps<typeof CountryPickerModal>,
  'language' | 'country' | 'valueCountry' | 'selBtnStyle'
> & {
  testID?: string
  /** The older design, with a filled background. */
  filled?: boolean
}

/** The country of the account: its phone prefix, and the region whose servers the app talks to. */
export const CountryPickerField = observer(function CountryPickerField({
  disabled,
  onChange,
  testID,
  filled,
  ...props
}: CountryPickerFieldProps) {
  const { language, quenmarSdk } = useStore()
  const [locked, setLocked] = useState(false)
  const styles = sheet.useDynamicStyle()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  useEffect(() => {
    // With several of these fields the one that mounted last has the handle.
    globals.CountryPicker = {
      disabledByTime(milliseconds) {
        clearTimeout(timer.current)
        setLocked(true)
        timer.current = setTimeout(() => setLocked(false), milliseconds)
      },
    }
    return () => clearTimeout(timer.current)
  }, [])

  const choose = (record: CountryRecord) => {
    language.setCountry(record)
    void quenmarSdk.initWithCurrentLanguage()
    onChange?.(record)
  }
  return (
    <View testID={testID}>
      <CountryPickerModal
        {...props}
        // The picker makes its list when it mounts, in the language of that moment.
        key={language.key}
        language={language.key}
        country={language.country}
        valueCountry={language.country}
        disabled={disabled || locked}
        onChange={choose}
        selBtnStyle={filled ? styles.filled : styles.plain}
      />
    </View>
  )
})

const sheet = QStyleSheet.create({
  plain: { marginLeft: 30 },
  filled: {
    alignSelf: 'flex-start',
    marginLeft: 30,
    marginTop: 24,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: new QDynamicValue('#f5f5f5', '#afafaf'),
    backgroundColor: new QDynamicValue('#f5f5f5', 'transparent'),
  },
})
