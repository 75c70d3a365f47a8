import { MissingPage } from '@/components/loading/MissingPage'
import { appEvents } from '@/config/events'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { editGrowthRecord, type GrowthFields, type GrowthRecord } from '@/services/rest/babies'
import { GrowthForm, type GrowthParams } from './GrowthForm'

export default function EditGrowthRecord({ route }: ScreenProps<GrowthParams & { record: GrowthRecord }>) {
  const { record, ...given } = route.params ?? {}
  if (!record?.id || !(given.babyId ?? given.baby?.id))
    return <MissingPage text={translate('记录信息无效')} />
  const { id } = record
  const save = async (measured: GrowthFields) => {
    const answer = await editGrowthRecord(record, { id, ...measured })
    if (answer.success)
      appEvents.emit('recorded', { kind: 'measurement', deed: 'corrected', record: { id, ...measured } })
    return answer
  }
  return <GrowthForm {...given} record={record} save={save} />
}
