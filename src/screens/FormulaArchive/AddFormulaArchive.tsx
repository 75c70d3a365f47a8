/*
 * Collects the details of a milk formula in one form and saves them to the archive of the baby
 * named by the route. A single table describes the rows that are filled in by choosing from a
 * wheel, and one state variable says which wheel is open, so two can't be open at once. Saving
 * checks the entries in the order of the rows and stops at the first gap with a message. Only a
 * complete record is sent, and the page is left only when the server has accepted it.
 */
import { useState } from 'react'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Card, Field, Row } from '@/components/rows/Card'
import { RowArrow } from '@/components/rows/RowArrow'
import { DayPicker } from '@/components/wheels/DayPicker'
import { OptionPickerModal } from '@/components/wheels/OptionPickerModal'
import { formatDay } from '@/config/i18n/formatDate'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { readNumber } from '@/config/utils/typedNumber'
import type { ScreenProps } from '@/screens/screenProps'
import {
  CURRENT_FEED_TYPE_OPTIONS,
  FEED_TYPE_OPTIONS,
  FORMULA_ORIGIN_OPTIONS,
  FORMULA_STAGE_OPTIONS,
  formatDateForApi,
  getFeedTypeLabel,
  getOriginLabel,
  getStageLabel,
  translatedOptions,
} from '@/services/formula/formula'
import { createFormulaArchive } from '@/services/rest/formula'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { TINT_COLOR } from '@/theme/palettes'

/**
 * Each entry gives a wheel by itself, but its row on the form and its check in the save task are
 * written out separately. A new entry needs all three, and its name serves as the key in the
 * chosen values.
 */
const CHOICES = {
  origin: { label: '奶粉原产地/地区', options: FORMULA_ORIGIN_OPTIONS, read: getOriginLabel },
  stage: { label: '奶粉段数选择', options: FORMULA_STAGE_OPTIONS, read: getStageLabel },
  feeding: { label: '目前喂养方式', options: CURRENT_FEED_TYPE_OPTIONS, read: getFeedTypeLabel },
  nextFeeding: { label: '下阶段喂养方式', options: FEED_TYPE_OPTIONS, read: getFeedTypeLabel },
} as const
type Choice = keyof typeof CHOICES

/** Adds a formula to a baby's archive. */
export default function AddFormulaArchive({ route }: ScreenProps<{ babyId: number }>) {
  const babyId = route.params?.babyId
  // Holds only what was picked: a missing key means no choice yet, which is not the same as the
  // value 0.
  const [chosen, setChosen] = useState<Partial<Record<Choice, number>>>({})
  const [brand, setBrand] = useState('')
  const [series, setSeries] = useState('')
  const [price, setPrice] = useState('')
  const [opened, setOpened] = useState<Date>()
  // Undefined means that no wheel is open. The day has its own name here because it isn't one of
  // the choices.
  const [picking, setPicking] = useState<Choice | 'day'>()
  const close = () => setPicking(undefined)

  const leave = useLeave()
  // Each failed check returns before anything is sent, so the user gets one message at a time, for
  // the topmost gap.
  const [save, isSaving] = useTask(async () => {
    const { origin, stage, feeding, nextFeeding } = chosen
    // A price that can't be read becomes 0, which the check for a positive price then refuses.
    const singleCanPrice = readNumber(price) ?? 0
    const ask = (text: TextKey) => Toast.error(translate(text))
    // Compared with undefined because 0 is a valid origin: the value is used below as a position
    // in the options. The other choices treat 0 as not chosen.
    if (origin === undefined) return ask('请选择奶粉原产地/地区')
    // Trimmed, so spaces alone don't count as a name. The record gets the trimmed text as well.
    if (!brand.trim()) return ask('请输入奶粉品牌')
    if (!series.trim()) return ask('请输入奶粉系列')
    if (!stage) return ask('请选择奶粉段数')
    if (singleCanPrice <= 0) return ask('请输入有效的单罐奶粉价格')
    if (!opened) return ask('请选择开罐日期')
    if (!feeding) return ask('请选择目前喂养方式')
    if (!nextFeeding) return ask('请选择下阶段喂养方式')
    // Comes from the route, not from the form, so the user can't fill this gap here.
    if (!babyId) return ask('缺少宝宝信息')
    // The origin is sent as the option's untranslated label, found by position. The values of
    // those options must therefore match their places in the list. Stage and feeding go out as
    // their numbers.
    const formula = {
      babyId,
      // The servers expect the Chinese name.
      formulaOrigin: FORMULA_ORIGIN_OPTIONS[origin].label,
      formulaBrand: brand.trim(),
      formulaType: series.trim(),
      formulaStage: stage,
      image: '',
      stageStartTime: formatDateForApi(opened),
      singleCanPrice,
      currentFeedType: feeding,
      nextFeedType: nextFeeding,
    }
    const answer = await whileLoading(createFormulaArchive(formula), translate('正在保存'))
    // The form stays open with its entries, so saving can be repeated.
    if (!answer.success) return showServerMessage(answer, '添加失败')
    Toast.success(translate('添加成功'))
    leave()
    return true
  })

  // Builds the row for one entry of the table. A choice with the value 0 is shown as text; only a
  // missing one leaves the placeholder.
  const choice = (name: Choice) => (
    <Row
      {...testID(name)}
      label={translate(CHOICES[name].label)}
      value={chosen[name] === undefined ? '' : CHOICES[name].read(chosen[name])}
      placeholder={translate('请选择')}
      onPress={() => setPicking(name)}
    />
  )
  // Shared by brand and series. The price has its own placeholder and keyboard and no limit of 30
  // characters.
  const fieldProps = { placeholder: translate('请输入'), maxLength: 30, after: <RowArrow /> }
  return (
    <>
      <FormPage buttonStyle={{ backgroundColor: TINT_COLOR }} isSaving={isSaving} onSave={save}>
        <Card>
          {choice('origin')}
          <Field label={translate('奶粉品牌')} value={brand} onChangeText={setBrand} {...fieldProps} />
          <Field label={translate('奶粉系列')} value={series} onChangeText={setSeries} {...fieldProps} />
          {choice('stage')}
          <Field
            label={translate('单罐奶粉价格 ( ¥ )')}
            placeholder="350"
            inputMode="decimal"
            value={price}
            onChangeText={setPrice}
            after={<RowArrow />}
          />
          <Row
            {...testID('OPENED')}
            label={translate('开罐日期')}
            value={opened && formatDay(opened)}
            placeholder={translate('请选择')}
            onPress={() => setPicking('day')}
          />
          {choice('feeding')}
          {choice('nextFeeding')}
        </Card>
      </FormPage>
      {(Object.keys(CHOICES) as Choice[]).map((name) => (
        <OptionPickerModal
          key={name}
          visible={picking === name}
          title={translate(CHOICES[name].label)}
          options={translatedOptions(CHOICES[name].options)}
          selectedValue={chosen[name]}
          confirmText={translate('CONFIRM')}
          onCancel={close}
          onConfirm={(value) => {
            // Copies the other choices, as the setter replaces the whole object. Cancelling only
            // closes the wheel and keeps the earlier choice.
            setChosen({ ...chosen, [name]: value })
            close()
          }}
        />
      ))}
      <DayPicker
        visible={picking === 'day'}
        title={translate('选择开罐日期')}
        day={opened}
        onPick={setOpened}
        onClose={close}
      />
    </>
  )
}
