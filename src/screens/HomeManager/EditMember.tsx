/*
 * Shows one member, received whole through the route, and lets the user change the remark or
 * remove the member. Both actions take the same path: the store sends the request under a loading
 * toast, a refusal is shown and the page stays, while success leaves the page. Only the home is
 * looked up in the store, to learn whether the user owns it.
 */
import { observer } from 'mobx-react'
import { useRef, useState } from 'react'
import { type TextInputInstance, View } from 'react-native'
import { DeleteButton } from '@/components/buttons/DeleteButton'
import { QButton } from '@/components/buttons/QButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { useHome } from '@/components/hooks/useHome'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { HomeMemberRecord } from '@/services/rest/homes'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Params {
  /** Id of the home. */
  id: number
  /**
   * A shallow copy made by the member list when it opens this page, so it doesn't follow later
   * changes of the list.
   */
  editMember: HomeMemberRecord
}

/** Edits the remark that names a member in this home. The home's owner can also remove the member. */
const EditMember = observer(function EditMember({ route }: ScreenProps<Params>) {
  // The defaults let the hooks below run even without route params, and the page then renders
  // nothing.
  const { id: homeId = 0, editMember: member } = route.params ?? {}
  const { homes, appState } = useStore()
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  const field = useRef<TextInputInstance>(null)
  const home = useHome(homeId)
  // The member's remark is just the starting value. From then on the field keeps its own text
  // until it is saved.
  const [remark, setRemark] = useState(member?.remark ?? '')

  const [save] = useTask(async () => {
    // Takes the focus off the field first, which also closes the on-screen keyboard before the
    // loading toast appears.
    field.current?.blur()
    if (!member) return
    // An empty remark never reaches the server, so this page can replace a remark but not clear
    // it.
    if (!remark) return Toast.info(translate('PLEASE_INPUT_REMARK'))
    const answer = await whileLoading(
      homes.remarkMember({ homeId, id: member.id, content: remark }),
      translate('LOADING'),
    )
    // Returning here keeps the page and the typed text, so the user can try again.
    if (!answer.success) return showRefusal(answer, 'UPDATE_FAILED')
    leave()
    return true
  })
  // The button that leads here is rendered only when there is a member, so the fallback id 0
  // merely satisfies the types.
  const [remove] = useTask(async () => {
    const answer = await whileLoading(
      homes.deleteMember({ homeId, id: member?.id ?? 0 }),
      translate('LOADING'),
    )
    if (!answer.success) return showRefusal(answer, 'REMOVE_FAILD')
    leave()
    return true
  })
  // The removal starts only after a truthy answer. The question names the member by the stored
  // remark, not by the text being typed, or by the nickname if the remark is empty.
  async function askToRemove() {
    const isSure = await appState.ask({
      title: translate('SURE_REMOVE'),
      text: member?.remark || member?.nickname,
      yes: translate('REMOVE_M'),
      color: '#ff8484',
    })
    if (isSure) void remove()
  }

  // This has to stay below all the hooks, since React needs the same hooks to run in the same
  // order on each render.
  if (!member) return null
  // The remove button needs both an owned home and a member whose relation is 0. The member list
  // marks the owner by relation 1, so owners get no button to remove themselves. If the home isn't
  // found, there is no button either.
  return (
    <CardPage
      isForm
      footer={
        home?.owner &&
        member.relation === 0 && (
          <DeleteButton testId="REMOVE_MEMBER" text={translate('REMOVE_MEMBER')} onPress={askToRemove} />
        )
      }
    >
      <Card>
        <Row
          icon={<UserAvatar source={member.avatar} style={styles.avatar} />}
          isName
          label={member.nickname ?? ''}
          value={member.mobile || member.email}
        />
      </Card>
      <Card>
        <View style={styles.remark}>
          <PlainTextInput
            {...testID('REMARK')}
            inputRef={field}
            accessibilityLabel={translate('ADD_REMARK')}
            placeholder={translate('ADD_REMARK')}
            placeholderTextColor={styles.hint.color}
            maxLength={45}
            returnKeyType="done"
            value={remark}
            onChangeText={setRemark}
            style={styles.input}
          />
          <QButton testId="SAVE" text={translate('SAVE')} fontSize={14} style={styles.save} onPress={save} />
        </View>
      </Card>
    </CardPage>
  )
})

export default EditMember

/**
 * The hint entry is never applied as a style. Its colour is read for the placeholder, which takes
 * a plain colour value.
 */
const sheet = QStyleSheet.create({
  avatar: { width: 40, height: 40, borderRadius: 20 },
  remark: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 18 },
  input: { flex: 1, minWidth: 0, minHeight: 50, fontSize: 16 },
  hint: { color: DynamicColors.subTitleTextColor },
  save: { height: 36, marginHorizontal: 0, paddingHorizontal: 16 },
})
