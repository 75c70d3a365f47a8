import { observer } from 'mobx-react'
import { translate } from '@/config/i18n/translate'
import { breastPumpPks } from '@/config/products/keyTables'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import { NearbyList } from '../discover/NearbyList'
import { TextLink } from '../discover/TextLink'
import { type Params, useAdding } from '../discover/useAdding'

/** Keys of the products to look for. Pumps look alike, so whichever is chosen, all of them are listed. */
function keysFor({ productKey, aggregatedProductKeys }: Partial<IProduct> = {}): string[] {
  if (aggregatedProductKeys?.length) return aggregatedProductKeys
  const keys = [productKey ?? []].flat()
  return keys.some((key) => breastPumpPks.includes(key)) ? breastPumpPks : keys
}

/** Finds nearby appliances of the kind `device`; without it, of all kinds. */
const BleAdd = observer(function BleAdd(props: ScreenProps<Params & { device: Partial<IProduct> }>) {
  const { navigation, route } = props
  const adding = useAdding(props, { keys: keysFor(route.params?.device) })
  const manually = (
    <TextLink text={translate('手动添加 >')} onPress={() => navigation.navigate('ManualAdd')} />
  )
  return <NearbyList adding={adding} otherwise={manually} />
})

export default BleAdd
