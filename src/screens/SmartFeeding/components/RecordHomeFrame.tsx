import { Children, type ReactNode, useLayoutEffect } from 'react'
import { View } from 'react-native'
import { HeaderIcon } from '@/components/buttons/HeaderIcon'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { RecordGround, RecordTabs } from '@/components/frames/RecordTabs'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import { AnimatedDateContentWrapper, type DateFilterAnimationRequest } from './AnimatedDateContentWrapper'

/** In the header, the way to the choice of appliances whose records count. */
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
  /** The list, which comes first, waits for its records. */
  isLoading: boolean
  /** One page a tab. */
  children: ReactNode
}

/** Tabs, period and pages of a home. */
export const RecordHomeFrame = ({ tabs, tab, onTab, filter, request, isLoading, children }: Props) => (
  <RecordGround>
    <RecordTabs tabs={tabs} tab={tab} onTab={onTab} />
    {filter}
    <AnimatedTabContentSwitcher activeIndex={tab}>
      {Children.map(children, (page, index) => (
        <AnimatedDateContentWrapper request={request} active={index === tab} loading={!index && isLoading}>
          {page}
        </AnimatedDateContentWrapper>
      ))}
    </AnimatedTabContentSwitcher>
  </RecordGround>
)
