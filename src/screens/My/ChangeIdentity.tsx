import { observer } from 'mobx-react'

import { useStore } from '@/stores/context'
import { ChoicePage } from './ChoicePage'
import { IDENTITY_OPTIONS, matchIdentity } from './profileTexts'
import { withProfile } from './withProfile'

/** What the user is to the baby: mother, father or somebody else. */
const ChangeIdentity = observer(function ChangeIdentity() {
  const { identity } = useStore().userState.userInfo
  return (
    <ChoicePage
      options={IDENTITY_OPTIONS}
      isChosen={(value) => matchIdentity(value, identity)}
      changes={(value) => ({ identity: value })}
    />
  )
})

export default withProfile(ChangeIdentity)
