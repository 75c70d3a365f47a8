/*
 * Lets the user edit the nickname on `TextPage`, with a `maxLength` of 120.
 */
import { TextPage } from './TextPage'
import { withProfile } from './withProfile'

const ChangeNickname = () => (
  <TextPage field="nickname" name="NICK_NAME" submitText="CHANGE_NICK_NAME" maxLength={120} />
)

export default withProfile(ChangeNickname)
