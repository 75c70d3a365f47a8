import { useNavigation } from '@react-navigation/native'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import { goToConfig } from '@/services/onboarding/routing'
import { isGPRS, isNB } from '@/services/products/abilities'
import { useStore } from '@/stores/context'
import { scan } from '@/stores/scannedCodes/qrDispatcher'

/** An appliance with a SIM card needs no Wi-Fi: it is added by the QR code on it. */
export const isAddedByCode = (product: IProduct) => isNB(product) || isGPRS(product)

/** Returns the function that sets up a product. `from` names the page in statistics. */
export function useAddProduct(from: string) {
  const stores = useStore()
  const { popToTop } = useNavigation<ScreenProps['navigation']>()
  return (product: IProduct) =>
    isAddedByCode(product) ? scan({ stores, from, success: popToTop }) : goToConfig({ item: product })
}
