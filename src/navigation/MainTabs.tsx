/*
 * Builds the tab navigator from `tabList`: each entry gives a tab its label, icon, test ID and, if
 * it names a `route`, a small stack of its own that shows a header. These stacks are made once,
 * when the module loads, and looked up by tab name at rendering. `withPageLoading` holds back the
 * switch to a tab until its file is loaded, so `screenOf` is asked for a screen only when it is
 * needed.
 */
import { BottomTabBar, createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { createStackNavigator } from '@react-navigation/stack'
import type { ImageSourcePropType } from 'react-native'
import { Platform, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AfterFrame } from '@/components/loading/AfterFrame'
import { TabIcon } from '@/components/pictures/TabIcon'
import { translate } from '@/config/i18n/translate'
import { StatisticsUtil } from '@/services/statistics'
import { DynamicColors } from '@/theme/kit'
import { type HeaderContext, pageHeader } from './headers'
import { withPageLoading } from './pageLoading'
import { tabs } from './routes'
import { screenOf } from './screens'

/**
 * Without the phone's bottom inset, which is added at rendering: with an inset of 34 the bar is 94
 * high.
 */
const TAB_BAR_HEIGHT = 60

interface Tab {
  /**
   * Also the key under which `stacks`, `screenOf` and `tabs` find what belongs to the tab.
   */
  name: keyof typeof tabs
  /** Name of the only route in the tab's own stack. Without it the tab has no stack. */
  route?: string
  /**
   * A function, so that the text is looked up at each rendering and not once when the module
   * loads.
   */
  label: () => string
  image: ImageSourcePropType
  selectImage?: ImageSourcePropType
  size?: number
  testID: string
  /** Name of the tab in the usage statistics. */
  event?: string
  /**
   * Hides the tab bar while this tab is shown, and gives the page in its stack a white background.
   */
  withoutBar?: boolean
}

/**
 * The order here is the order on the bar. The first entry is the tab that opens by default.
 */
const tabList: Tab[] = [
  {
    name: 'HomeStack',
    label: () => translate('SMART_HOME'),
    image: require('@/assets/images/icon_home.png'),
    size: 22,
    testID: 'HOME_TAB_BUTTON',
    event: 'Home',
  },
  {
    name: 'CommunityStack',
    label: () => '发现',
    image: require('@/assets/images/icon_find.png'),
    size: 20,
    testID: 'COMMUNITY_TAB_BUTTON',
    event: 'Community',
  },
  {
    name: 'StoreStack',
    // The shop, despite its name. Scenes are on `ScenesScreen`.
    route: 'Scenes',
    // This entry has no `event`, so presses on it aren't counted.
    label: () => translate('商城'),
    image: require('@/assets/images/tab_icon_shop_unsel.png'),
    selectImage: require('@/assets/images/tab_icon_shop_sel.png'),
    testID: 'STORE_TAB_BUTTON',
    withoutBar: true,
  },
  {
    name: 'MyStack',
    route: 'My',
    label: () => translate('MY'),
    image: require('@/assets/images/tab_icon_my_nor.png'),
    testID: 'MY_TAB_BUTTON',
    event: 'Mine',
  },
]

/** A tab's own stack with a single route, which gives the tab a header. */
function stackOf({ name: tab, withoutBar }: Tab, route: string) {
  // Created outside `TabStack`: a navigator made during rendering would be a new component type
  // each time, and React would mount the stack anew and lose its state.
  const { Navigator, Screen } = createStackNavigator()
  return function TabStack() {
    return (
      // The tab bar already keeps clear of the phone's navigation bar.
      <Navigator
        screenOptions={{
          title: '',
          cardStyle: withoutBar ? { backgroundColor: '#fff' } : { paddingBottom: 0 },
        }}
      >
        <Screen
          name={route}
          getComponent={() => screenOf(tab)}
          options={(context) => pageHeader(tabs[tab], screenOf(tab), context as HeaderContext)}
        />
      </Navigator>
    )
  }
}

const { Navigator, Screen } = createBottomTabNavigator()
/**
 * Holds only the tabs with a `route`, here `StoreStack` and `MyStack`. For the others the lookup
 * gives undefined, and `screenOf` supplies the page directly.
 */
const stacks = Object.fromEntries(
  tabList.flatMap((tab) => (tab.route ? [[tab.name, stackOf(tab, tab.route)]] : [])),
)

export default function MainTabs() {
  const backgroundColor = DynamicColors.navBarColor.useDynamicValue()
  const borderTopColor = DynamicColors.borderBottomColor.useDynamicValue()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  const { bottom } = useSafeAreaInsets()
  // Shared by the placeholder and the real bar, so that the page above keeps its height when one
  // replaces the other.
  const barStyle = { backgroundColor, height: TAB_BAR_HEIGHT + bottom }
  return (
    <Navigator
      tabBar={(props) => (
        <AfterFrame placeholder={<View style={barStyle} />}>
          <BottomTabBar {...props} />
        </AfterFrame>
      )}
      UNSTABLE_router={withPageLoading as never}
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: tint,
        tabBarInactiveTintColor: grey,
        tabBarLabelPosition: 'below-icon',
        tabBarLabelStyle: { fontSize: Platform.OS === 'android' ? 11 : 13, lineHeight: 18 },
        tabBarStyle: { ...barStyle, borderTopColor },
      }}
    >
      {tabList.map((tab) => (
        <Screen
          key={tab.name}
          name={tab.name}
          getComponent={() => stacks[tab.name] ?? screenOf(tab.name)}
          listeners={{
            // Also runs when the tab is already open, so the count is of presses, not of switches.
            // Nothing waits for the statistics, and the switch goes on meanwhile.
            tabPress: () => {
              if (!tab.event) return
              void StatisticsUtil.postCalculateEvent({ id: 'TabbarClickCount', extra: { type: tab.event } })
            },
          }}
          options={{
            tabBarLabel: tab.label(),
            tabBarButtonTestID: tab.testID,
            tabBarAccessibilityLabel: tab.label(),
            ...(tab.withoutBar && { tabBarStyle: { display: 'none' } }),
            tabBarIcon: ({ focused }) => (
              <TabIcon
                image={tab.image}
                selectImage={tab.selectImage ?? tab.image}
                size={tab.size}
                focused={focused}
              />
            ),
          }}
        />
      ))}
    </Navigator>
  )
}

// `withErrorBoundary` reads this: if the tabs themselves fail, the error page doesn't offer to go
// back, even when the navigator could.
MainTabs.pageCanGoBack = () => false
