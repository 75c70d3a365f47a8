/*
 * Keeps a queue of due pop-ups and shows its first entry while the home is in focus. Calling check
 * starts three independent checks, and each positive answer joins the end of the queue. Closing a
 * pop-up removes it, which brings up the next one. The queue lives in the hook's state, so the
 * caller has to render the returned popups element as well as call check.
 */
import { useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useState } from 'react'
import { ScrollView, useWindowDimensions } from 'react-native'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { translate } from '@/config/i18n/translate'
import { keyValue } from '@/platform/keyValue'
import { navigation } from '@/services/navigation'
import type { AnnouncementPopup } from '@/services/rest/announcement'
import { FontText } from '@/theme/FontText'
import { tavemiTheme } from '@/theme/palettes'
import { AnnualReportEntryPopup } from './AnnualReportEntryPopup'
import { NoticeDialog, NoticeText } from './NoticeDialog'
import {
  AnnouncementPopupManager,
  SYSTEM_UPGRADE_POPUP_DISMISS_KEY,
  shouldShowAnnualReportPopup,
  shouldShowSystemUpgradePopup,
} from './popupRules'

/**
 * Two fixed pop-ups are plain strings, while an announcement is the object with its text, so
 * typeof is enough to tell them apart.
 */
type Popup = 'report' | 'upgrade' | AnnouncementPopup

/** The home's pop-ups, shown one at a time. `check` finds out which are due (popupRules.ts). */
export function useHomePopups() {
  const [due, setDue] = useState<Popup[]>([])
  // Uses nothing but the state setter, so it keeps its identity across renders and can be a
  // dependency of an effect.
  const check = useCallback(() => {
    // Ignores false and undefined. A pop-up already waiting isn't added twice: with "report" in
    // the queue, a second "report" returns the same array and changes nothing.
    const show = (popup?: Popup | false) =>
      popup && setDue((others) => (others.includes(popup) ? others : [...others, popup]))
    // None of the checks waits for another, so the order of the queue is the order of the answers.
    void shouldShowAnnualReportPopup().then((isDue) => show(isDue && 'report'))
    void shouldShowSystemUpgradePopup().then((isDue) => show(isDue && 'upgrade'))
    void AnnouncementPopupManager.check().then(show)
  }, [])
  // With undefined, as when nothing is shown, no entry matches and the queue keeps its contents.
  const drop = (shown?: Popup) => setDue((all) => all.filter((popup) => popup !== shown))
  return { check, popups: <HomePopups next={due[0]} drop={drop} /> }
}

/** A pop-up that is due while another page covers the home waits until the home is in front again. */
function HomePopups({ next, drop }: { next?: Popup; drop: (popup?: Popup) => void }) {
  const shown = useIsFocused() ? next : undefined
  const close = () => drop(shown)
  const announcement = typeof shown === 'object' ? shown : undefined
  return (
    <>
      <AnnualReportEntryPopup
        visible={shown === 'report'}
        onClose={close}
        onPress={() => {
          // Removed before leaving, or the report would be offered again on the return to the
          // home.
          close()
          navigation.navigate('AnnualReport')
        }}
      />
      <SystemUpgradePopup visible={shown === 'upgrade'} onClose={close} />
      <NoticePopup
        data={announcement}
        onClose={async (forGood) => {
          // The dismissal is stored first. A storage error ends as undefined inside markDismissed,
          // so the dialog closes in that case too.
          if (forGood && announcement) await AnnouncementPopupManager.markDismissed(announcement.id)
          close()
        }}
      />
    </>
  )
}

const SystemUpgradePopup = observer(function SystemUpgradePopup(props: {
  visible: boolean
  onClose: () => void
}) {
  const close = async (forGood: boolean) => {
    // A failed write is swallowed so that the notice can still be closed; it may then be shown
    // again at a later check.
    if (forGood) await keyValue.setItem(SYSTEM_UPGRADE_POPUP_DISMISS_KEY, 'true').catch(() => {})
    props.onClose()
  }
  return (
    <NoticeDialog visible={props.visible} title={translate('系统升级公告')} onClose={close}>
      <NoticeText>
        {translate('亲爱的用户，您好～')}
        {'\n\n'}
        {translate('为了给您和宝宝带来更稳定、更好的使用体验，我们将于')}
        <FontText style={{ color: tavemiTheme.ERROR_COLOR }}>{translate('6.25日凌晨4点-6点')}</FontText>
        {translate(
          '进行系统升级。升级期间，APP 会暂时出现部分功能用不了的情况，升级结束后自动恢复。给您带来不便真的很抱歉，感谢您的理解。',
        )}
      </NoticeText>
    </NoticeDialog>
  )
})

/** An announcement. It keeps its text while the dialog fades out. */
function NoticePopup(props: { data?: AnnouncementPopup; onClose: (forGood: boolean) => void }) {
  // The text gets at most 40% of the window's height, about 338 of 844 points, and scrolls beyond
  // that, so the checkbox and button below it stay reachable.
  const { height } = useWindowDimensions()
  const data = useLastDefined(props.data)
  if (!data) return null
  const { title, content, buttonText } = data
  return (
    <NoticeDialog visible={Boolean(props.data)} title={title} buttonText={buttonText} onClose={props.onClose}>
      <ScrollView bounces={false} style={{ maxHeight: height * 0.4 }}>
        <NoticeText>{content}</NoticeText>
      </ScrollView>
    </NoticeDialog>
  )
}
