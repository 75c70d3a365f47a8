/*
 * Lets the user edit the profile's address on the shared `TextPage`.
 */
import { TextPage } from './TextPage'
import { withProfile } from './withProfile'

const ChangeAddress = () => <TextPage field="address" name="ADDRESS" submitText="CHANGE_ADDRESS" />

export default withProfile(ChangeAddress)
