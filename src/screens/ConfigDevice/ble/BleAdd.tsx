import { observer } from 'mobx-react'
import { breastPumpPks } from '@/config/products/keyTables'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import { isAdded } from '@/services/onboarding/types'
import { NearbyList } from '../discover/NearbyList'
import { type Params, useAdding } from '../discover/useAdding'

/** Keys of the products to look for. Pumps look alike, so whichever is chosen, all of them are listed. */
function keysFor({ productKey, aggregatedProductKeys }: Partial<IProduct> = {}): string[] {
  if (aggregatedProductKeys?.length) return aggregatedProductKeys
  const keys = [productKey ?? []].flat()
  return keys.some((key) => breastPumpPks.includes(key)) ? breastPumpPks : keys
}

/** Finds nearby appliances of the kind `device`; without it, of all kinds. */
const BleAdd = observer(function BleAdd(props: ScreenProps<Params & { device: Partial<IProduct> }>) {
  const adding = useAdding(props, { keys: keysFor(props.route.params?.device) })
  return <NearbyList adding={{ ...adding, hasEnded: adding.list.some(isAdded) }} />
})

export default BleAdd
