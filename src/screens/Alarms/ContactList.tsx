/*
 * Lists a home's emergency contacts and opens EditContact for one of them or for a new one. The
 * chosen contact doesn't travel in the route's params: it is put into the contact store, where
 * EditContact reads and changes it. The list is loaded again at a return to the page, so changes
 * made there show up. When a scene step is waiting in the params, the header's back button also
 * adds that step to the scene.
 */
import { observer } from 'mobx-react'
import { useLayoutEffect } from 'react'
import { View } from 'react-native'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { QButton } from '@/components/buttons/QButton'
import { useHome } from '@/components/hooks/useHome'
import { useRefocus } from '@/components/hooks/useRefocus'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { EmergencyContact } from '@/services/rest/contacts'
import type { NewSceneResult } from '@/services/scenes/types'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { afterResult, placeOf, type TaskIndex } from '../Scenes/flow'

/**
 * The limit is applied twice: the add row disappears at three contacts, and `open` checks the
 * loaded list again before it starts a new one.
 */
const MAX_CONTACTS = 3

/**
 * EditContact takes these params too and passes its own on when it replaces itself with this page,
 * so both have to agree on them.
 */
export interface ContactParams {
  homeId?: number
  /** "scene": opened while a step is added to a scene. */
  type?: string
  taskIndex?: TaskIndex
  /** A scene step that is added to the scene when the page closes. */
  result?: NewSceneResult
}

/** A home's emergency contacts, who are told of its alarms. */
const ContactList = observer(function ContactList({ navigation, route }: ScreenProps<ContactParams>) {
  const { type, taskIndex, result } = route.params ?? {}
  const { contact, homes, language, scenes } = useStore()
  // With `||`, a homeId of 0 also falls back to the current home.
  const homeId = route.params?.homeId || homes.current
  const isOwner = Boolean(useHome(homeId)?.owner)
  const contacts = useLoad(() => contact.queryContactList(homeId), homeId)
  useRefocus(contacts.load)

  // The header button is replaced only if there is a step to add; otherwise the page keeps its
  // usual one. The step and its place are captured by `leave`, so the effect has to run again when
  // they change.
  useLayoutEffect(() => {
    if (type !== 'scene' || !result) return
    const leave = () => {
      scenes.addResult(result, placeOf(taskIndex))
      afterResult(taskIndex)
    }
    navigation.setOptions({ headerLeft: () => <HeaderBackButton onPress={leave} /> })
  }, [navigation, scenes, type, taskIndex, result])

  if (!contacts.data) return <LoadState of={contacts} />
  const list = contacts.data
  const open = (one?: EmergencyContact) => {
    // Only new contacts count against the limit: with three in the list, `open(one)` still opens
    // an existing one, while `open()` shows the hint.
    if (!one && list.length >= MAX_CONTACTS) return Toast.info(translate('ADD_CONTACT_LIMIT'))
    // The store must be filled before the page is pushed, because EditContact takes its initial
    // values from it at its first render.
    contact.pushEditContact(one)
    navigation.push('EditContact', { homeId, isOwner })
  }
  // Here the add button stands in for the add row of the list below. Members who don't own the
  // home see just the text.
  if (!list.length) {
    return (
      <View style={{ flex: 1, justifyContent: 'center' }}>
        <EmptyStateView text1={translate('PLEASE_ADD_EMERGENCY_CONTACT')} style={{ paddingBottom: 32 }} />
        {isOwner && (
          <QButton
            primary
            testId="ADD_CONTACT"
            text={`+ ${translate('ADD_CONTACT')}`}
            onPress={() => open()}
          />
        )}
      </View>
    )
  }
  return (
    <CardPage>
      <Card>
        {list.map((one) => (
          <Row
            key={one.id}
            {...testID(`CONTACT_${one.id}`)}
            label={`${one.areaCode || language.phoneCode}${one.mobile}`}
            value={one.name}
            onPress={() => open(one)}
          />
        ))}
        {isOwner && list.length < MAX_CONTACTS && (
          <Row {...testID('ADD_CONTACT')} label={translate('ADD_CONTACT')} isAction onPress={() => open()} />
        )}
      </Card>
    </CardPage>
  )
})

export default ContactList
