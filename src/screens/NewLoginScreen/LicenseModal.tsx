/*
 * Shows a consent window and keeps the user's agreement in key-value storage. Other code opens it
 * through the handle `globals.LicenseModal`: `checkLicense` goes by the stored consent,
 * `checkNewLicense` by the server's answer for a logged-in user. Agreeing stores the consent,
 * hides the window, emits `firstAgreeLicenseEvent` and, with a log-in, confirms to the server, in
 * that order. Refusing tries to close the app, while opening a document or browsing only hides the
 * window and stores nothing.
 */
import { observer } from 'mobx-react'
import { useContext, useEffect, useState } from 'react'
import { Image, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { QButton } from '@/components/buttons/QButton'
import { useTask } from '@/components/hooks/useTask'
import { QModal } from '@/components/layers/QModal'
import { appEvents } from '@/config/events'
import { globals, isLoggedIn } from '@/config/globals'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getAppName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { useHandle } from '@/containers/useHandle'
import { appLife } from '@/platform/appLife'
import { keyValue } from '@/platform/keyValue'
import { CONSENT_KEY, haveAgreeFirstTimeLicense } from '@/services/account/consent'
import { debugLog } from '@/services/debugLog'
import { isPanelOpen } from '@/services/device/openPanels'
import type { RouteName } from '@/services/navigation'
import { navigation } from '@/services/navigation'
import { checkNewLicense, confirmLicense } from '@/services/rest/platform'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { dialogTextColour, linkColour, onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

/** Asks for consent to the terms. Start-up waits for it, and new terms bring it up again. */
export const LicenseModal = observer(function LicenseModal() {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  const { width } = useWindowDimensions()
  // Read from the context itself because `useSafeAreaInsets` throws where no provider stands
  // above. Here the value is then null, and both insets count as 0.
  const bars = useContext(SafeAreaInsetsContext)
  // What the checks and buttons ask for. An open panel still keeps the window hidden while this is
  // true.
  const [visible, setVisible] = useState(false)
  // Set when the user declines and `appLife.exit()` answers false because the app can't close
  // itself. The window then stays and shows the line that consent is needed.
  const [refused, setRefused] = useState(false)
  // Runs after opening as well as after hiding, so a window that comes back doesn't still show the
  // refusal from last time.
  useEffect(() => setRefused(false), [visible])

  useHandle('LicenseModal', () => ({
    // Sets the window both ways, shown without a stored consent and hidden with one, so it can be
    // called again at any time.
    async checkLicense() {
      const { haveUse } = await haveAgreeFirstTimeLicense()
      debugLog.log('checkLicense init', haveUse)
      setVisible(!haveUse)
    },
    async checkNewLicense() {
      const { haveUse } = await haveAgreeFirstTimeLicense()
      // Without the first consent `checkLicense` is the one that opens the window, and without a
      // log-in there is no account to sign for. In both cases no request is sent.
      if (!haveUse || !isLoggedIn()) return
      const { success, data } = await checkNewLicense({ language: language.key })
      // Can open the window but doesn't close it: after a failed request, or an answer without
      // `need_to_sign`, it stays as it was.
      if (success && data?.need_to_sign) setVisible(true)
    },
  }))

  // Only a strict false from the network check stops the task. With no `NetworkModal` registered
  // the optional call gives undefined, and the consent goes through.
  const [agree] = useTask(async () => {
    try {
      // Without a network no consent is stored; `checkNetwork` tells the user.
      if ((await globals.NetworkModal?.checkNetwork()) === false) return
      // Has to succeed before the rest: if storing throws, the window stays open, the event isn't
      // emitted and the user gets the message in the catch block.
      await keyValue.setItem(CONSENT_KEY, '1')
      setVisible(false)
      appEvents.emit('firstAgreeLicenseEvent')
      // Not awaited, as the consent is already stored on the device and the window is closed; the
      // user doesn't wait for the server.
      if (isLoggedIn()) void confirmLicense({ language: language.key })
    } catch (error) {
      console.warn('The consent could not be stored.', error)
      Toast.error(translate('PHONE_IS_FULL'))
    }
  })

  /** Opens one of the documents. The window hides meanwhile and comes back with the page beneath. */
  const read = (route: RouteName) => {
    navigation.navigate(route)
    setVisible(false)
  }
  // Leaves without an answer. As nothing is stored, the next `checkLicense` finds no consent and
  // shows the window again. The button for it is there only without a log-in.
  const browse = () => {
    setVisible(false)
    navigation.reset({ name: 'Main' })
  }

  // Gives text to be nested in the sentence, so that the link wraps with the words around it.
  // `key` serves as test ID and as the name put into the title.
  const link = (key: TextKey, route: RouteName) => (
    <FontText accessibilityRole="link" {...testID(key)} style={styles.link} onPress={() => read(route)}>
      {translate('DOCUMENT_TITLE', { title: translate(key) })}
    </FontText>
  )
  // A fifth of the width, which stops growing at 440: a window 390 wide gives a circle of 78, one
  // 800 wide gives 88 instead of 160. The card has its own limit, 85 % of the width up to 400.
  const circle = Math.min(width, 440) * 0.2
  return (
    <QModal visible={visible && !isPanelOpen()} level={10} transparent animationType="fade">
      <View
        style={[
          styles.screen,
          { paddingTop: (bars?.top ?? 0) + 16, paddingBottom: (bars?.bottom ?? 0) + 16 },
        ]}
      >
        <View style={[styles.card, { width: Math.min(width * 0.85, 400) }]}>
          <View style={styles.header}>
            <View style={[styles.circle, { width: circle, height: circle, borderRadius: circle / 2 }]}>
              <Image
                source={require('@/assets/images/login/login_icon_tips.png')}
                style={{ width: circle * 0.7, height: circle * 0.7 }}
              />
            </View>
            <FontText
              accessibilityRole="header"
              fontFamily="SHB"
              {...testID('LICENSE_TITLE')}
              style={styles.title}
            >
              {translate('LICENSE_TITLE')}
            </FontText>
          </View>
          <ScrollView style={styles.body} contentContainerStyle={styles.texts}>
            <FontText style={styles.text}>
              {translate('LICENSE_TEXT1', { appName: getAppName(language.key) })}
              {link('PRIVATE_DEAL', 'PrivacyLicense')}
              {translate('AND')}
              {link('USER_LICENSE', 'UserLicense')}
              {translate('LICENSE_TEXT2')}
            </FontText>
            <FontText style={styles.text}>{translate('LICENSE_BOTTOM')}</FontText>
          </ScrollView>
          {refused && (
            <FontText accessibilityRole="alert" style={styles.needed}>
              {translate('CONSENT_NEEDED')}
            </FontText>
          )}
          <View style={styles.buttons}>
            <QButton
              testId="DON_IT_AGREE"
              text={translate('DON_IT_AGREE')}
              style={[styles.button, styles.decline]}
              textStyle={styles.declineText}
              onPress={() => setRefused(!appLife.exit())}
            />
            <QButton
              testId="AGREED"
              text={translate('AGREED')}
              style={[styles.button, styles.agree]}
              onPress={agree}
            />
          </View>
        </View>
        {!isLoggedIn() && (
          <FontText accessibilityRole="button" style={styles.browse} onPress={browse}>
            浏览产品功能
          </FontText>
        )}
      </View>
    </QModal>
  )
})

/**
 * The outer lower corners of the two buttons repeat the card's radius of 22, so change them
 * together. `flexShrink` on `card` and `body` lets the texts scroll in a low window while the
 * buttons keep their height.
 */
const sheet = QStyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.8)' },
  card: {
    flexShrink: 1,
    borderRadius: 22,
    backgroundColor: DynamicColors.cardBackgroundColor,
    overflow: 'hidden',
  },
  header: { alignItems: 'center', paddingTop: 28, paddingBottom: 16 },
  circle: {
    marginBottom: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.tintColor,
  },
  title: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
  body: {
    maxHeight: 300,
    flexShrink: 1,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: new QDynamicValue('#eee', DynamicColors.borderBottomColor.dark),
  },
  texts: { padding: 20, gap: 20 },
  text: { fontSize: 15, lineHeight: 24, color: dialogTextColour },
  link: { color: linkColour },
  needed: {
    paddingHorizontal: 20,
    paddingBottom: 16,
    fontSize: 14,
    lineHeight: 20,
    color: DynamicColors.deleteButton,
  },
  buttons: { flexDirection: 'row' },
  button: { flex: 1, height: 56, marginHorizontal: 0, borderRadius: 0 },
  decline: { backgroundColor: new QDynamicValue('#ecebec', onCardColour.dark), borderBottomLeftRadius: 22 },
  declineText: { color: dialogTextColour },
  agree: { borderBottomRightRadius: 22 },
  browse: { marginTop: 25, fontSize: 15, lineHeight: 20, color: '#888888' },
})
