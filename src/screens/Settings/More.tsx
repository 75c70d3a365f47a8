/*
 * Renders the settings for the whole app as cards: language, calendar permission, AI assistant
 * and, where the configuration supports them, voice platforms and dark mode. Some cards open a
 * page of their own, others act in place. The calendar card relies on useCalendarPermission, which
 * keeps the last known permission together with the request for it. The other values come from the
 * stores and ThemeManager, read while the observer component renders.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { titleAtLeft } from '@/components/buttons/headerLayout'
import { useForeground } from '@/components/hooks/useForeground'
import { useTask } from '@/components/hooks/useTask'
import { SettingCard, SettingPill } from '@/components/rows/SettingCard'
import { SpringSwitch } from '@/components/rows/SpringSwitch'
import { languageName } from '@/config/i18n/locales'
import { translate } from '@/config/i18n/translate'
import { getSupportDrakMode, getSupportVoicePlatform } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { openAppSettings } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { checkCalendarPermission, requestCalendarPermission } from '@/services/vaccines/vaccineCalendar'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { ThemeManager } from '@/theme/ThemeManager'

/** Whether the app may use the phone's calendar; checked again on return from the phone's settings. */
function useCalendarPermission() {
  // Starts as not granted, so the card offers the enable button until the first check has
  // answered.
  const [isGranted, setGranted] = useState(false)
  // Only 'authorized' counts as granted; another status or a failed check shows the permission as
  // off. Both outcomes are handled here, so callers can ignore the promise.
  const check = () =>
    checkCalendarPermission().then(
      (status) => setGranted(status === 'authorized'),
      () => setGranted(false),
    )
  // `void` keeps the promise from being returned, as React takes what an effect returns for its
  // cleanup function.
  useEffect(() => void check(), [])
  // Opening the phone's settings gives no answer about what the user did there, so the permission
  // is read again on return.
  useForeground(check)
  // Asks for the permission; after a refusal a toast explains it and the phone's settings open,
  // where it can still be granted. A request that throws counts as a refusal.
  const [ask] = useTask(async () => {
    const isAllowed = await requestCalendarPermission().catch(() => false)
    // Set before the early return, so the card follows either outcome.
    setGranted(isAllowed)
    if (isAllowed) return
    Toast.info(translate('MORE_SETTINGS_CALENDAR_PERMISSION_DENIED'))
    openAppSettings()
  })
  // `as const` makes this a tuple. Without it TypeScript would infer an array whose entries may
  // each be the boolean or the function, and the caller couldn't use them as they are.
  return [isGranted, ask] as const
}

/** Settings for the whole app. */
const More = observer(function More({ navigation }: ScreenProps) {
  const { language, appState } = useStore()
  const styles = sheet.useDynamicStyle()
  const [isGranted, askForCalendar] = useCalendarPermission()

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <SettingCard
        section={translate('MORE_SETTINGS_SECTION_LANGUAGE')}
        icon={
          <View style={styles.letters}>
            <FontText style={styles.letter}>文</FontText>
            <FontText style={styles.letterBelow}>/A</FontText>
          </View>
        }
        title={translate('MORE_SETTINGS_CURRENT_LANGUAGE')}
        note={languageName(language.key)}
        testId="LANGUAGE"
        onPress={() => navigation.navigate('SelectLanguage')}
      >
        <SettingPill text={translate('MORE_SETTINGS_CHANGE')} />
      </SettingCard>

      <SettingCard
        section={translate('MORE_SETTINGS_SECTION_CALENDAR')}
        icon="SettingsCalendar"
        title={translate('MORE_SETTINGS_CALENDAR_PERMISSION')}
        note={translate(
          isGranted ? 'MORE_SETTINGS_CALENDAR_PERMISSION_ON' : 'MORE_SETTINGS_CALENDAR_PERMISSION_OFF',
        )}
      >
        {isGranted ? (
          <FontText style={styles.granted}>{translate('MORE_SETTINGS_CALENDAR_AUTHORIZED')}</FontText>
        ) : (
          <SettingPill
            testId="CALENDAR_ENABLE"
            text={translate('MORE_SETTINGS_CALENDAR_ENABLE')}
            onPress={askForCalendar}
          />
        )}
      </SettingCard>

      <SettingCard
        section={translate('MORE_SETTINGS_SECTION_AI_ASSISTANT')}
        icon="SettingsAssistant"
        title={translate('MORE_SETTINGS_AI_ASSISTANT')}
        note={translate('MORE_SETTINGS_AI_ASSISTANT_DESC')}
      >
        <SpringSwitch
          {...testID('AI_ASSISTANT')}
          accessibilityLabel={translate('MORE_SETTINGS_AI_ASSISTANT')}
          activeColor={TINT_COLOR}
          value={appState.aiAssistantEnabled}
          onValueChange={appState.setAIAssistantEnabled}
        />
      </SettingCard>

      {getSupportVoicePlatform() && (
        <SettingCard
          icon="SettingsVoice"
          title={translate('THIRD_PARTY_PLATFORM')}
          testId="VOICE_PLATFORM"
          onPress={() => navigation.navigate('VoicePlatformList')}
        />
      )}
      {getSupportDrakMode() && (
        <SettingCard
          icon="SettingsTheme"
          title={translate('DEEP_MODE')}
          note={translate(
            ThemeManager.isFollowSystem
              ? 'FOLLOW_SYSTEM'
              : ThemeManager.isDarkMode
                ? 'DEEP_MODE'
                : 'NORMAL_MODE',
          )}
          testId="DEEP_MODE"
          onPress={() => navigation.navigate('DarkModeSetting')}
        />
      )}
    </ScrollView>
  )
})

/**
 * Object.assign returns the same component with the header options attached, and its result type
 * includes them.
 */
export default Object.assign(More, {
  navigationOptions: titleAtLeft,
})

/**
 * Declared below the component that uses it, which works because `sheet` is read only when More
 * renders, after the module has run. In the language icon, the extra 6 of top padding sets "/A"
 * lower than the character beside it.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.aboutListScreenBackground },
  content: { padding: 16, paddingBottom: 40, gap: spacing.gap },
  letters: { flexDirection: 'row', alignItems: 'center' },
  letter: { fontSize: 18, lineHeight: 24, fontWeight: 'bold', color: DynamicColors.aboutNavAccentColor },
  letterBelow: {
    fontSize: 12,
    lineHeight: 24,
    paddingTop: 6,
    fontWeight: 'bold',
    color: DynamicColors.aboutNavAccentColor,
  },
  granted: {
    flexShrink: 0,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: DynamicColors.aboutNavAccentColor,
  },
})
