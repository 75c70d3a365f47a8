/*
 * Shows the QR code for joining a home. Depending on the configuration, a dialog first asks how
 * long the invitation shall last, or a code without a limit is requested at once. The invitation
 * hook creates and checks the codes, and calls back when somebody has joined, upon which the page
 * shows a toast and closes. The country is fetched separately and is part of the code's text, so
 * the code waits for both.
 */
import { useEffect, useState } from 'react'
import { Pressable, ScrollView, View } from 'react-native'
import { useLeave } from '@/components/hooks/useLeave'
import { DialogModal } from '@/components/layers/DialogModal'
import { LoadState } from '@/components/loading/LoadState'
import { QrCode } from '@/components/pictures/QrCode'
import { translate } from '@/config/i18n/translate'
import { getHomeShareConfigLimit } from '@/config/templateAccess'
import { wait } from '@/config/utils/wait'
import type { ScreenProps } from '@/screens/screenProps'
import { ServiceManager } from '@/services/serviceManager'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { useInvitation } from './useInvitation'

/**
 * In hours, 30 days of 24. It has a name because it is both an option and the preselected value.
 */
const MONTH = 720
/**
 * A function, so the labels are translated at each render and not once on import. The hours are
 * unique, as they serve as keys and mark the chosen option; 8760 is 365 times 24, and -1 stands
 * for no limit.
 */
const timeLimits = () => [
  { hours: 1, text: `1${translate('UNIT_HOUR')}` },
  { hours: 12, text: `12${translate('UNIT_HOUR')}` },
  { hours: 24, text: `1${translate('UNIT_DAY')}` },
  { hours: MONTH, text: `1${translate('UNIT_MONTH')}` },
  { hours: 8760, text: `1${translate('UNIT_YEAR')}` },
  { hours: -1, text: translate('FOREVER') },
]

/** Shows a QR code by which another person joins the home. */
export default function HomeShare({ route }: ScreenProps<{ id: number }>) {
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  // The wait leaves the toast and the code on screen for half a second before the page closes.
  const invitation = useInvitation(route.params?.id ?? 0, async () => {
    Toast.success(translate('ADD_MEMBER_SUCCESS'))
    await wait(500)
    leave()
  })
  // Undefined means that the answer is still awaited, which differs from an empty country code.
  const [country, setCountry] = useState<string>()
  // The configuration is read for the starting value only. Later the flag just follows the
  // dialog's buttons.
  const [isAsking, setAsking] = useState(Boolean(getHomeShareConfigLimit()))
  const [hours, setHours] = useState(MONTH)

  // The empty dependency list makes this run once on mount, so a redraw can't request another
  // code. If the dialog is open, the first code is left to its confirm button.
  useEffect(() => {
    void StatisticsUtil.postCalculateEvent({ id: 'AddMemberCount' })
    if (!isAsking) void invitation.createWithoutLimit()
    void ServiceManager.getCurrentCountry().then(({ countryCode }) => setCountry(countryCode))
  }, [])

  // Cancelling creates no code, so there is nothing to show and the page closes with the dialog.
  const cancel = () => {
    setAsking(false)
    leave()
  }
  // A ready invitation still counts as loading until the country is known, because the text would
  // otherwise end in the word "undefined". With the token "token" and the country CN it reads
  // homeShare:token?CN. A failure shows at once, whether or not the country has arrived.
  const state = invitation.state === 'ready' && country === undefined ? 'loading' : invitation.state
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={[styles.box, state !== 'ready' && styles.empty]}>
        {!isAsking && (
          <LoadState of={{ state, load: invitation.load }}>
            {/* Without a country the code is valid in all regions. */}
            <QrCode text={`homeShare:${invitation.token}${country && `?${country}`}`} size={200} />
          </LoadState>
        )}
      </View>
      <FontText style={styles.tip}>{translate('ADD_MEMBER_QRCODE_TIP')}</FontText>
      <FontText style={[styles.tip, styles.pale]}>{translate('QRCODE_VALIDITY')}</FontText>

      <DialogModal
        visible={isAsking}
        title={translate('AUTH_TIME')}
        content={
          <View style={styles.timeLimits}>
            {timeLimits().map((limit) => (
              <Pressable
                key={limit.hours}
                accessibilityRole="radio"
                aria-checked={limit.hours === hours}
                style={[styles.limit, limit.hours === hours && styles.chosen]}
                onPress={() => setHours(limit.hours)}
              >
                <FontText style={[styles.limitText, limit.hours === hours && styles.chosenText]}>
                  {limit.text}
                </FontText>
              </Pressable>
            ))}
          </View>
        }
        buttons={[
          { text: translate('CANCEL'), onClick: cancel },
          {
            text: translate('CONFIRM'),
            tone: 'main',
            // Closing the dialog also brings up the load state in the box, which then shows the
            // progress of the request and offers the retry.
            onClick: () => {
              setAsking(false)
              void invitation.createFor(hours)
            },
          },
        ]}
      />
    </ScrollView>
  )
}

/**
 * The box is white in every theme, since scanners need a light ground behind the dark modules.
 * While no code is shown, the empty entry follows it in the style array and replaces the white by
 * the card's colour.
 */
const sheet = QStyleSheet.create({
  page: { alignItems: 'center', paddingHorizontal: spacing.side, paddingTop: 48, paddingBottom: 40 },
  box: {
    width: 240,
    height: 240,
    marginBottom: 24,
    borderRadius: spacing.corner,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  empty: { borderWidth: 1, borderColor: '#ccc', backgroundColor: DynamicColors.cardBackgroundColor },
  tip: {
    marginTop: 4,
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  pale: { color: DynamicColors.subTitleTextColor },
  timeLimits: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  limit: {
    minHeight: 36,
    minWidth: 64,
    paddingHorizontal: 14,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.newCardBackgroundColor,
  },
  limitText: { fontSize: 14, lineHeight: 20, color: DynamicColors.titleTextColor },
  chosen: { backgroundColor: DynamicColors.tintColor },
  chosenText: { color: DynamicColors.normalBackgroundColor },
})
