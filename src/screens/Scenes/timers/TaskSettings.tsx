/*
 * Shows a text field or a row for each setting that the appliance's product offers and reports
 * edits to the parent, which holds the values. Text settings are typed in place; a tap on another
 * row opens either the temperature picker or the on/off sheet. Each edit calls `onChange` with a
 * complete new object, so the attributes passed in are left unaltered.
 */
import { useState } from 'react'
import { TextButton } from '@/components/buttons/TextButton'
import { BottomSheetModal } from '@/components/layers/BottomSheetModal'
import { Card, Field, Row } from '@/components/rows/Card'
import { BottomOptionPicker } from '@/components/wheels/BottomOptionPicker'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { Attrs } from '@/services/scenes/types'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { numbers } from '../pickers/WheelsCard'
import { attributesOf, settingText, type TaskDevice, type TimerTaskAttribute } from './timerTask'

/**
 * The first entry also serves as the picker's start value while no temperature is set.
 */
const TEMPERATURES = numbers(37, 95)

interface Props {
  device?: TaskDevice
  attrs: Attrs
  onChange: (attrs: Attrs) => void
}

/** The settings that a timer sends to its appliance. */
export function TaskSettings({ device, attrs, onChange }: Props) {
  // Closing clears only `isOpen`. `edited` stays until another row is tapped, so the sheet keeps
  // its title and value, and the choice between the two pickers doesn't flip while one closes.
  const [edited, setEdited] = useState<TimerTaskAttribute>()
  const [isOpen, setOpen] = useState(false)
  const styles = sheet.useDynamicStyle()
  const attributes = attributesOf(device)

  const close = () => setOpen(false)
  // Also serves the text fields, where neither picker is open and `close` changes nothing.
  const set = (attr: string, value: unknown) => {
    close()
    onChange({ ...attrs, [attr]: value })
  }
  // Drops the key instead of storing false, since false is a setting of its own that is sent as
  // "off". With `switch` edited, { switch: true, temp_set: 40 } becomes { temp_set: 40 }.
  const remove = () => {
    close()
    onChange(Object.fromEntries(Object.entries(attrs).filter(([name]) => name !== edited?.attr)))
  }
  // The unit decides which picker opens, as the temperature setting has the type 'bool' like the
  // switches. The temperature picker reads and writes `temp_set` by name, so another setting with
  // a unit would need more than an entry in the attribute table.
  const isTemperature = Boolean(edited?.unit)
  return (
    <>
      <Card title={translate('功能设置')}>
        {attributes.map((attribute) => {
          const { attr, type, name } = attribute
          if (type === 'string') {
            return (
              <Field
                key={attr}
                {...testID(attr)}
                label={translate(name)}
                placeholder={translate('请输入16进制字符串')}
                value={attrs[attr] ?? ''}
                maxLength={20}
                autoCapitalize="characters"
                onChangeText={(text) => set(attr, text.toUpperCase())}
              />
            )
          }
          return (
            <Row
              key={attr}
              {...testID(attr)}
              label={translate(name)}
              placeholder={translate('未设置')}
              value={settingText(attribute, attrs[attr])}
              onPress={() => {
                setEdited(attribute)
                setOpen(true)
              }}
            />
          )
        })}
      </Card>
      <BottomOptionPicker
        visible={isOpen && isTemperature}
        title={translate('设置温度')}
        unit="℃"
        options={TEMPERATURES}
        value={attrs.temp_set ?? TEMPERATURES[0]}
        onClose={close}
        onConfirm={([value]) => set('temp_set', value)}
      />
      <BottomSheetModal
        visible={isOpen && !isTemperature}
        title={edited && translate(edited.name)}
        leftAddon={
          <TextButton {...testID('REMOVE')} textStyle={styles.remove} onPress={remove}>
            {translate('REMOVE')}
          </TextButton>
        }
        value={edited && attrs[edited.attr]}
        options={[
          { title: translate('ON'), value: true },
          { title: translate('OFF'), value: false },
        ]}
        onClose={close}
        onConfirm={(value) => edited && set(edited.attr, value)}
      />
    </>
  )
}

const sheet = QStyleSheet.create({
  remove: { fontSize: 15, lineHeight: 44, color: DynamicColors.tintColor },
})
