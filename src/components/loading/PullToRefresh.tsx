import { RefreshControl, type RefreshControlProps } from 'react-native'
import { DynamicColors } from '@/theme/kit'

/** For a scroll view's `refreshControl`. */
export function PullToRefresh(props: RefreshControlProps) {
  const tint = DynamicColors.tintColor.useDynamicValue()
  return <RefreshControl tintColor={tint} colors={[tint]} {...props} />
}
