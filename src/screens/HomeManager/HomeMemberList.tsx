/*
 * Loads the members of the given home and lists them in a card, followed by the invitation row if
 * the user owns the home. One load result drives everything: its data fills the rows, its load
 * function is handed to useRefocus, and the whole of it goes to LoadState while there is no data.
 * Pressing a member opens the edit page with a copy of the record.
 */
import { useNavigation } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useRefocus } from '@/components/hooks/useRefocus'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { Card, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { HomeRecord } from '@/services/rest/homes'
import { useStore } from '@/stores/context'
import { QStyleSheet } from '@/theme/kit'
import { InviteRow } from './InviteRow'

/**
 * The relation that marks a member as the home's owner and earns the note beside the name.
 */
const OWNER = 1

/** The members of a home; its owner can invite others. */
export const HomeMemberList = observer(function HomeMemberList({
  home,
}: {
  /**
   * Limited to what the rows and the invitation use, so the caller can pass a record it has put
   * together itself.
   */
  home: Pick<HomeRecord, 'id' | 'name' | 'owner'>
}) {
  const { homes } = useStore()
  const navigation = useNavigation()
  const styles = sheet.useDynamicStyle()
  const members = useLoad(() => homes.getHomeMemberList(home.id), home.id)
  useRefocus(members.load)
  // Because of ??, an empty list counts as loaded and LoadState appears only while data is null or
  // undefined. A member without a remark is labelled by nickname, then mobile, then email. The
  // invitation row is outside that choice, so an owner sees it even while loading.
  return (
    <Card title={translate('FAMILY_MEMBER', { name: getFirstAreaName() })}>
      {members.data?.map((member) => (
        <Row
          key={member.id}
          {...testID(`MEMBER_${member.id}`)}
          icon={<UserAvatar source={member.avatar} style={styles.avatar} />}
          isName
          label={member.remark || member.nickname || member.mobile || member.email || ''}
          note={member.relation === OWNER ? `(${translate('ADMIN')})` : undefined}
          onPress={() => navigation.navigate('EditMember', { id: home.id, editMember: { ...member } })}
        />
      )) ?? <LoadState of={members} />}
      {home.owner && <InviteRow home={home} />}
    </Card>
  )
})

const sheet = QStyleSheet.create({
  avatar: { width: 40, height: 40, borderRadius: 20 },
})
