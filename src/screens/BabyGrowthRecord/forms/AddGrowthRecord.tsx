/*
 * Opens the growth form without a record, so it starts empty and saves through `addGrowthRecord`.
 */
import type { ScreenProps } from '@/screens/screenProps'
import { addGrowthRecord } from '@/services/rest/babies'
import { GrowthForm, type GrowthParams } from './GrowthForm'

export default function AddGrowthRecord({ route }: ScreenProps<GrowthParams>) {
  return <GrowthForm {...route.params} save={addGrowthRecord} />
}
