import type { ScreenProps } from '@/screens/screenProps'
import { addGrowthRecord } from '@/services/rest/babies'
import { GrowthForm, type GrowthParams } from './GrowthForm'

/** How a baby measures now, or did on another day. */
export default function AddGrowthRecord({ route }: ScreenProps<GrowthParams>) {
  return <GrowthForm {...route.params} save={addGrowthRecord} />
}
