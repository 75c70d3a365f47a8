/*
 * Shows the voice platform that the store holds in `auth`, with a switch to link or unlink it.
 * Switching on asks for a code for the user's region, switching off asks the user first and then
 * cancels the link. Both tasks use the server's answer only to report a refusal; the switch and
 * the code are drawn from `auth`, so they change when the store does. With a code present, a
 * button copies it and tries to open the platform's app.
 */
import { setStringAsync } from 'expo-clipboard'
import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { View } from 'react-native'
import { ButtonLabel } from '@/components/buttons/ButtonLabel'
import { QButton } from '@/components/buttons/QButton'
import { TextButton } from '@/components/buttons/TextButton'
import { FormNote } from '@/components/forms/FormNote'
import { useTask } from '@/components/hooks/useTask'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate, translateIfKey } from '@/config/i18n/translate'
import { getAppName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { canBeOpened, openApp } from '@/platform/otherApp'
import type { ScreenProps } from '@/screens/screenProps'
import { ServiceManager } from '@/services/serviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import type { VoicePlatformEntry } from '@/stores/VoicePlatformStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** The servers' region for the user's country, by its first letter. */
const currentArea = async () => (await ServiceManager.getServiceKey())[0].toUpperCase()

/**
 * The code is copied before anything else, so it is on the clipboard even if the app can't be
 * opened. Without a usable scheme the user is told to go to the platform by hand.
 */
async function copyAndOpen({ authCode = '', scheme, name = '' }: Partial<VoicePlatformEntry>) {
  await setStringAsync(authCode)
  if (!scheme || !canBeOpened(scheme)) return Toast.success(translate('COPY_SUCCESS_PLEASE_GO_TO', { name }))
  // An app that fails to open is reported as not installed, with the platform's name after the
  // text.
  if (!(await openApp(scheme))) Toast.info(translate('UNINSTALL') + name)
}

/** Links a voice platform with the user's appliances, by a code to be entered there, or unlinks it. */
const AuthVoicePlatform = observer(function AuthVoicePlatform({
  navigation,
}: ScreenProps<{ title: string }>) {
  const { voicePlatform, appState, language } = useStore()
  const styles = sheet.useDynamicStyle()
  const { auth } = voicePlatform
  // The defaults cover an entry without these fields. 0 is the number of no platform in
  // `PLATFORMS`.
  const { name = '', authCode, typeNum = 0 } = auth
  const skillName = translateIfKey(auth.skillName ?? '')
  const texts = { authName: name, skillName, appName: getAppName(language.key) }
  // The header reads its title from the route's parameters, so the name is copied there and again
  // when it changes.
  useEffect(() => navigation.setParams({ title: name }), [name])

  const [turnOn] = useTask(async () => {
    // Region and code are requested in one chain, so the loading message covers both steps. A
    // service key that starts with "e", for example, gives the area "E".
    const asking = currentArea().then((area) => voicePlatform.getAuthCode({ area, type: typeNum }))
    // The statistics aren't awaited and don't delay the code.
    void StatisticsUtil.postCalculateEvent({
      id: 'ThirdVoicePlatformCount',
      extra: { type: auth.statisticsType },
    })
    const answer = await whileLoading(asking, translate('LOADING'))
    if (!answer.success) showRefusal(answer, 'AUTH_FAILD')
  })
  const [turnOff] = useTask(async () => {
    const question = { title: translate('TIPS_2'), text: translate('COLSE_AUTH_TIP', texts) }
    // Declining sends nothing. `isOn` still comes from the store, so the switch keeps its value.
    if (!(await appState.ask(question))) return
    const answer = await whileLoading(voicePlatform.cancelAuth(typeNum), translate('LOADING'))
    if (!answer.success) showRefusal(answer, 'UNAUTH_FAILD')
  })

  // Either sign is enough: an entry with `open` set but no code shows the switch on without the
  // code block, and one that has a code counts as on even while `open` is false.
  const isOn = !!auth.open || !!authCode
  // Decides only the button's text. `copyAndOpen` repeats the check when the button is pressed.
  const canOpen = auth.scheme && canBeOpened(auth.scheme)
  return (
    <CardPage>
      <Card>
        <Row label={translate('SMART_HOME_SKILL') + (authCode ? `：${skillName}` : '')}>
          <ThemedSwitch
            {...testID(`SKILL_STATE_${isOn ? 'ON' : 'OFF'}`)}
            value={isOn}
            onValueChange={(on) => void (on ? turnOn() : turnOff())}
          />
        </Row>
        {!!authCode && (
          <View style={styles.code}>
            <FontText
              {...testID('AUTH_CODE')}
              accessibilityLabel={authCode}
              selectable
              style={styles.letters}
            >
              {authCode}
            </FontText>
            <QButton
              testId="COPY_BUTTON"
              style={styles.button}
              text={
                <ButtonLabel
                  icon="AppIntergationCopy"
                  text={translate(canOpen ? 'COPY_AND_OPEN' : 'COPY', texts)}
                />
              }
              onPress={() => void copyAndOpen(auth)}
            />
          </View>
        )}
      </Card>
      <FormNote text={translate(authCode ? 'AUTH_OPEN_TIP' : 'AUTH_CLOSE_TIP', texts)} />
      <TextButton
        {...testID('HOW_TO_AUTH')}
        style={styles.help}
        onPress={() => navigation.navigate('VoicePlatformHelp')}
      >
        <FontText style={styles.link}>{translate('HOW_TO_AUTH', texts)}</FontText>
      </TextButton>
    </CardPage>
  )
})

/**
 * The options are attached to the component itself, and the title is empty until the effect has
 * set the parameter.
 */
export default Object.assign(AuthVoicePlatform, {
  navigationOptions: ({ route }: ScreenProps<{ title: string }>) => ({ title: route.params?.title ?? '' }),
})

/**
 * `height: 'auto'` with a minimum of 44 lets the copy button grow when its label, which contains
 * names, needs more than one line.
 */
const sheet = QStyleSheet.create({
  code: { alignItems: 'center', gap: 16, paddingHorizontal: 18, paddingVertical: 20 },
  letters: { fontSize: 32, lineHeight: 42, letterSpacing: 2, color: DynamicColors.tintColor },
  button: {
    alignSelf: 'stretch',
    marginHorizontal: 0,
    height: 'auto',
    minHeight: 44,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  help: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  link: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.tintColor },
})
