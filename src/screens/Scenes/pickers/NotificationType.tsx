/*
 * Lists the ways to notify people that the configuration and the country allow, and acts on the
 * one tapped. A push notice needs no receivers, so it is written into the scene here after a
 * permission check, and the flow goes back to the editor. The other kinds go on to the contact
 * page, which writes the result itself. With no kind left, an empty state replaces the list.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getSupportNotice, supportEmergencyContact } from '@/config/templateAccess'
import { getTemplateConfig } from '@/config/templateConfig'
import type { ScreenProps } from '@/screens/screenProps'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { NOTIFICATION_TYPES } from '@/services/scenes/notificationTypes'
import { ServiceManager } from '@/services/serviceManager'
import { useStore } from '@/stores/context'
import { afterResult, placeOf, type TaskIndex } from '../flow'

/** Text messages and calls are offered in China only. */
function offeredKinds(countryCode: string) {
  // Outside China this list is empty, so a push notice is the only kind that can remain.
  const toContacts = countryCode === 'CN' ? (getSupportNotice() ?? []) : []
  // "NOTICE" depends on the push key alone and is skipped in the configured list, so it can't
  // appear twice. With a key, country "CN" and the entries NOTICE (on), A (on) and B (off), the
  // ids are NOTICE and A.
  const ids = [
    ...(getTemplateConfig().JPush?.key ? ['NOTICE'] : []),
    ...toContacts.flatMap(({ id, enable }) => (enable === true && id !== 'NOTICE' ? id : [])),
  ]
  // Ids without a match in `NOTIFICATION_TYPES` drop out, and the order of `ids` is kept.
  return ids.flatMap((id) => NOTIFICATION_TYPES.find((kind) => kind.id === id) ?? [])
}

/** Chooses how people are notified when the scene runs. */
export default function NotificationType({ navigation, route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { taskIndex = 'new' } = route.params ?? {}
  const { scenes, contact, homes } = useStore()
  // Until the country is known, and also if the request fails, the page behaves as outside China
  // and offers no text messages or calls.
  const [countryCode, setCountryCode] = useState('US')
  useEffect(() => {
    ServiceManager.getCurrentCountry().then(
      (country) => setCountryCode(country.countryCode),
      () => {},
    )
  }, [])
  useFocusEffect(
    useCallback(() => {
      // Runs on each focus, so the contacts are requested again when the user comes back to this
      // page.
      const { id } = homes.curHome
      if (id && supportEmergencyContact()) void contact.getContactList(id)
    }, [homes, contact]),
  )

  const [notify] = useTask(async () => {
    const { permission } = await PermissionUtil.hasPermission({ key: 'PUSH' })
    // The permission check can take a while. If the user has moved to another page by then,
    // nothing is added and no navigation happens.
    if (!permission || !navigation.isFocused()) return
    scenes.addResult({ type: 'NOTICE', notice: { noticeType: 'notice' } }, placeOf(taskIndex))
    afterResult(taskIndex)
  })
  const choose = ({ id }: (typeof NOTIFICATION_TYPES)[number]) => {
    if (id === 'NOTICE') return void notify()
    // The index must be the one in the full `NOTIFICATION_TYPES`, because the contact page looks
    // the kind up there; the position in the shorter list on screen could point to another kind.
    const typeIndex = NOTIFICATION_TYPES.findIndex((kind) => kind.id === id)
    navigation.push('SceneSelectContact', { index: placeOf(taskIndex), taskIndex, typeIndex })
  }
  const kinds = offeredKinds(countryCode)
  if (!kinds.length) return <EmptyStateView text1={translate('NO_PUSH_AVAILABLE')} style={{ flex: 1 }} />
  return (
    <CardPage>
      <Card>
        {kinds.map((kind) => (
          <Row key={kind.id} label={translate(kind.text)} onPress={() => choose(kind)} />
        ))}
      </Card>
    </CardPage>
  )
}
