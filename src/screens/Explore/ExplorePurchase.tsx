import { useLeave } from '@/components/hooks/useLeave'

import type { ScreenProps } from '@/screens/screenProps'
import { OutsidePage } from './OutsidePage'
import { webAddress } from './webAddress'

/** The web page on which a product can be bought. */
export default function ExplorePurchase({ navigation, route }: ScreenProps<{ url: string }>) {
  return <OutsidePage address={webAddress(route.params?.url)} navigation={navigation} onLeave={useLeave()} />
}
