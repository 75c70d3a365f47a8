import { MissingPage } from '@/components/loading/MissingPage'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { editGrowthRecord, type GrowthRecord } from '@/services/rest/babies'
import { GrowthForm, type GrowthParams } from './GrowthForm'

/** Corrects what was measured. */
export default function EditGrowthRecord({ route }: ScreenProps<GrowthParams & { record: GrowthRecord }>) {
  const { record, ...given } = route.params ?? {}
  if (!record?.id || !(given.babyId ?? given.baby?.id))
    return <MissingPage text={translate('记录信息无效')} />
  return (
    <GrowthForm
      {...given}
      record={record}
      save={(measured) => editGrowthRecord({ id: record.id, ...measured })}
    />
  )
}
