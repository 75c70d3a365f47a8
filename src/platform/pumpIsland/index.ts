/*
 * Connects the app to the native window or live activity, and offers a notification for builds
 * where `module` is null. `prepare` has to run before `show`, which refers to the channel and the
 * category by their identifiers. The notification carries the pump's data, and `onPress` hands it
 * back.
 */
import { requireOptionalNativeModule } from 'expo'
import * as Notifications from 'expo-notifications'
import { DeviceEventEmitter, NativeEventEmitter, NativeModules, Platform } from 'react-native'
import type { PumpIsland, PumpNotificationData } from './types'

/**
 * One fixed identifier, so that `show` replaces the former notification and `dismiss` finds it.
 */
const ID = 'pump_island_session'
const CATEGORY = 'pump_island_power'
const CHANNEL = 'pump_island'
const BUTTON = 'power_toggle'

const isAndroid = Platform.OS === 'android'
/**
 * Looks among React Native's modules first, then among Expo's; null if neither has it.
 */
const module = NativeModules.PumpIsland ?? requireOptionalNativeModule('PumpIsland')
// On iPhones NativeEventEmitter throws without a module.
const events = isAndroid ? DeviceEventEmitter : module && new NativeEventEmitter(module)

export const pumpIsland: PumpIsland = {
  system: isAndroid ? 'android' : 'ios',
  module,
  on(event, listener) {
    const subscription = events?.addListener(event, listener)
    // Does nothing if there was no emitter to subscribe to.
    return () => subscription?.remove()
  },
  notification: {
    async prepare({ channel, button }) {
      // Without a handler, notifications that arrive while the app is open aren't shown. There is
      // one handler for the whole app, so this also decides about other notifications.
      Notifications.setNotificationHandler({
        handleNotification: async () => ({
          shouldShowBanner: true,
          shouldShowList: true,
          shouldPlaySound: false,
          shouldSetBadge: false,
        }),
      })
      // Only Android has channels. It keeps the importance with which a channel was first created,
      // so changing it here doesn't reach phones that already have the channel.
      if (isAndroid) {
        await Notifications.setNotificationChannelAsync(CHANNEL, {
          name: channel,
          importance: Notifications.AndroidImportance.HIGH,
          vibrationPattern: [0],
          lockscreenVisibility: Notifications.AndroidNotificationVisibility.PUBLIC,
        })
      }
      await Notifications.setNotificationCategoryAsync(CATEGORY, [
        { identifier: BUTTON, buttonTitle: button, options: { opensAppToForeground: true } },
      ])
    },
    async show({ title, body, data }) {
      await Notifications.scheduleNotificationAsync({
        identifier: ID,
        content: {
          title,
          body,
          data: { ...data },
          categoryIdentifier: CATEGORY,
          sticky: isAndroid,
          priority: Notifications.AndroidNotificationPriority.HIGH,
        },
        trigger: { channelId: CHANNEL },
      })
    },
    dismiss: () => Notifications.dismissNotificationAsync(ID),
    onPress(listener) {
      const subscription = Notifications.addNotificationResponseReceivedListener(
        ({ actionIdentifier, notification }) => {
          const { categoryIdentifier, data } = notification.request.content
          // A press on the notification itself has another action than the button, so the category
          // identifies it. A button press counts even without a category, and missing data becomes
          // an empty object.
          if (actionIdentifier === BUTTON || categoryIdentifier === CATEGORY)
            listener((data ?? {}) as PumpNotificationData)
        },
      )
      return () => subscription.remove()
    },
  },
}
