import { useNavigation } from '@react-navigation/native'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import { goToConfig } from '@/services/onboarding/routing'
import { isGPRS, isNB } from '@/services/products/abilities'
import { useStores } from '@/stores/context'
import { scan } from '@/stores/scannedCodes/qrDispatcher'

/** What has a SIM card of its own needs no network from the phone: the code on it is enough. */
export const isAddedByCode = (product: IProduct) => isNB(product) || isGPRS(product)

/** Begins to add a product, or what a code belongs to. `from` tells the usage events which page that was. */
export function useAddProduct(from: string) {
  const stores = useStores()
  const { popToTop } = useNavigation<ScreenProps['navigation']>()
  const addByCode = () => scan({ stores, from, success: popToTop })
  const add = (product: IProduct) => (isAddedByCode(product) ? addByCode() : goToConfig({ item: product }))
  return { add, addByCode }
}
