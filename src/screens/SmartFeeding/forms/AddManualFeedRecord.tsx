/*
 * Lets the user enter a feeding for a baby: kind, amount, day, time and remark. The fields are
 * local state, except for the time, which useRecordTime manages, and the list of babies, which
 * comes from useBabies. Saving checks the baby and the amount first, then settles the time, sends
 * the record, announces it and leaves the screen. The pickers and the sheet of babies lie beside
 * the form and share one state that says which is open.
 */
import dayjs from 'dayjs'
import { type ReactNode, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { BabyAvatar } from '@/components/babies/BabyAvatar'
import { BabySheet } from '@/components/babies/BabySheet'
import { useBabies } from '@/components/babies/useBabies'
import { AmountCard } from '@/components/forms/AmountCard'
import { FormPage } from '@/components/forms/FormPage'
import { useLeaveAfterSave } from '@/components/forms/useLeaveAfterSave'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { Picture } from '@/components/pictures/Picture'
import { Card } from '@/components/rows/Card'
import { DatePickerModal } from '@/components/wheels/DatePickerModal'
import { appEvents } from '@/config/events'
import { formatMonthDay } from '@/config/i18n/formatDate'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { formatGrowthStage } from '@/services/babies/age'
import { FEED_TYPE_FORMULA } from '@/services/records/records'
import { addManualFeedRecord, type BabyRecord } from '@/services/rest/feeding'
import { showServerMessage, Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { saveButton } from '../saveButton'
import { readAmount } from './amount'
import { FeedTypes } from './FeedTypes'
import { icons } from './icons'
import { RemarkCard } from './RemarkCard'
import { useRecordTime } from './useRecordTime'

/** Form to add a feeding by hand. */
export default function AddManualFeedRecord({ route }: ScreenProps<{ babyId: number }>) {
  // The list is empty until it is loaded. What remains in "list" has the loading state, which the
  // card of the baby shows below.
  const { babies = [], baby: currentBaby, choose, ...list } = useBabies(route.params?.babyId)
  const styles = sheet.useDynamicStyle()
  // The form keeps its own choice: if that baby is deleted, no other one takes its place unasked.
  const [babyId, setBabyId] = useState(currentBaby?.id)
  // The current baby may be known only after the first render, so it is taken over here. React
  // allows setting state while rendering under a condition that ends: once babyId is set, this
  // doesn't run again.
  if (babyId === undefined && currentBaby) setBabyId(currentBaby.id)
  // Looked up anew on each render, so the name and the birthday stay current. If the chosen id is
  // no longer in the list, baby is undefined and saving asks for a choice.
  const baby = babies.find(({ id }) => id === babyId)
  const [type, setType] = useState(FEED_TYPE_FORMULA)
  // Kept as text while it is typed; readAmount turns it into a number on saving.
  const [amount, setAmount] = useState('')
  const [remark, setRemark] = useState('')
  // One value for all three overlays, so two of them can't be open at once. Undefined means that
  // none is.
  const [sheetOpen, setSheetOpen] = useState<'baby' | 'date' | 'time'>()
  const close = () => setSheetOpen(undefined)
  // Keeps the day and the time together, and also supplies the question that is rendered after the
  // form.
  const time = useRecordTime(translate('记录时间'))
  const when = time.at

  const onSaved = useLeaveAfterSave('FeedRecordHome')
  // The simple checks come first, so that a missing baby or amount is reported before the time is
  // settled. Each early return leaves the form and its input as they are.
  const [save, isSaving] = useTask(async () => {
    if (!baby) return Toast.error(translate('请选择宝宝'))
    // An amount of 0 is refused like a missing one, since both are falsy.
    const waterOutput = readAmount(amount)
    if (!waterOutput) return Toast.error(translate('请输入喂养量'))
    // The time to save is the one that settle returns, not the one on display. It may return
    // nothing, and then saving stops without a message.
    const at = await time.settle()
    if (!at) return
    // A blank remark is left out altogether: "  " trims to an empty text, and spreading that adds
    // no property. A remark such as " slept " is sent as "slept".
    const answer = await addManualFeedRecord({
      logDate: at.format('YYYY-MM-DD HH:mm:ss'),
      waterOutput,
      babyId: baby.id,
      ...(remark.trim() && { remark: remark.trim() }),
      type,
    })
    // After a refusal the form stays open with its input, so the user can try again.
    if (!answer.success) return showServerMessage(answer, '添加失败')
    Toast.success(translate('添加成功'))
    // Tells the rest of the app that there is a new feeding, before this screen is left. Without
    // it, listeners wouldn't learn of the record.
    appEvents.emit('recorded', 'feeding')
    onSaved(baby.id)
    return true
  })

  // Makes the picker for the day or for the time; both start from the same moment. Only the day
  // has an upper limit, the present, so future days can't be picked. The time picker gets none,
  // because its limit would depend on the chosen day.
  const picker = (mode: 'date' | 'time', title: TextKey) => (
    <DatePickerModal
      visible={sheetOpen === mode}
      mode={mode}
      date={when.toDate()}
      title={translate(title)}
      confirmText={translate('确定')}
      cancelText={translate('CANCEL')}
      maximumDate={mode === 'date' ? new Date() : undefined}
      onCancel={close}
      onConfirm={(picked) => {
        // Each picker hands over a full date, but only its own part is meant, so the mode decides
        // which setter gets it.
        if (mode === 'date') time.chooseDay(dayjs(picked))
        else time.chooseTime(dayjs(picked))
        close()
      }}
    />
  )
  // A known baby is shown even while the list loads again. Without one, the loading state stays
  // until the list is ready; then the card asks the user to choose, or says that there are no
  // babies if the list is empty.
  return (
    <>
      <FormPage submitText="保存记录" {...saveButton(48)} isSaving={isSaving} onSave={save}>
        <Card>
          {baby || list.state === 'ready' ? (
            <ChosenBaby
              baby={baby}
              none={babies.length ? '选择宝宝' : '暂无宝宝档案'}
              onPress={() => setSheetOpen('baby')}
            />
          ) : (
            <LoadState of={list} color={TINT_COLOR} />
          )}
        </Card>
        <FeedTypes value={type} onChange={setType} />
        <AmountCard
          id="AMOUNT"
          label={translate('喂养量')}
          unit="ml"
          digits={4}
          hasArrow
          value={amount}
          onChange={setAmount}
        />
        <View style={styles.when}>
          <WhenCard
            id="DATE"
            label="记录日期"
            icon={icons.day}
            value={when.isSame(dayjs(), 'day') ? translate('今天') : formatMonthDay(when)}
            onPress={() => setSheetOpen('date')}
          />
          <WhenCard
            id="TIME"
            label="记录时间"
            icon={icons.time}
            value={when.format('HH:mm')}
            onPress={() => setSheetOpen('time')}
          />
        </View>
        <RemarkCard label={translate('添加备注')} value={remark} onChange={setRemark} />
      </FormPage>
      {time.question}
      {picker('date', '选择记录日期')}
      {picker('time', '选择记录时间')}
      <BabySheet
        visible={sheetOpen === 'baby'}
        babies={babies}
        selectedId={baby?.id}
        choose={(id) => {
          // Sets the baby of this form and passes the choice on to useBabies as well. The first
          // call is needed because the form doesn't follow the current baby once it has its own.
          setBabyId(id)
          choose(id)
        }}
        onClose={close}
      />
    </>
  )
}

interface ChosenProps {
  baby?: BabyRecord
  /** Text that is shown without a baby. */
  none: TextKey
  onPress: () => void
}

/**
 * The row that shows the chosen baby with its stage of growth, or the given text without one. It
 * can be tapped in both cases, so a missing choice can be made here.
 */
function ChosenBaby({ baby, none, onPress }: ChosenProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" {...testID('BABY')} style={styles.baby} onPress={onPress}>
      {baby && <BabyAvatar baby={baby} />}
      <View style={styles.texts}>
        <FontText numberOfLines={1} style={styles.name}>
          {baby ? baby.name : translate(none)}
        </FontText>
        {baby && <FontText style={styles.age}>{formatGrowthStage(baby.birthday)}</FontText>}
      </View>
      <FontText style={styles.change}>{translate('切换')}</FontText>
      <Picture source={require('@/assets/images/arrow_down.png')} style={styles.down} />
    </TouchableOpacity>
  )
}

interface WhenProps {
  id: string
  label: TextKey
  icon: ReactNode
  value: string
  onPress: () => void
}

/** The day or the time of the feeding; a tap opens its picker. */
function WhenCard({ id, label, icon, value, onPress }: WhenProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" {...testID(id)} style={styles.whenCard} onPress={onPress}>
      {icon}
      <View style={styles.texts}>
        <FontText style={styles.age}>{translate(label)}</FontText>
        <FontText style={styles.value}>{value}</FontText>
      </View>
    </TouchableOpacity>
  )
}

const sheet = QStyleSheet.create({
  baby: { minHeight: 72, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18 },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: DynamicColors.titleTextColor },
  age: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  change: { fontSize: 15, lineHeight: 22, color: TINT_COLOR },
  down: { width: 12, height: 12, marginLeft: -6, tintColor: TINT_COLOR },
  when: { flexDirection: 'row', gap: spacing.gap },
  whenCard: {
    flex: 1,
    minWidth: 0,
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  value: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
})
