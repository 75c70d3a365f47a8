import { observer } from 'mobx-react'

import { useStores } from '@/stores/context'
import { ChoicePage } from './ChoicePage'
import type { ProfileOption } from './profileTexts'
import { withProfile } from './withProfile'

const OPTIONS: ProfileOption[] = [
  { key: 'MALE', value: 1 },
  { key: 'FEMALE', value: 2 },
]

const ChangeGender = observer(function ChangeGender() {
  const { gender } = useStores().userState.userInfo
  return (
    <ChoicePage
      options={OPTIONS}
      isChosen={(value) => value === gender}
      changes={(value) => ({ gender: value })}
    />
  )
})

export default withProfile(ChangeGender)
