/*
 * Prompts for a group name, checks it, and creates the group from the appliances held in the
 * deviceGroup store. A rejected name leaves the dialog open for another try; an accepted one
 * closes it before the request starts. After success the homes are reloaded and the navigation
 * returns to the first page of its stack.
 */
import { StackActions, useNavigation } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import { Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { PromptDialog } from './PromptDialog'

interface Props {
  title: string
  visible: boolean
  /** Room of the new group. */
  roomId?: number
  /**
   * Runs on cancelling, and also as soon as a name has passed the checks, before the group exists.
   */
  onClose: () => void
}

/** Asks for the name of a new group, and creates it with the appliances that were chosen before. */
export const GroupNameDialog = observer(function GroupNameDialog(props: Props) {
  const { homes, deviceGroup } = useStore()
  const { title, visible, roomId = 0, onClose } = props
  const navigation = useNavigation()
  const [create] = useTask(async (name: string) => {
    if (!name) return Toast.info(translate('PLEASE_ENTER_THE_GROUP_NAME'))
    // The comparison is exact: "Lamp" and "lamp" count as different names.
    if (homes.homeGroups.some((group) => group.name === name)) {
      return Toast.info(translate('GROUP_NAMES_ALREADY_EXIST'))
    }
    onClose()
    if (!homes.getRoom(roomId)) return Toast.error(translate('CREATE_FAILED'))
    const { snos = [] } = deviceGroup.ready
    const answer = await whileLoading(
      deviceGroup.addGroup({ name, roomId, snos }),
      translate('LOADING'),
      2000,
    )
    if (!answer.success) return
    // Not awaited, so the way back does not wait for the reload.
    void homes.initUserHomeInfo()
    // The loading box leaves the header's back arrow usable, so the user may have left meanwhile;
    // another page must not be popped then.
    if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop())
    return true
  })
  return (
    <PromptDialog
      visible={visible}
      title={title}
      placeholder={translate('NAME')}
      testId="GROUP_NAME_INPUT"
      onCancel={onClose}
      onConfirm={create}
    />
  )
})
