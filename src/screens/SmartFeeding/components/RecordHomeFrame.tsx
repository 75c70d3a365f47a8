import { Children, type ReactNode, useLayoutEffect } from 'react'
import { View } from 'react-native'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { RecordBackground, RecordTabs } from '@/components/frames/RecordTabs'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import { AnimatedDateContentWrapper, type DateFilterAnimationRequest } from './AnimatedDateContentWrapper'

/** Adds the header button that opens the choice of appliances whose records count. */
export function useDeviceSettings({ navigation }: ScreenProps, route: RouteName, isShown: boolean) {
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        isShown ? (
          <HeaderIcon
            id="DEVICE_SETTINGS"
            name={translate('设备同步')}
            icon={require('@/assets/images/smartFeeding/device_settings.png')}
            onPress={() => navigation.navigate(route)}
          />
        ) : (
          <View />
        ),
    })
  }, [navigation, isShown])
}

interface Props {
  tabs: TextKey[]
  tab: number
  onTab: (index: number) => void
  filter?: ReactNode
  request: DateFilterAnimationRequest
  /** The list on the first tab is still loading. */
  isLoading: boolean
  /** One page for each tab. */
  children: ReactNode
}

/** Frame of the pages for feedings and pumpings: tabs, period and content. */
export const RecordHomeFrame = ({ tabs, tab, onTab, filter, request, isLoading, children }: Props) => (
  <RecordBackground>
    <RecordTabs tabs={tabs} tab={tab} onTab={onTab} />
    {filter}
    <AnimatedTabContentSwitcher activeIndex={tab}>
      {Children.map(children, (page, index) => (
        <AnimatedDateContentWrapper request={request} active={index === tab} loading={!index && isLoading}>
          {page}
        </AnimatedDateContentWrapper>
      ))}
    </AnimatedTabContentSwitcher>
  </RecordBackground>
)
