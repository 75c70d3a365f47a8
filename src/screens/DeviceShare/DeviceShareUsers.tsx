/*
 * Lists the people who share one appliance and lets its owner name them, remove them or invite
 * more. `useShareUsers` supplies the list together with its `reload` and `end`. Naming runs
 * through `edited`: a row's button sets it, which opens the dialog, `save` sends the text for that
 * record, and success clears it again. Both this list and the one in the store are then fetched
 * anew. A new share hands the appliance to DeviceSharePattern through the store.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { ButtonLabel } from '@/components/buttons/ButtonLabel'
import { IconButton } from '@/components/buttons/IconButton'
import { QButton } from '@/components/buttons/QButton'
import { useTask } from '@/components/hooks/useTask'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import { type DeviceShareRecord, remarkShare } from '@/services/rest/deviceShare'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { shareUserDisplayName } from './shareTexts'
import { useShareUsers } from './useShareUsers'

/**
 * Enforced by the dialog's input alone; `save` does not check the length again.
 */
const MAX_REMARK_LENGTH = 45

/** The people who may use one of the user's appliances, with buttons to name them and to stop sharing. */
export default function DeviceShareUsers({ navigation, route }: ScreenProps<{ device: DeviceRecord }>) {
  // Without route params `device` is undefined: `save` then does nothing and `share` selects no
  // appliance.
  const { device } = route.params ?? {}
  const { deviceShare } = useStore()
  const styles = sheet.useDynamicStyle()
  // The whole object also goes to LoadState below. Missing and empty `data` both lead there, and
  // the text for an empty list is its child.
  const users = useShareUsers(device)
  // Holds the record being named and also tells whether the dialog is open, so the two cannot
  // disagree. Undefined means closed.
  const [edited, setEdited] = useState<DeviceShareRecord>()

  // `remarkShare` needs the id of the single share, so a record without one gets a message instead
  // of a dialog that could not be saved.
  const edit = (user: DeviceShareRecord) =>
    user.singleDeviceShareId ? setEdited(user) : Toast.info(translate('EDIT_FAILURE_PLEASE_RETRY'))
  const [save] = useTask(async (text: string) => {
    // "  Anna " is saved as "Anna". Nothing but spaces becomes an empty string and is refused
    // below; `edited` stays set, so the dialog remains for another try.
    const remark = text.trim()
    if (!remark) return Toast.info(translate('PLEASE_INPUT_REMARK'))
    // Narrows both values for the call below.
    if (!device || !edited?.singleDeviceShareId) return
    const answer = await whileLoading(remarkShare(device, edited.singleDeviceShareId, remark))
    // Returns before `edited` is cleared, so the user can try again after a failure without
    // finding the person anew.
    if (!answer.success) return showServerMessage(answer, 'EDIT_FAILURE_PLEASE_RETRY')
    Toast.success(translate('EDIT_SUCCESS'))
    setEdited(undefined)
    // Neither fetch is awaited: the task ends once the remark is saved, and the row changes its
    // name when the new list arrives.
    void users.reload()
    void deviceShare.fetchList()
  })
  // `users.end` takes a list of user ids, so a single person is wrapped in an array. The title and
  // text are for ending one person's access.
  const end = ({ userId }: DeviceShareRecord) =>
    users.end([userId], {
      title: translate('DEVICE_SHARE_CANCEL_TITLE'),
      text: translate('DEVICE_SHARE_CANCEL_MSG'),
    })
  const share = () => {
    // Must come before the navigation, since DeviceSharePattern reads the selection from its first
    // render on. It replaces whatever was selected earlier.
    deviceShare.setSelectedDevices(device ? [device] : [])
    navigation.navigate('DeviceSharePattern')
  }
  return (
    <CardPage
      footer={
        <QButton
          testId="SHARE_DEVICE"
          text={<ButtonLabel icon="Disanfangpingtai" text={translate('DEVICE_SHARE_DEVICE_BTN')} />}
          style={styles.share}
          onPress={share}
        />
      }
    >
      <View style={styles.head}>
        <FontText fontFamily="SHB" style={styles.title}>
          {translate('DEVICE_SHARE_SHARED_TITLE')}
        </FontText>
        <FontText style={styles.text}>{translate('DEVICE_SHARE_SHARED_DESC')}</FontText>
      </View>
      {users.data?.length ? (
        users.data.map((user) => (
          <Card key={user.userId}>
            <Row
              {...testID(`USER_${user.userId}`)}
              icon={<UserAvatar source={user.avatar} style={styles.avatar} />}
              isName
              label={shareUserDisplayName(user)}
            >
              <View style={styles.buttons}>
                <IconButton
                  id="EDIT_REMARK"
                  name={translate('DEVICE_SHARE_EDIT_REMARK_TITLE')}
                  icon={require('@/assets/images/home/home_icon_edit.png')}
                  onPress={() => edit(user)}
                />
                <IconButton
                  id="END_SHARE"
                  name={translate('STOP_SHARE')}
                  icon="AppPofileRemove"
                  onPress={() => end(user)}
                />
              </View>
            </Row>
          </Card>
        ))
      ) : (
        <LoadState of={users}>
          <EmptyStateView text1={translate('UNSHARE_ANYONE')} style={styles.empty} />
        </LoadState>
      )}
      <PromptDialog
        testId="REMARK"
        visible={!!edited}
        title={translate('DEVICE_SHARE_EDIT_REMARK_TITLE')}
        placeholder={translate('DEVICE_SHARE_REMARK_LABEL')}
        maxLength={MAX_REMARK_LENGTH}
        defaultValue={edited?.remark.trim()}
        onCancel={() => setEdited(undefined)}
        onConfirm={save}
      />
    </CardPage>
  )
}

/**
 * The avatar's radius is half its width, 24 of 48, which makes it round; change them together.
 */
const sheet = QStyleSheet.create({
  head: { marginHorizontal: spacing.headingInset, marginBottom: 8, gap: 4 },
  title: { fontSize: 22, lineHeight: 30, color: DynamicColors.titleTextColor },
  text: { fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  avatar: { width: 48, height: 48, borderRadius: 24 },
  buttons: { flexDirection: 'row', marginVertical: 12, marginRight: -12 },
  share: { marginVertical: 20, marginHorizontal: 0 },
  empty: { paddingTop: 32, paddingBottom: 32 },
})
