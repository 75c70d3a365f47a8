/*
 * Shows one home from the store and lets its name, rooms and members be managed. The listed record
 * is overlaid with a name saved on this page, and that merged record feeds the rows, the dialogs
 * and the member list. Ownership steers the page: renaming and rooms are open to the owner alone,
 * and the bottom button either deletes the home or leaves it. Both endings share one path of
 * question, request, and then leaving or showing the refusal.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { View } from 'react-native'
import { DeleteButton } from '@/components/buttons/DeleteButton'
import { useHome } from '@/components/hooks/useHome'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import {
  getFirstAreaName,
  getSecondAreaName,
  getSecondAreaSupport,
  supportEmergencyContact,
} from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { RequestResult } from '@/services/request/types'
import type { HomeRecord } from '@/services/rest/homes'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { HomeMemberList } from './HomeMemberList'
import { roomsText } from './homeTexts'

/** The button at the bottom: a home's owner deletes it, anybody else leaves it. */
interface DeleteOrLeave extends Record<'text' | 'title' | 'yes' | 'failed', TextKey> {
  /**
   * Called as end.run(homeId), so inside it "this" is the description object and not the store. A
   * store action put here must therefore be bound to its store.
   */
  run: (homeId: number) => Promise<RequestResult>
}

/** Settings of a home: its name, rooms and members, and a button to delete or leave it. */
const HomeEdit = observer(function HomeEdit({ navigation, route }: ScreenProps<{ id: number | string }>) {
  const { homes, appState } = useStore()
  // The id may arrive as text, so '7' becomes 7 for the lookup and the requests. A missing id
  // becomes NaN, which equals no home's id.
  const homeId = Number(route.params?.id)
  const leave = useLeave()
  const listed = useHome(homeId)
  /** Shown at once, while the list of homes still has the old name. */
  const [newName, setNewName] = useState<string>()
  // Partial because the home may not be in the list. The owner flag is then undefined, and the
  // page treats the user as somebody who merely joined. A name saved here wins over the listed one
  // for as long as the page is mounted.
  const home: Partial<HomeRecord> = { ...listed, name: newName ?? listed?.name }
  const [isNaming, setNaming] = useState(false)
  const name = getFirstAreaName()

  // Wraps a press handler so that ownership is checked at the moment of the press. Others can
  // still press the row, but they get an explanation instead of the action.
  const asOwner = (action: () => void) => () =>
    home.owner ? action() : Toast.info(translate('IS_NOT_ADMIN', { name }))

  // The dialog closes first, whatever was typed. An empty or unchanged name then ends the task
  // without a request.
  const [rename] = useTask(async (text: string) => {
    setNaming(false)
    if (!text) return Toast.error(translate('THE_NAME_CANNOT_BE_EMPTY'))
    // Compares with the overlaid name: after a change from A to B, entering B again sends nothing,
    // while going back to A does send a request.
    if (text === home.name) return
    const answer = await whileLoading(homes.editHome({ homeId, name: text }))
    if (!answer.success) return showRefusal(answer, 'UPDATE_FAILED')
    // Set only after the server has accepted the name, so a refused one never shows up in the
    // page.
    setNewName(text)
  })

  // Texts, request and failure message are picked together, so a question about leaving can't end
  // in a delete request. The button's text key also serves as its test id.
  const end: DeleteOrLeave = home.owner
    ? {
        text: 'DELETE_FAMILY',
        title: 'SURE_TO_DELETE',
        yes: 'DELETE',
        run: homes.delete,
        failed: 'DELETE_FAILURE',
      }
    : {
        text: 'EXIT_FAMILY',
        title: 'SURE_EXIT',
        yes: 'EXIT',
        run: homes.quitHome,
        failed: 'EXIT_FAILURE',
      }
  // The user's last own home can't be deleted.
  const canEnd = !home.owner || homes.data.filter(({ owner }) => owner).length > 1
  // Leaves the page only on success. After a refusal the home stays open and the button can be
  // used again.
  const [finish] = useTask(async () => {
    const answer = await whileLoading(end.run(homeId))
    if (!answer.success) return showRefusal(answer, end.failed, {}, { homeName: name })
    leave()
    return true
  })
  // Names the home in the question, including a name saved a moment ago, and starts the request
  // only once the user has agreed.
  async function askToEnd() {
    const question = {
      title: translate(end.title),
      text: home.name,
      yes: translate(end.yes),
      color: '#ff8484',
    }
    if (await appState.ask(question)) void finish()
  }

  // Somebody who owns one home and has joined two sees no button on the own home, but can still
  // leave either of the others. The empty view then takes the place of the button as bottom
  // spacing.
  return (
    <>
      <CardPage>
        <Card>
          <Row
            {...testID('HOME_NAME_ITEM')}
            label={translate('FAMILY_NAME', { name })}
            value={home.name}
            onPress={asOwner(() => setNaming(true))}
          />
          {getSecondAreaSupport() && (
            <Row
              {...testID('ROOM_MANAGER_ITEM')}
              label={translate('ROOM_MANAGE', { name: getSecondAreaName() })}
              value={roomsText(home)}
              onPress={asOwner(() =>
                navigation.navigate('SelectRoom', { hid: homeId, type: 'edit', from: 'EditHome' }),
              )}
            />
          )}
          {supportEmergencyContact() && (
            <Row
              {...testID('HOME_CONTACT_ITEM')}
              label={translate('EMERGENCY_CONTACT')}
              onPress={() => navigation.navigate('ContactList', { homeId })}
            />
          )}
        </Card>
        <HomeMemberList home={{ owner: false, ...home, name: home.name ?? '', id: homeId }} />
        {canEnd ? (
          <DeleteButton
            testId={end.text}
            text={translate(end.text, { name })}
            style={{ marginVertical: 40 }}
            onPress={askToEnd}
          />
        ) : (
          <View style={{ height: 40 }} />
        )}
      </CardPage>
      <PromptDialog
        visible={isNaming}
        title={translate('NAME')}
        placeholder={translate('NAME')}
        defaultValue={home.name}
        testId="HOME_NAME_INPUT"
        onCancel={() => setNaming(false)}
        onConfirm={rename}
      />
    </>
  )
})

export default HomeEdit
