/*
 * Shows the app's logo, name and version above a column of rows that open the terms, check for an
 * update or lead to contacts. Rows for the filing, customer service, company description and
 * rating appear only when the configuration supplies their data. The logo hides two switches: a
 * series of quick taps toggles developer mode, which is kept in `keyValue`, and a ten-second hold
 * toggles the test servers through `appState`. Both modes show as a short line under the version.
 * As an observer, the page renders again when the store values it reads change.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Image, Pressable, View } from 'react-native'
import { titleAtLeft } from '@/components/buttons/headerLayout'
import type { DrawingName } from '@/components/icons/drawings'
import { appLogo } from '@/components/pictures/appLogo'
import { Drawing } from '@/components/pictures/SvgIcon'
import { Card, CardPage, Row, type RowProps } from '@/components/rows/Card'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'
import { testID } from '@/config/utils/testID'
import { appLife } from '@/platform/appLife'
import { keyValue } from '@/platform/keyValue'
import { isIPhone } from '@/platform/phoneSystem'
import type { ScreenProps } from '@/screens/screenProps'
import { openLink } from '@/services/openLink'
import { phoneCountry } from '@/services/regions'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { logout } from '@/stores/session'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { UpdateRow } from './UpdateRow'
import { useTapSeries } from './useTapSeries'

const FILING_AUTHORITY = 'https://beian.miit.gov.cn/'
/**
 * Taps that are only counted: with 10, the eleventh quick tap toggles developer mode.
 */
const TAPS = 10
const HOLD_TIME = 10_000

/** Developer mode: the app keeps a log and can show it, for developers and support. */
function useDeveloperMode() {
  // Starts as off and is corrected once the stored value has been read; anything but the text
  // 'true', a missing entry included, counts as off.
  const [isOn, setOn] = useState(false)
  useEffect(() => {
    void keyValue.getItem('devMode').then((stored) => setOn(stored === 'true'))
  }, [])
  // Works from the `isOn` of the current render: from off, it sets the state to true, calls
  // `initLog(true)` if there is one, and stores the text 'true', which the effect above looks for
  // at the next mount.
  const toggle = () => {
    setOn(!isOn)
    globals.initLog?.(!isOn)
    void keyValue.setItem('devMode', `${!isOn}`)
    Toast.success(
      translate(isOn ? '已经关闭开发者模式。' : '启动开发者模式，三指下滑查看日志。可能会有卡顿。'),
    )
  }
  // `as const` makes this a fixed pair, so the caller's destructuring gets a boolean and a
  // function, not a union for both.
  return [isOn, toggle] as const
}

const Line = (props: RowProps) => (
  <Card>
    <Row {...props} />
  </Card>
)

/** The app's version, update check, terms and contact. */
const About = observer(function About({ navigation }: ScreenProps) {
  const { appState, upgrade } = useStore()
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const [isDeveloper, toggleDeveloper] = useDeveloperMode()
  const { aboutUs, app, internetContentProvider: filing } = getTemplateConfig()
  const phone = aboutUs.customerServiceNumber
  const icon = (name: DrawingName) => <Drawing name={name} width={24} height={24} fill={tint} />

  // Only switching on logs out; switching off just changes the mode and shows the message.
  function toggleTestServers() {
    const isOn = !appState.isQAMode
    Toast.info(translate(isOn ? 'QA Mode Is Running' : 'QA Mode Is Close'))
    // Logs out of the present servers first, or they go on sending notifications to this phone.
    if (isOn) void logout()
    appState.setQAMode(isOn)
  }

  // `useTapSeries` is a hook called inside the JSX. That works because the logo is rendered on
  // every pass; under a condition, the order of hooks would change. The filing row also needs a
  // phone country of 'CN', and the rating row an iPhone.
  return (
    <CardPage>
      <View style={styles.app}>
        <Pressable
          {...testID('LOGO')}
          accessibilityRole="image"
          accessibilityLabel={app.name}
          delayLongPress={HOLD_TIME}
          onLongPress={toggleTestServers}
          onPress={useTapSeries(TAPS, toggleDeveloper)}
        >
          <Image source={appLogo()} resizeMode="contain" style={styles.logo} />
        </Pressable>
        <FontText style={styles.name}>{app.name}</FontText>
        <FontText style={styles.version}>
          {translate('APP_VERSION', { version: upgrade.currentVersion })}
        </FontText>
        {isDeveloper && <FontText style={styles.version}>Debug</FontText>}
        {appState.isQAMode && <FontText style={styles.version}>QA</FontText>}
      </View>
      <Line
        {...testID('USER_LICENSE')}
        icon={icon('SettingsAgreement')}
        label={translate('USER_LICENSE')}
        onPress={() => navigation.navigate('UserLicense')}
      />
      <Line
        {...testID('PRIVACY_LICENSE')}
        icon={icon('SettingsPrivacy')}
        label={translate('PRIVACY_LICENSE')}
        onPress={() => navigation.navigate('PrivacyLicense')}
      />
      <Card>
        <UpdateRow icon={icon('SettingsUpdate')} />
      </Card>
      {!!filing && phoneCountry() === 'CN' && (
        <Line
          icon={icon('SettingsRegistered')}
          label={translate('APP_INTERT_PROVIDER')}
          note={filing}
          onPress={() => appLife.openLink(FILING_AUTHORITY)}
        />
      )}
      {!!phone && (
        <Line
          icon={icon('AppPofilePhone')}
          label={translate('CONTACT_CUSTOMERSERVICE')}
          value={phone}
          onPress={() => appLife.openLink(`tel:${phone}`)}
        />
      )}
      {aboutUs.content.length > 0 && (
        <Line
          {...testID('ABOUT_US')}
          icon={icon('SettingsAbout')}
          label={translate('ABOUT_US')}
          onPress={() => navigation.navigate('AboutUs')}
        />
      )}
      {isIPhone() && !!app.appleID && (
        <Line
          {...testID('GIVE_US_A_SCORE')}
          icon={icon('SettingsRating')}
          label={translate('GIVE_US_A_SCORE')}
          onPress={() => void openLink('appStore')}
        />
      )}
      {aboutUs.copyRight && <FontText style={styles.footer}>{translate('ABOUT_US_COPY_RIGHT')}</FontText>}
    </CardPage>
  )
})

/**
 * `Object.assign` puts the header options on the component itself and returns that same component,
 * so the options travel with the default export.
 */
export default Object.assign(About, {
  navigationOptions: titleAtLeft,
})

const sheet = QStyleSheet.create({
  app: { alignItems: 'center', paddingVertical: 16 },
  logo: { width: 96, height: 96, borderRadius: 20 },
  name: {
    marginTop: 12,
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    color: DynamicColors.titleTextColor,
  },
  version: { marginTop: 2, fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  footer: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
