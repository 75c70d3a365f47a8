/*
 * Edits the notification switch and the quiet hours, both of which live in the message store.
 * Loading fills the store, and as an observer the screen renders again when the values it reads
 * there change. The load state shows until the store reports the setting as loaded. Quiet hours
 * appear only while notifications are on, and their period only while quiet hours are on.
 * Switching quiet hours writes two flags in one update, so that they stay equal.
 */
import { observer } from 'mobx-react'
import { useRefocus } from '@/components/hooks/useRefocus'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formattingNum } from '@/config/utils/text'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { QuietHoursRow } from './QuietHoursRow'

/** Settings for notifications and quiet hours. */
const NotificationSet = observer(function NotificationSet() {
  const styles = sheet.useDynamicStyle()
  const { messages } = useStore()
  // The result of this load is used only for the load state and for reloading on refocus; the
  // values shown come from the store.
  const loading = useLoad(messages.getSetting)
  useRefocus(loading.load)

  // Fields may be missing, for example before the first load. The defaults then keep the switch
  // off and give the period zeros to format.
  const { doNotDisturb = false, ...setting } = messages.setting
  const { beginHour = 0, beginMinute = 0, endHour = 0, endMinute = 0 } = setting
  // Formats each part and joins them with a colon. `map` also passes the index as a second
  // argument, so `formattingNum` must not gain an optional second parameter.
  const time = (...parts: number[]) => parts.map(formattingNum).join(':')
  return (
    <CardPage>
      <Card>
        <Row label={translate('MESSAGE_NOTI')}>
          <ThemedSwitch
            {...testID('MESSAGE_NOTI')}
            value={messages.notifiSwitch}
            onValueChange={messages.changeNotifiSwitch}
          />
        </Row>
      </Card>
      {!messages.isSettingLoaded && <LoadState of={loading} />}
      {messages.notifiSwitch && (
        <>
          <Card title={translate('DO_NOT_DIATURB')}>
            <Row label={translate('DO_NOT_DIATURB_SWITCH')}>
              <ThemedSwitch
                {...testID('DO_NOT_DIATURB_SWITCH')}
                value={doNotDisturb}
                onValueChange={(on) => messages.updateSetting({ doNotDisturb: on, jgDoNotDisturb: on })}
              />
            </Row>
            {doNotDisturb && (
              <QuietHoursRow
                beginHour={beginHour}
                endHour={endHour}
                value={`${time(beginHour, beginMinute)}-${time(endHour, endMinute)}`}
                onChange={messages.updateSetting}
              />
            )}
          </Card>
          <FontText style={styles.hint}>{translate('DIATURB_TIPS')}</FontText>
        </>
      )}
    </CardPage>
  )
})

export default NotificationSet

const sheet = QStyleSheet.create({
  hint: {
    marginHorizontal: spacing.headingInset,
    fontSize: 12,
    lineHeight: 18,
    color: DynamicColors.subTitleTextColor,
  },
})
