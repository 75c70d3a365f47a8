/*
 * Corrects a feeding that is already recorded. The record arrives in the route's parameters;
 * amount and remark are copied into state, while kind, day and time are only displayed. Saving
 * checks the record's identity and the amount, sends the changes, announces them and leaves. No
 * record is loaded here, so the form can show only what the caller passed.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { AmountCard } from '@/components/forms/AmountCard'
import { FormPage } from '@/components/forms/FormPage'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Picture } from '@/components/pictures/Picture'
import { Card, Row } from '@/components/rows/Card'
import { appEvents } from '@/config/events'
import { formatDay } from '@/config/i18n/formatDate'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { formatFeedTime } from '@/services/records/labels'
import { recordedAt } from '@/services/records/recordedAt'
import { FEED_TYPE_LABEL } from '@/services/records/records'
import { editBabyFeedRecord } from '@/services/rest/feeding'
import { showServerMessage, Toast } from '@/services/toast'
import { TINT_COLOR } from '@/theme/palettes'
import { saveButton } from '../saveButton'
import { amountOf, initialText } from './amount'
import { pictureOf } from './FeedTypes'
import { icons } from './icons'
import { RemarkCard } from './RemarkCard'

/**
 * The screen before must pass these. Saving is refused without id, babyId or reportTime.
 */
interface Params {
  id: number
  babyId: number
  /** The time exactly as the server returned it. */
  reportTime: string
  feedType: number
  waterOutput: number
  remark: string
  date: string
}

/** Form to correct the amount and the remark of a feeding. */
export default function EditFeedRecord({ route }: ScreenProps<Params>) {
  // Without parameters the fields are undefined and the screen still renders; the check in save
  // then reports the incomplete record.
  const { id, babyId, reportTime, feedType, waterOutput, remark: oldRemark = '', date } = route.params ?? {}
  const [amount, setAmount] = useState(initialText(waterOutput))
  const [remark, setRemark] = useState(oldRemark)
  // Computed once, for display only. The request sends reportTime as it came instead of formatting
  // this value, so no conversion can alter it.
  const [when] = useState(() => recordedAt(date, reportTime))

  const leave = useLeave()
  const [save, isSaving] = useTask(async () => {
    if (!id || !babyId || !reportTime) return Toast.error(translate('记录信息不完整'))
    // The old amount is passed along with the text, as the field began with a text made from that
    // amount.
    const newAmount = amountOf(amount, waterOutput)
    // The first test catches 0 and a value that isn't a number, the second a negative one.
    if (!newAmount || newAmount < 0) return Toast.error(translate('请输入喂养量'))
    // An emptied remark is sent, too: otherwise the old one would stay.
    const changes = { waterOutput: newAmount, ...((remark.trim() || oldRemark) && { remark: remark.trim() }) }
    // If there was no remark and none was typed, the property is missing from the changes. Turning
    // "a" into blanks sends an empty text.
    const answer = await editBabyFeedRecord({ id, reportTime, babyId, ...changes })
    if (!answer.success) return showServerMessage(answer, '保存失败')
    // Sent only after the server has accepted the changes, so that listeners which load again can
    // get the new values.
    appEvents.emit('recorded', 'feeding')
    Toast.success(translate('保存成功'))
    leave()
    return true
  })

  // The rows for kind, day and time have no press handler and so can't be edited. An unknown or
  // missing feed type gets a general label.
  return (
    <FormPage submitText="保存记录" {...saveButton(52)} isSaving={isSaving} onSave={save}>
      <Card>
        <Row
          label={translate((feedType && FEED_TYPE_LABEL[feedType]) || '喂养记录')}
          icon={
            <View style={styles.tile}>
              <Picture source={pictureOf(feedType)} style={{ width: 24, height: 24 }} />
            </View>
          }
        />
      </Card>
      <Card>
        <Row label={translate('记录日期')} icon={icons.day} value={formatDay(when)} />
      </Card>
      <Card>
        <Row label={translate('记录时间')} icon={icons.time} value={formatFeedTime(when)} />
      </Card>
      <AmountCard
        color={TINT_COLOR}
        id="AMOUNT"
        label={translate('喂养量')}
        unit="ml"
        digits={4}
        hasArrow
        value={amount}
        onChange={setAmount}
      />
      <RemarkCard label={translate('备注')} value={remark} onChange={setRemark} />
    </FormPage>
  )
}

const styles = StyleSheet.create({
  tile: { padding: 6, borderRadius: 10, backgroundColor: '#FFF5EF' },
})
