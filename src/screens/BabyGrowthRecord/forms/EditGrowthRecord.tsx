/*
 * Opens the growth form filled with an existing record, and adds that record's id to whatever the
 * form saves.
 */
import { MissingPage } from '@/components/loading/MissingPage'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { editGrowthRecord, type GrowthFields, type GrowthRecord } from '@/services/rest/babies'
import { GrowthForm, type GrowthParams } from './GrowthForm'

export default function EditGrowthRecord({ route }: ScreenProps<GrowthParams & { record: GrowthRecord }>) {
  const { record, ...given } = route.params ?? {}
  // Parameters may be missing altogether; without a record id and a baby id there is nothing to
  // save to.
  if (!record?.id || !(given.babyId ?? given.baby?.id))
    return <MissingPage text={translate('记录信息无效')} />
  const { id } = record
  const save = (measured: GrowthFields) => editGrowthRecord({ id, ...measured })
  return <GrowthForm {...given} record={record} save={save} />
}
