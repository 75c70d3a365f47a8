/*
 * Loads the share records of one appliance and shows a row for each person. When the share is the
 * user's own, the header button switches between two modes: in one, rows can be edited and the
 * footer adds a share; in the other, rows can be picked and the footer ends the picked shares.
 * Other types get the same rows without any of these controls. New shares and changed settings are
 * left to other screens, which get their input through the store or the route.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { TextButton } from '@/components/buttons/TextButton'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { useSelection } from '@/components/rows/useSelection'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import type { DeviceShareRecord } from '@/services/rest/deviceShare'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ShareRoleFlag } from './ShareRoleFlag'
import { contactOf, type ShareType, shareSpan } from './shareTexts'
import { stopQuestion, useShareUsers } from './useShareUsers'

interface Params {
  /**
   * Only 'MyShare' unlocks the controls; a missing type gives the view without them.
   */
  type: ShareType
  device: DeviceRecord
}

/** The people with whom an appliance is shared, with their rights and until when; or who shares it with the user. */
export default function DeviceShareDetail({ navigation, route }: ScreenProps<Params>) {
  const { type, device } = route.params ?? {}
  const isMine = type === 'MyShare'
  const { deviceShare } = useStore()
  const styles = sheet.useDynamicStyle()
  const users = useShareUsers(device)
  // Empty while nothing is loaded, so the code below needs no check for missing data.
  const people = users.data ?? []
  const { picked, toggle, clear } = useSelection(people.map(({ userId }) => userId))
  const [wantsToPick, setPicking] = useState(false)
  // Picking needs people to pick from. If the last person goes, this becomes false even though
  // `wantsToPick` is still true, and the footer returns to adding a share.
  const isPicking = wantsToPick && people.length > 0

  // The label is false when there is nothing to manage. The button flips the mode that is visible,
  // not the stored wish.
  useHeaderButton('PICK', isMine && people.length > 0 && translate(isPicking ? 'CANCEL' : 'MANAGE'), () =>
    setPicking(!isPicking),
  )
  const stop = async () => {
    // The answer has three cases. Undefined leaves the mode and the picks alone; false ends
    // picking but keeps the picks; true ends picking and clears them, as those shares are gone.
    const hasEnded = await users.end(picked, stopQuestion())
    if (hasEnded !== undefined) setPicking(false)
    if (hasEnded) clear()
  }
  const share = () => {
    // The navigation carries no parameters, so the appliance must be in the store first. It
    // replaces an earlier selection, and without a device the selection becomes empty.
    deviceShare.setSelectedDevices(device ? [device] : [])
    navigation.navigate('DeviceSharePattern')
  }
  // Only these four fields are handed on, not the whole record with the person's details.
  const change = ({ roleType, expiresTime, singleDeviceShareId, remark }: DeviceShareRecord) =>
    navigation.navigate('UpdateShareSetting', { roleType, expiresTime, singleDeviceShareId, remark })

  const row = (user: DeviceShareRecord) => {
    const { userId, nickname, avatar, roleType, shareTime, expiresTime } = user
    // Shared by both kinds of row, so that a person looks the same when picking starts. Only the
    // edit button goes away, leaving one action per row.
    const rowProps = {
      ...testID(`USER_${userId}`),
      icon: <UserAvatar source={avatar} style={styles.avatar} />,
      isName: true,
      label: (nickname ?? '') + contactOf(user),
      below: (
        <View style={styles.line}>
          <FontText style={styles.span}>{shareSpan(shareTime, expiresTime)}</FontText>
          {isMine && !isPicking && (
            <TextButton
              {...testID('EDIT_SHARE')}
              hitSlop={20}
              textStyle={styles.edit}
              onPress={() => change(user)}
            >
              {translate('修改')}
            </TextButton>
          )}
        </View>
      ),
    }
    const flag = <ShareRoleFlag role={roleType} />
    // The key is written out instead of being part of `rowProps`, because React wants keys passed
    // directly and not in a spread.
    return isPicking ? (
      <ChoiceRow key={userId} {...rowProps} checked={picked.includes(userId)} onPress={() => toggle(userId)}>
        {flag}
      </ChoiceRow>
    ) : (
      <Row key={userId} {...rowProps}>
        {flag}
      </Row>
    )
  }
  // Nobody picked means a disabled stop button, so `stop` isn't started with an empty list.
  const footer = isPicking ? (
    <QButton
      testId="STOP_SHARE"
      text={translate('STOP_SHARE')}
      primary
      disabled={!picked.length}
      style={styles.stop}
      textStyle={styles.stopText}
      onPress={stop}
    />
  ) : (
    <FormSubmitButton testId="ADD_SHARE" title={translate('ADD_SHARE')} onPress={share} />
  )
  // People that are already known come before the load state, which appears only when the list is
  // empty. For shares of others `footer` is false.
  return (
    <CardPage footer={isMine && footer}>
      {people.length ? (
        <Card title={translate(isMine ? 'MY_SHARE' : 'SHARED_BY_WHO')}>{people.map(row)}</Card>
      ) : (
        <LoadState of={users}>
          <EmptyStateView text1={translate('UNSHARE_ANYONE')} style={styles.empty} />
        </LoadState>
      )}
    </CardPage>
  )
}

// The title is taken from the route, so it doesn't wait for the share records to load.
DeviceShareDetail.navigationOptions = ({ route }: Pick<ScreenProps<Params>, 'route'>) => ({
  title: route.params?.device?.name,
})

const sheet = QStyleSheet.create({
  avatar: { width: 44, height: 44, borderRadius: 22 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  span: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  edit: { fontSize: 14, lineHeight: 20, color: DynamicColors.tintColor },
  empty: { paddingTop: 48, paddingBottom: 48 },
  stop: { marginVertical: 20, marginHorizontal: 0, borderColor: DynamicColors.deleteButton },
  stopText: { color: DynamicColors.deleteButton },
})
