import { Children, type ReactNode, useLayoutEffect } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { RecordGround, RecordTabs } from '@/components/frames/RecordTabs'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import { DynamicColors } from '@/theme/kit'
import { AnimatedDateContentWrapper, type DateFilterAnimationRequest } from './AnimatedDateContentWrapper'

/** In the header, the way to the choice of appliances whose records count. */
export function useDeviceSettings({ navigation }: ScreenProps, route: RouteName, isShown: boolean) {
  const tintColor = DynamicColors.navTitleColor.useDynamicValue()
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        isShown ? (
          <TouchableOpacity
            accessibilityRole="button"
            {...testID('DEVICE_SETTINGS')}
            accessibilityLabel={translate('设备同步')}
            style={{ width: 56, height: 44, alignItems: 'center', justifyContent: 'center' }}
            onPress={() => navigation.navigate(route)}
          >
            <Picture
              source={require('@/assets/images/smartFeeding/device_settings.png')}
              style={{ width: 24, height: 24, tintColor }}
            />
          </TouchableOpacity>
        ) : (
          <View />
        ),
    })
  }, [navigation, isShown, tintColor])
}

interface Props {
  tabs: string[]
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
