import { appEvents } from '@/config/events'
import type { ScreenProps } from '@/screens/screenProps'
import { addGrowthRecord, type GrowthFields } from '@/services/rest/babies'
import { GrowthForm, type GrowthParams } from './GrowthForm'

export default function AddGrowthRecord({ route }: ScreenProps<GrowthParams>) {
  const save = async (measured: GrowthFields) => {
    const answer = await addGrowthRecord(measured)
    if (answer.success)
      appEvents.emit('recorded', { kind: 'measurement', deed: 'added', record: { ...measured } })
    return answer
  }
  return <GrowthForm {...route.params} save={save} />
}
