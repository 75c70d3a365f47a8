/*
 * Edits a ShareSettings object that belongs to the parent: each choice is reported through
 * `onChange` as a complete new object, and the parent passes it back as `data`. The form itself
 * remembers just which bottom sheet is open. DeviceSharePattern adds a row for the number of
 * people as a child, while UpdateShareSetting uses the form as it is.
 */
import { type ReactNode, useState } from 'react'
import { Pressable, View } from 'react-native'
import { BottomSheetModal } from '@/components/layers/BottomSheetModal'
import { Card, Row } from '@/components/rows/Card'
import { CheckMark } from '@/components/rows/CheckMark'
import { BottomDatePicker } from '@/components/wheels/BottomDatePicker'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import type { ShareSettings } from './shareSettings'

/**
 * A function, so that the texts are translated at each call and not once when the module loads.
 * The values are strings to match `roleType`, and the first entry supplies the title for an
 * unknown role.
 */
const roles = () => [
  { value: '2', title: translate('控制权限'), tips: translate('允许查看设备状态和控制设备') },
  { value: '1', title: translate('只读权限'), tips: translate('只能查看设备数据，无法下发') },
]

interface Props {
  data: ShareSettings
  onChange: (data: ShareSettings) => void
  /** Rows above the others. */
  children?: ReactNode
}

/** Form for what others may do with an appliance, and until when. */
export function ShareFormComponent({ data, onChange, children }: Props) {
  const styles = sheet.useDynamicStyle()
  // One value for both sheets, so they can't be open at the same time.
  const [open, setOpen] = useState<'date' | 'role'>()
  const close = () => setOpen(undefined)
  // Fields that aren't in `changes` keep their values: picking role "2" leaves the term and date
  // alone. Closing does nothing visible when the change comes from the term buttons.
  const change = (changes: Partial<ShareSettings>) => {
    close()
    onChange({ ...data, ...changes })
  }
  const { longTerm, date, roleType } = data
  const role = roles().find(({ value }) => value === roleType) ?? roles()[0]

  // Comparing `longTerm` with `isLong` checks exactly one of the two buttons. The date survives a
  // switch to long term and shows up again on the way back; `endOf` ignores it in the meantime.
  const term = (text: TextKey, isLong: boolean) => (
    <Pressable
      accessibilityRole="radio"
      aria-checked={longTerm === isLong}
      {...testID(isLong ? 'NO_END' : 'UNTIL_DATE')}
      style={styles.term}
      onPress={() => change({ longTerm: isLong })}
    >
      <CheckMark checked={longTerm === isLong} />
      <FontText style={styles.termText}>{translate(text)}</FontText>
    </Pressable>
  )
  // The date row exists for fixed terms only. Picked parts are turned into strings without
  // padding, so the numbers 2031, 4 and 9 are shown as 2031-4-9.
  return (
    <>
      <Card title={translate('分享设置')}>
        {children}
        <Row label={translate('设备有效期')} isWide>
          <View style={styles.terms}>
            {term('长期', true)}
            {term('固定日期', false)}
          </View>
        </Row>
        {!longTerm && (
          <Row
            {...testID('LAST_DAY')}
            label={translate('选择到期日期')}
            value={date.join('-')}
            onPress={() => setOpen('date')}
          />
        )}
        <Row
          {...testID('ROLE')}
          label={translate('权限设定')}
          value={role.title}
          onPress={() => setOpen('role')}
        />
      </Card>
      <BottomDatePicker
        visible={open === 'date'}
        title={translate('选择日期')}
        value={date}
        onClose={close}
        onConfirm={(picked) => change({ date: picked.map(String) as ShareSettings['date'] })}
      />
      <BottomSheetModal
        visible={open === 'role'}
        title={translate('权限设定')}
        options={roles()}
        value={roleType}
        onClose={close}
        onConfirm={(picked) => change({ roleType: picked })}
      />
    </>
  )
}

/**
 * The two term buttons wrap onto a second line when long translations don't fit side by side.
 */
const sheet = QStyleSheet.create({
  terms: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: 18 },
  term: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  termText: { fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
})
