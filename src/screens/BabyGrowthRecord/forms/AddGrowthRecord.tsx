import { useState } from 'react'
import type { ScreenProps } from '@/screens/screenProps'
import { growthAdder } from '@/services/babies/adders'
import { GrowthForm, type GrowthParams } from './GrowthForm'

/** How a baby measures now, or did on another day. */
export default function AddGrowthRecord({ route }: ScreenProps<GrowthParams>) {
  const [add] = useState(growthAdder)
  return <GrowthForm {...route.params} save={add} />
}
