/*
 * Lays out inputs, buttons, tip bars, a wheel and bottom sheets for panel forms on one page. The
 * table of sheets is walked twice, once for the buttons and once for the sheets themselves, and
 * the name in `open` links the two. The action sheet stands apart, as it is opened through a ref.
 * Only the nickname is kept, because the sheets' confirm handler just closes them.
 */
import { type ComponentType, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { NavTitleLabel } from '@/components/frames/TitleLabel'
import { WarningTipBar } from '@/components/frames/WarningTipBar'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { ListRow } from '@/components/rows/ListRow'
import {
  BreastTimePicker,
  SpecialBottomConfigPicker,
  SpecialBottomTimePicker,
  SpecialBottomTimePickerWithoutZero,
} from '@/components/wheels/panelSheets'
import { WheelListPicker } from '@/components/wheels/WheelListPicker'
import { translate } from '@/config/i18n/translate'
import { ActionSheetCustom } from '@/panel-kit/templateComponents/ActionSheetCustom'
import { AddButton, ProcessButton, SubmitButton } from '@/panel-kit/templateComponents/buttons'
import { CommontBox } from '@/panel-kit/templateComponents/CommontBox'
import { QTextInput } from '@/panel-kit/templateComponents/QTextInput'
import { SwitchRight } from '@/panel-kit/templateComponents/SwitchRight'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

export const title = 'Forms of panels'

/**
 * Label, value and array index are the same number from 0 to 23, so the wheel's initial 7 means
 * the hour 7 whichever of them it is compared with.
 */
const HOURS = Array.from({ length: 24 }, (_, hour) => ({ label: hour, value: hour }))
/**
 * The ids start at 1, so an id and an array index point to different entries: id 2 is the second
 * one, index 2 the third.
 */
const WARMTHS = [
  { name: 'Lauwarm', id: 1 },
  { name: '温热', id: 2 },
  { name: 'Hot', id: 3 },
]
/**
 * The name is the button's text, the sheet's title, the React key and the value kept in `open`, so
 * it must be unique. `ComponentType<any>` and `object` switch off the check that the props fit the
 * sheet, so compare them by hand when a sheet's props change. Title, visibility and handlers are
 * set after the spread and win over the same props given here.
 */
const SHEETS: [name: string, Sheet: ComponentType<any>, props: object][] = [
  ['Time of day', BreastTimePicker, { value: [8, 5] }],
  ['Duration', SpecialBottomTimePicker, { value: [1, 30], labels: null }],
  ['Duration, not none', SpecialBottomTimePickerWithoutZero, {}],
  ['Named settings', SpecialBottomConfigPicker, { value: 2, options: [WARMTHS] }],
]

// The add buttons centre themselves in the window, which is wider than this card.
const styles = StyleSheet.create({ middle: { left: 0, alignSelf: 'center' } })

/** Components for the forms of appliances' panels. */
export function Sample() {
  // One name instead of a boolean for each sheet, so at most one sheet is visible at a time.
  const [open, setOpen] = useState('')
  const [name, setName] = useState('Anna Maria')
  // Passed as `onConfirm` too, where it ignores the chosen value; the sheets therefore keep the
  // values given in `SHEETS`.
  const close = () => setOpen('')
  // The type lists just the two methods the handle must offer. The ref is null until the action
  // sheet has mounted, hence the `?.` at the call.
  const choice = useRef<{ show(): void; hide(): void }>(null)
  const backgroundColor = DynamicColors.screenBackground.useDynamicValue()
  return (
    <View style={{ marginHorizontal: -16, backgroundColor }}>
      <NavTitleLabel title={translate('NICK_NAME')} subTitle="Schnelle Netzwerkkonfiguration" />
      <QTextInput
        title={translate('NICK_NAME')}
        value={name}
        onChangeText={setName}
        maxLength={20}
        showTextNum
        style={{ textAlign: 'right' }}
      />
      <QTextInput fullInput placeholder={translate('NICK_NAME')} />
      <View style={{ margin: 16, gap: 12 }}>
        <SwitchRight>
          <ListRow>Slides to the left</ListRow>
        </SwitchRight>
        <SubmitButton title={translate('CONFIRM')} />
        <SubmitButton type="delete" title={translate('DELETE')} />
        <View style={{ flexDirection: 'row', gap: 12 }}>
          <ProcessButton width={120}>{translate('CANCEL')}</ProcessButton>
          <ProcessButton width={120} theme="tint" shadow>
            {translate('CONFIRM')}
          </ProcessButton>
        </View>
        <WarningTipBar info="Das Gerät ist nicht erreichbar. 请检查网络。" clickText={translate('CONFIRM')} />
        <WarningTipBar type="tip" info="Schnelle Netzwerkkonfiguration" />
        {SHEETS.map(([text]) => (
          <QButton key={text} primary text={text} onPress={() => setOpen(text)} />
        ))}
        <QButton primary text="Choice" onPress={() => choice.current?.show()} />
        <ActionSheetCustom
          ref={choice}
          title="Diese Flasche löschen?"
          message="Sie verschwindet auch aus dem Diagramm."
          options={[translate('DELETE'), 'Edit', translate('CANCEL')]}
          destructiveButtonIndex={0}
        />
      </View>
      <CommontBox shadow height={140} style={{ padding: 10 }}>
        <WheelListPicker
          data={HOURS}
          initSelectValue={7}
          selectBackgroundView={<FontText style={{ lineHeight: 40, textAlign: 'right' }}>h </FontText>}
        />
      </CommontBox>
      <AddButton title="Baby" style={styles.middle} />
      <AddButton title="Baby" theme="default" style={styles.middle} />
      <EmptyStateView text1="暂无数据" style={{ paddingBottom: 0 }} />
      {SHEETS.map(([text, Sheet, props]) => (
        <Sheet key={text} {...props} title={text} visible={open === text} onClose={close} onConfirm={close} />
      ))}
    </View>
  )
}
