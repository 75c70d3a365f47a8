/*
 * Shows the wheel and sheet pickers, each opened by a button that carries its current value. A
 * button writes its name to `open`, the picker built with the same name becomes visible, and
 * confirming stores the value and closes it. Check boxes, country pickers and a wheel stand
 * directly on the page.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { BottomSheetModal } from '@/components/layers/BottomSheetModal'
import { CountryPickerModal } from '@/components/layers/CountryPickerModal'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { BirthdayBottomDatePicker, BottomDatePicker } from '@/components/wheels/BottomDatePicker'
import { BottomOptionPicker } from '@/components/wheels/BottomOptionPicker'
import { DatePickerModal } from '@/components/wheels/DatePickerModal'
import { HourMinutePickerModal } from '@/components/wheels/HourMinutePickerModal'
import { OptionPickerModal } from '@/components/wheels/OptionPickerModal'
import { WheelPicker } from '@/components/wheels/WheelPicker'
import { useStore } from '@/stores/context'

export const title = 'Pickers'

/**
 * 59 whole degrees from 37 to 95: index 0 gives 37 and index 58 gives 95. The initial 40 is among
 * them.
 */
const DEGREES = Array.from({ length: 59 }, (_, i) => i + 37)
const ROLES = [
  { title: 'Nur ansehen', tips: 'Kann das Gerät sehen, aber nicht steuern.', value: 1 },
  { title: '可以控制', value: 2 },
]

/**
 * The value equals the array index, which is what lets `SIZES[size]` find the label: the initial 1
 * gives "S 码".
 */
const SIZES = ['NB', 'S', 'M', 'L'].map((label, value) => ({ label: `${label} 码`, value }))

export function Sample() {
  const { key } = useStore().language
  const [open, setOpen] = useState('')
  const [checked, setChecked] = useState(true)
  const [temperature, setTemperature] = useState(40)
  const [time, setTime] = useState([8, 30])
  const [role, setRole] = useState(1)
  // Year, month and day are strings, with the last two padded to two digits, so that joining them
  // gives a date such as 2000-02-29. Both start on a day that not every month or year has.
  const [day, setDay] = useState([`${new Date().getFullYear()}`, '01', '31'])
  const [birthday, setBirthday] = useState(['2000', '02', '29'])
  // The date picker and the clock picker share this value, so confirming either one replaces the
  // `Date` behind both buttons.
  const [date, setDate] = useState(() => new Date())
  const [size, setSize] = useState(1)
  // The name must match a key of `values`, since that key is what the button writes to `open`.
  // This helper and the next differ in the name of the dismiss callback, `onClose` or `onCancel`;
  // using the wrong one leaves the picker without a way to report its dismissal.
  const sheet = (name: string) => ({ visible: open === name, title: name, onClose: () => setOpen('') })
  const modal = (name: string) => ({ visible: open === name, title: name, onCancel: () => setOpen('') })
  // Wraps a setter so that confirming also closes the picker: `done(setSize)` called with 2 stores
  // 2, the button then reads "M 码", and `open` is reset. The comma in `<T,>` keeps the parser from
  // reading it as a JSX tag.
  const done =
    <T,>(keep: (value: T) => void) =>
    (value: T) => {
      keep(value)
      setOpen('')
    }
  // The order here is the order of the buttons. `Size` is the label looked up by value, while
  // `Time` joins the plain numbers, so [8, 30] reads 8:30.
  const values = {
    Time: time.join(':'),
    Degrees: `${temperature} ℃`,
    Day: day.join('-'),
    Birthday: birthday.join('-'),
    Role: `${role}`,
    Date: dayjs(date).format('YYYY-MM-DD'),
    Clock: dayjs(date).format('HH:mm'),
    Size: SIZES[size].label,
  }
  return (
    <View style={{ gap: 12 }}>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 12 }}>
        <CircleCheckBox accessibilityLabel="Box" checked={checked} onPress={() => setChecked(!checked)} />
        <CircleCheckBox
          accessibilityLabel="The other box"
          checked={!checked}
          onPress={() => setChecked(!checked)}
        />
        <CircleCheckBox checked={checked} style={{ width: 14, borderColor: '#ccc' }} />
        <CountryPickerModal language={key} country="DE" type="onlyCode" />
      </View>
      <CountryPickerModal language={key} country="CN" selBtnStyle={{ marginLeft: 0 }} />
      <CountryPickerModal
        language={key}
        country="CN"
        isFilterByCode
        disabled
        selBtnStyle={{ marginLeft: 0 }}
      />
      <WheelPicker selectedValue={temperature} onValueChange={setTemperature}>
        {DEGREES.map((degrees) => (
          <WheelPicker.Item key={degrees} label={`${degrees} ℃`} value={degrees} />
        ))}
      </WheelPicker>
      {Object.entries(values).map(([name, value]) => (
        <QButton key={name} primary text={`${name}: ${value}`} onPress={() => setOpen(name)} />
      ))}
      <HourMinutePickerModal {...sheet('Time')} value={time} labels={null} onConfirm={done(setTime)} />
      <BottomOptionPicker
        {...sheet('Degrees')}
        options={DEGREES}
        value={temperature}
        unit="℃"
        onConfirm={done(([chosen]) => setTemperature(chosen))}
      />
      <BottomDatePicker {...sheet('Day')} value={day} onConfirm={done(setDay)} />
      <BirthdayBottomDatePicker
        {...sheet('Birthday')}
        value={birthday}
        unit={['年', '月', '日']}
        onConfirm={done(setBirthday)}
      />
      <DatePickerModal
        {...modal('Date')}
        locale={key}
        date={date}
        maximumDate={new Date()}
        onConfirm={done(setDate)}
      />
      <DatePickerModal {...modal('Clock')} locale={key} mode="time" date={date} onConfirm={done(setDate)} />
      <OptionPickerModal {...modal('Size')} options={SIZES} selectedValue={size} onConfirm={done(setSize)} />
      <BottomSheetModal {...sheet('Role')} options={ROLES} value={role} onConfirm={done(setRole)} />
    </View>
  )
}
